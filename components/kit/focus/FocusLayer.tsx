/*
 * Makes a region of the interface a focus container that joins the manager's stack on mounting and
 * leaves it on unmounting. A layout effect inserts the layer first, and only then are the children
 * drawn, inside contexts that hand them the container, the layer and its operations. Whether the
 * container is active is asked of the manager whenever it is read, not stored here. On mobile a
 * plain view takes the place of all this.
 */
import {createContext, useContext, useLayoutEffect, useState, type FunctionComponent} from 'react';
import {View} from 'react-native';
import {
  FocusManager,
  FocusParentContext,
  FocusSwitch,
  useFocusContainer,
  type FocusLeafNode,
  type FocusParentHandle,
  type FocusParentProps,
} from '@/foundation/focus';
import {useChangeEffect, useFunction, useIsScreenFocused, useLazyValue} from '@/foundation/hooks';
import {FocusParentUtilityContext} from '@/foundation/hooks/focusParentUtility';
import {isMobile} from '@/foundation/platform';
import {supportedDirections} from '@/foundation/ui/constants';
import {FocusLayerPriority, isFocusRoot} from './FocusLayerPriority';
import {ForceFocusProvider} from './ForceFocusProvider';
import {
  FocusLayerContext,
  FocusLayerManagerInterfaceContext,
  type FocusLayerDescriptor,
  type FocusLayerInterface,
} from './layerContexts';

type Props = Omit<
  FocusParentProps,
  'active' | 'trapFocus' | 'holdFocus' | 'restoreStrategy' | 'virtualOffset' | 'onReady'
> & {
  priority?: FocusLayerPriority | undefined;
  /**
   * While this layer is on top, layers of priority `Static` may take the focus as well.
   */
  allowStaticLayerFocus?: boolean | undefined;
  waitsForContent?: boolean | undefined;
};

/**
 * Gives a nested layer its `around`, by which the manager knows which layers to lift together;
 * undefined outside any layer.
 */
const EnclosingLayerContext = createContext<FocusLayerDescriptor | undefined>(undefined);

const FocusLayerOfRemoteControl = ({
  priority = FocusLayerPriority.Screen,
  allowStaticLayerFocus = false,
  waitsForContent = false,
  debugName,
  focusPriority = 0,
  enterStrategy,
  rememberLastFocused = false,
  trapExitEdges = allowStaticLayerFocus || priority === FocusLayerPriority.Static ? supportedDirections : [],
  onFocusTrapped,
  onFocusEnter,
  onFocusEscape,
  onInternalFocusUpdate,
  children,
  ...viewProps
}: Props) => {
  const manager = useContext(FocusLayerManagerInterfaceContext);
  const around = useContext(EnclosingLayerContext);
  const {isScreenFocused, isScreenBlurred} = useIsScreenFocused();
  const [isOpen, setOpen] = useState(false);
  // Both sets are changed in place: registering a node draws nothing anew, and the getters below
  // see it at their next read.
  const nodes = useLazyValue(() => new Set<FocusLeafNode>());
  const preferred = useLazyValue(() => new Set<FocusLeafNode>());

  const {container, setView} = useFocusContainer({
    // `layer` is declared further down, so this getter must not be read before the render has got
    // past that line.
    get active() {
      return manager.canBeFocused(layer);
    },
    focusPriority,
    enterStrategy,
    rememberLastFocused,
    trapFocus: true,
    trapExitEdges,
    onFocusTrapped,
    // What has just been opened is still loading its content.
    get holdFocus() {
      return nodes.size === 0;
    },
    restoreStrategy: undefined,
    waitsForContent,
    virtualOffset: undefined,
    isRoot: isFocusRoot(priority),
    // A set keeps the order of insertion: with A and then B registered this is A, and B once A has
    // gone.
    getPreferred: () => preferred.values().next().value,
  });

  const getCurrent = useFunction(() => ({debugName, priority, allowStaticLayerFocus}));
  // Made once, because the stack finds layers by identity. The getters go through `getCurrent` so
  // that a changed prop shows without a new object.
  const layer = useLazyValue<FocusLayerDescriptor>(() => ({
    get debugName() {
      return getCurrent().debugName;
    },
    get priority() {
      return getCurrent().priority;
    },
    get allowStaticLayerFocus() {
      return getCurrent().allowStaticLayerFocus;
    },
    container,
    around,
  }));

  // The content is drawn once the layer is open: elements decide at their first render whether to ask for focus.
  const open = useFunction(() => {
    // On a blurred screen the layer goes to the start of the list, so that it does not take the
    // top from others of its own priority. A higher priority still wins from there.
    manager.insertLayer(layer, {isBehind: isScreenBlurred});
    setOpen(true);
  });
  // `priority` is a dependency because its getter tells nobody of a change: removing and inserting
  // the layer again makes the manager work out the top anew.
  useLayoutEffect(() => {
    open();
    return () => manager.removeLayer(layer);
  }, [manager, layer, priority, open]);
  // A screen that returns puts its layer above those of equal priority that were opened meanwhile.
  useChangeEffect(() => {
    if (isScreenFocused) manager.moveLayerToTop(layer);
  }, [isScreenFocused]);

  const operations = useLazyValue<FocusLayerInterface>(() => ({
    registerPreferredFocus: node => void preferred.add(node),
    unregisterPreferredFocus: node => void preferred.delete(node),
    registerNode: node => void nodes.add(node),
    unregisterNode: node => void nodes.delete(node),
    // Here the focus itself has lost its node, hence the check, which `unregisterNode` does
    // without.
    unregisterFocusedNode: node => {
      nodes.delete(node);
      FocusManager.getInstance().scheduleCheck();
    },
    forgetLastFocused: () => {
      container.lastPlace = undefined;
    },
  }));
  const handle = useLazyValue<FocusParentHandle>(() => ({
    focus: options => void FocusManager.getInstance().enter(container, options?.enterStrategy),
  }));
  // The focus can arrive in a layer that may not have it, as when another is on top. The check is
  // scheduled for that case; the caller's `onFocusEnter` runs either way.
  const reportEnter = useFunction(() => {
    if (manager.reportFocus(layer).isException) FocusManager.getInstance().scheduleCheck();
    onFocusEnter?.();
  });

  return (
    <View ref={setView} {...viewProps}>
      {isOpen && (
        <FocusParentContext value={container.id}>
          <FocusParentUtilityContext value={handle}>
            <FocusLayerContext value={operations}>
              <EnclosingLayerContext value={layer}>
                <ForceFocusProvider layer={layer}>
                  <FocusSwitch onFocusEnter={reportEnter} {...{onFocusEscape, onInternalFocusUpdate}}>
                    {children}
                  </FocusSwitch>
                </ForceFocusProvider>
              </EnclosingLayerContext>
            </FocusLayerContext>
          </FocusParentUtilityContext>
        </FocusParentContext>
      )}
    </View>
  );
};

/**
 * Only these props reach the view: focus callbacks such as `onFocusEnter` are not called here.
 */
const PlainFocusLayer = ({style, testID, onLayout, pointerEvents, children}: Props) => (
  <View {...{style, testID, onLayout, pointerEvents}}>{children}</View>
);

/** A region of the interface that takes the focus as a whole, over those of lower priority. */
export const FocusLayer: FunctionComponent<Props> = isMobile ? PlainFocusLayer : FocusLayerOfRemoteControl;
