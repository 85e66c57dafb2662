import {createContext, useContext} from 'react';
import {doNothing, returnTrue} from '@/foundation/core/functions';
import {FocusManager, type FocusLeafNode, type ForceFocusResult} from '@/foundation/focus';
import type {FocusContainer} from '@/foundation/focus/FocusContainer';
import type {FocusLayerPriority} from './FocusLayerPriority';

export type FocusLayerDescriptor = {
  readonly debugName: string | undefined;
  readonly priority: FocusLayerPriority;
  /** While this layer is on top, the `Static` layer may take the focus by program as well. */
  readonly allowStaticLayerFocus: boolean;
  /** What the focus engine knows of the layer. */
  readonly container?: FocusContainer;
  /** The layer that holds this one. */
  readonly around?: FocusLayerDescriptor | undefined;
};

type FocusLayerManagerState = {topLayer?: FocusLayerDescriptor | undefined};

export const FocusLayerManagerStateContext = createContext<FocusLayerManagerState>({});

export type FocusLayerManagerInterface = {
  /** A layer of a screen that is not in front comes below its equals. */
  insertLayer: (layer: FocusLayerDescriptor, options?: {isBehind: boolean}) => void;
  removeLayer: (layer: FocusLayerDescriptor) => void;
  /** Above all layers of its priority, but for those that it holds. */
  moveLayerToTop: (layer: FocusLayerDescriptor) => void;
  /** Says whether the focus has come into a layer that may not have it. */
  reportFocus: (layer: FocusLayerDescriptor) => {isException: boolean};
  canBeFocused: (layer: FocusLayerDescriptor) => boolean;
};

export const FocusLayerManagerInterfaceContext = createContext<FocusLayerManagerInterface>({
  insertLayer: doNothing,
  removeLayer: doNothing,
  moveLayerToTop: doNothing,
  reportFocus: () => ({isException: false}),
  canBeFocused: returnTrue,
});

export type FocusLayerInterface = {
  registerPreferredFocus: (node: FocusLeafNode) => void;
  unregisterPreferredFocus: (node: FocusLeafNode) => void;
  registerNode: (node: FocusLeafNode) => void;
  unregisterNode: (node: FocusLeafNode) => void;
  /** The element went while it had the focus. */
  unregisterFocusedNode: (node: FocusLeafNode) => void;
  /** The next time the focus enters as if it were the first. */
  forgetLastFocused: () => void;
};

export const FocusLayerContext = createContext<FocusLayerInterface>({
  registerPreferredFocus: doNothing,
  unregisterPreferredFocus: doNothing,
  registerNode: doNothing,
  unregisterNode: doNothing,
  unregisterFocusedNode: doNothing,
  forgetLastFocused: doNothing,
});

export const useFocusLayer = (): FocusLayerInterface => useContext(FocusLayerContext);

export type ForceFocus = {
  forceFocus: (node: FocusLeafNode) => Promise<ForceFocusResult>;
  canForceFocus: () => boolean;
};

export const ForceFocusContext = createContext<ForceFocus>({
  forceFocus: node => FocusManager.getInstance().forceFocus(node),
  canForceFocus: returnTrue,
});

export const useForceFocus = (): ForceFocus => useContext(ForceFocusContext);

/** Whether the enclosing layer may take the focus. */
export const FocusabilityContext = createContext(true);

export const useFocusability = (): boolean => useContext(FocusabilityContext);
