/*
 * Connects components to remote and keyboard input through `useEventListener`, with two sources:
 * the Back handler, whose callbacks answer whether they took the press, and `nativeActionEmitter`,
 * whose handlers answer nothing. A press can arrive as a down and an up event or as one event
 * without a phase, so the Back capture and the action handler filter by phase before they call on.
 */
import {
  KeyState,
  nativeActionEmitter,
  ZelvoBackHandler,
  type BackPressService,
  type NativeActionEvent,
  type NativeActionPayload,
  type NativeActions,
} from '@/foundation/nativeActions';
import {isDesktopBrowser, isWebOS, usingZelvoFocusEngine} from '@/foundation/platform';
import {useEventListener} from './useEventListener';
import {useFunction} from './useFunction';

/**
 * Kept outside the hook so that its identity is the same in every render; a new object each time
 * would look like another emitter to listen to.
 */
const urgentBackPresses: Pick<BackPressService, 'addEventListener'> = {
  addEventListener: (event, handler) => ZelvoBackHandler.addEventListener(event, handler, true),
};

/** Offers the Back key to the callback, which answers true when it has taken it. */
export const useBackPressCapture = (
  callback: () => boolean | null | undefined,
  active?: boolean,
  isUrgent = false,
): void => {
  // With the Zelvo focus engine a down event is answered with false, so one press calls the
  // callback once, on the up event. An event without a phase passes as a whole press.
  const onBackPress = (event?: {keyState?: KeyState}) => {
    const isOtherHalfOfPress = event?.keyState !== undefined && event.keyState !== KeyState.KeyUp;
    return usingZelvoFocusEngine && isOtherHalfOfPress ? false : callback();
  };
  useEventListener('hardwareBackPress', onBackPress, isUrgent ? urgentBackPresses : ZelvoBackHandler, active);
};

export const useKeyEventHandler = (
  action: NativeActions,
  handler: (event: NativeActionPayload) => void,
): void => useEventListener(action, handler, nativeActionEmitter);

type NativeActionHandlerOptions = {
  /** One action, or `NativeActionEvent` for all. */
  actionType: NativeActions | typeof NativeActionEvent;
  handler: (event: NativeActionPayload) => void;
  /** Only this phase of a press, and events that tell no phase. */
  requestedKeyState?: KeyState;
  /** Also drops events that tell no phase. */
  forceRequestedKeyState?: boolean;
  active?: boolean;
};

export const useNativeActionHandler = ({
  actionType,
  handler,
  requestedKeyState,
  forceRequestedKeyState = false,
  active,
}: NativeActionHandlerOptions): void => {
  const handleRequested = useFunction((event: NativeActionPayload) => {
    const fits =
      event.keyState === undefined ? !forceRequestedKeyState : event.keyState === requestedKeyState;
    // Without a requested phase everything passes, even when `forceRequestedKeyState` is set.
    if (requestedKeyState === undefined || fits) handler(event);
  });
  useEventListener(actionType, handleRequested, nativeActionEmitter, active);
};

/** Pointer remotes are not supported. */
export const useMagicRemote = (): {isSupported: boolean; isOn: boolean} => ({
  isSupported: false,
  isOn: false,
});

export const useMouseState = () => {
  const {isOn: magicRemoteIsOn} = useMagicRemote();
  return {
    mouseEnabled: isDesktopBrowser || magicRemoteIsOn,
    mouseAvailable: isDesktopBrowser || isWebOS,
    magicRemoteIsOn,
  };
};
