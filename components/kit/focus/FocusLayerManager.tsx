/*
 * Keeps the list of open focus layers and works out which is on top. Each change goes through
 * `update`, which puts the top layer into React state; from there a context carries it to the
 * gates and a layout effect passes its container to `FocusManager`. The stack has a context of its
 * own with a lasting value, so using it alone causes no drawing when the top changes.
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
 * The smaller number wins: 0 for `Emergency`, 4 for `Screen`, 5 for `Static`.
 */
const rankOf = ({priority}: FocusLayerDescriptor): number => focusLayerPriorities.indexOf(priority);

/**
 * Climbs the chain of `around`, so deeper nesting counts too; a layer is not within itself.
 */
const isWithin = (layer: FocusLayerDescriptor | undefined, outer: FocusLayerDescriptor): boolean =>
  layer !== undefined && (layer.around === outer || isWithin(layer.around, outer));

/** The open layers. Of those with the highest priority the last in the list is on top. */
export class LayerStack implements FocusLayerManagerInterface {
  private layers: readonly FocusLayerDescriptor[] = [];

  public constructor(
    private readonly onTopLayerChanged: (topLayer: FocusLayerDescriptor | undefined) => void,
  ) {}

  public get topLayer(): FocusLayerDescriptor | undefined {
    // The strict comparison lets the later of two equals win. For Screen A, ModalLow B, Screen C
    // the ranks are 4, 3, 4 and B stays on top; without B it is C.
    return this.layers.reduce<FocusLayerDescriptor | undefined>(
      (top, layer) => (top && rankOf(top) < rankOf(layer) ? top : layer),
      undefined,
    );
  }

  public readonly insertLayer = (layer: FocusLayerDescriptor, {isBehind} = {isBehind: false}): void => {
    // Taking the layer out first keeps it from standing in the list twice.
    const others = this.without(layer);
    this.update(isBehind ? [layer, ...others] : [...others, layer]);
  };

  public readonly removeLayer = (layer: FocusLayerDescriptor): void => this.update(this.without(layer));

  public readonly moveLayerToTop = (layer: FocusLayerDescriptor): void => {
    const others = this.without(layer);
    // Equal lengths mean that the layer is not in the list: one that is closed must not come back
    // this way.
    if (others.length === this.layers.length) return;
    // Nested layers stay above the one that holds them: with A1 inside A, moving A turns [A, B,
    // A1] into [B, A, A1].
    const held = others.filter(other => isWithin(other, layer));
    this.update([...others.filter(other => !held.includes(other)), layer, ...held]);
  };

  public readonly reportFocus = (layer: FocusLayerDescriptor): {isException: boolean} => ({
    isException: !this.canBeFocused(layer),
  });

  /**
   * Reads the list itself, which can be ahead of the state that React has drawn.
   */
  public readonly canBeFocused = (layer: FocusLayerDescriptor): boolean => mayTakeFocus(layer, this.topLayer);

  private without(layer: FocusLayerDescriptor): FocusLayerDescriptor[] {
    return this.layers.filter(other => other !== layer);
  }

  private update(layers: readonly FocusLayerDescriptor[]): void {
    this.layers = layers;
    this.onTopLayerChanged(this.topLayer);
  }
}

type Props = {children?: ReactNode};

const FocusLayerManagerOfRemoteControl = ({children}: Props) => {
  const [topLayer, setTopLayer] = useState<FocusLayerDescriptor | undefined>(undefined);
  const stack = useLazyValue(() => new LayerStack(setTopLayer));

  // What the layers hold knows of the change by now: the gates of a parent's children are drawn before.
  useLayoutEffect(() => FocusManager.getInstance().setTopLayer(topLayer?.container), [topLayer]);
  // Kept apart from the effect above so that it clears only on unmounting, not between two top
  // layers.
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
