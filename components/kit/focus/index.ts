export * from '@/foundation/focus';
export {ConditionalWrapper} from './ConditionalWrapper';
export {FocusabilityGuard} from './FocusabilityGuard';
export {FocusLayer} from './FocusLayer';
export {FocusLayerManager} from './FocusLayerManager';
export {
  EmbeddedLayerPriority,
  embeddedLayerPriorities,
  FocusLayerPriority,
  focusLayerPriorities,
  isEmbeddedLayer,
  isFocusRoot,
  isPortalLayer,
  PortalLayerPriority,
  portalLayerPriorities,
} from './FocusLayerPriority';
export {ForceFocusProvider} from './ForceFocusProvider';
export {Geometry, getFocusableElementDebugDescription, type ElementGeometry} from './Geometry';
export {Interactive} from './Interactive';
export type {FocusEventOptions, InteractiveHandle, InteractiveProps} from './interactiveProps';
export {
  FocusabilityContext,
  FocusLayerContext,
  FocusLayerManagerInterfaceContext,
  FocusLayerManagerStateContext,
  ForceFocusContext,
  useFocusability,
  useFocusLayer,
  useForceFocus,
  type FocusLayerDescriptor,
  type ForceFocus,
} from './layerContexts';
export {PlatformFocus} from './PlatformFocus';
export {useIsStackFocused, useOnStackBlurred} from './stackFocus';
export {TAFocusReporter} from './TAFocusReporter';
export {TouchInteractive} from './TouchInteractive';
export {useRegisterFocusNode} from './useRegisterFocusNode';
export {ZelvoInteractive} from './ZelvoInteractive';
export {ZelvoInteractiveController, ZelvoInteractiveControllerContext} from './ZelvoInteractiveController';
export {InteractiveContainer, TileContainer, type ContainerProps} from './containers';
export {DebugWrapperType, type DebugInfo} from './debugInfo';
export {DebugWrapper} from './DebugWrapper';
export {
  useEnlargement,
  useEnlargementAnimation,
  useEnlargementChange,
  useEnlargementInterpolation,
  useEnlargementStyle,
  type EnlargementValue,
} from './enlargement';
export {createFramerateSampler} from './createFramerateSampler';
export {useFramerateSampler} from './useFramerateSampler';
export {HotKeysContextProvider, useHotKey} from './hotKeys';
export {useEffectOnceWhen, useUserInactive, withOnMountCallback} from './lifecycle';
export {MouseAwareView, useMouseAwareProps} from './MouseAwareView';
export {NavigationFocusGuard} from './NavigationFocusGuard';
export {reanimatedClamp} from './reanimatedClamp';
export {
  useArrowsListener,
  useNativeActionListener,
  useNativeActionsListener,
  useTVOSPanActionHandler,
  useTVOSPanGesture,
  useTVOSSwipeActionHandler,
} from './remoteControl';
export {useHover} from './useHover';
export {PreventDefaultWebScroll, usePreventDefaultWebScroll} from './webScroll';
