export {closeApplication} from './closeApplication';
export {defaultNavigationKeyState} from './defaultNavigationKeyState';
export {NativeActionEmitter, nativeActionEmitter, NativeActionSource} from './NativeActionEmitter';
export {
  AppleTVNativeActions,
  KeyState,
  NativeActionEvent,
  NativeActions,
  type NativeActionPayload,
} from './NativeActions';
export {
  BackHandlersStack,
  ZelvoBackHandler,
  type BackPressHandler,
  type BackPressService,
} from './ZelvoBackHandler';
