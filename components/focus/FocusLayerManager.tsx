/*
 * Keeps an ordered list of open focus layers and passes the one on top to React and to the
 * FocusManager. Every change of the list runs through update, which works out the top layer anew
 * and hands it to the state setter; a layout effect then gives its container to the FocusManager.
 * The stack and the top layer go down in separate contexts, so a component that reads only the
 * stack is not redrawn for a new top.
 */
import {useLayoutEffect, useMemo, useState, type ReactNode} from 'react';
import {FocusManager} from '@/foundation/focus';
import {useLazyValue} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {mayTakeFocus} from './ForceFocusProvider';
import {focusLayerPriorities} from './FocusLayerPriority';
import {
  FocusLayerManagerInterfaceContext,
  FocusLayerManagerStateContext,
  type FocusLayerDescriptor,
  type FocusLayerManagerInterface,
} from './layerContexts';

/**
 * The place in the list of priorities: the smaller number wins.
 */
const rankOf = ({priority}: FocusLayerDescriptor): number => focusLayerPriorities.indexOf(priority);

/** The open layers. Of those with the highest priority the last in the list is on top. */
export class LayerStack implements FocusLayerManagerInterface {
  private layers: readonly FocusLayerDescriptor[] = [];

  public constructor(
    private readonly onTopLayerChanged: (topLayer: FocusLayerDescriptor | undefined) => void,
  ) {}

  /**
   * On equal ranks the later layer replaces the earlier: ranks 1, 0, 0, 2 give the third layer. An
   * empty list gives undefined.
   */
  public get topLayer(): FocusLayerDescriptor | undefined {
    return this.layers.reduce<FocusLayerDescriptor | undefined>(
      (top, layer) => (top && rankOf(top) < rankOf(layer) ? top : layer),
      undefined,
    );
  }

  /**
   * Behind means first in the list, so the layer loses to its equals but still beats lower
   * priorities.
   */
  public readonly insertLayer = (layer: FocusLayerDescriptor, {isBehind} = {isBehind: false}): void =>
    this.update(others => (isBehind ? [layer, ...others] : [...others, layer]), layer);

  public readonly removeLayer = (layer: FocusLayerDescriptor): void => this.update(others => others, layer);

  /**
   * A layer that is no longer in the list is left out, so a late call cannot bring it back.
   */
  public readonly moveLayerToTop = (layer: FocusLayerDescriptor): void => {
    if (this.layers.includes(layer)) this.insertLayer(layer);
  };

  public readonly reportFocus = (layer: FocusLayerDescriptor): {isException: boolean} => ({
    isException: !this.canBeFocused(layer),
  });

  public readonly canBeFocused = (layer: FocusLayerDescriptor): boolean => mayTakeFocus(layer, this.topLayer);

  private update(
    change: (others: readonly FocusLayerDescriptor[]) => readonly FocusLayerDescriptor[],
    layer: FocusLayerDescriptor,
  ): void {
    // Taken out first, by identity, so that inserting a layer again moves it and no layer stands
    // in the list twice.
    this.layers = change(this.layers.filter(other => other !== layer));
    this.onTopLayerChanged(this.topLayer);
  }
}

type Props = {children?: ReactNode};

const FocusLayerManagerOfRemoteControl = ({children}: Props) => {
  const [topLayer, setTopLayer] = useState<FocusLayerDescriptor | undefined>(undefined);
  const stack = useLazyValue(() => new LayerStack(setTopLayer));

  // What the layers hold knows of the change by now: the gates of a parent's children are drawn before.
  useLayoutEffect(() => FocusManager.getInstance().setTopLayer(topLayer?.container), [topLayer]);
  // Runs on unmount alone, so that the FocusManager keeps no container of a tree that is gone.
  useLayoutEffect(() => () => FocusManager.getInstance().setTopLayer(undefined), []);

  return (
    <FocusLayerManagerInterfaceContext value={stack}>
      <FocusLayerManagerStateContext value={useMemo(() => ({topLayer}), [topLayer])}>
        {children}
      </FocusLayerManagerStateContext>
    </FocusLayerManagerInterfaceContext>
  );
};

const PlainFocusLayerManager = ({children}: Props) => children;

/** Keeps the stack of focus layers below it; under the finger there is none. */
export const FocusLayerManager = isMobile ? PlainFocusLayerManager : FocusLayerManagerOfRemoteControl;
