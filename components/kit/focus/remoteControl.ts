/*
 * Turns native action events into callbacks for a component. The three hooks subscribe through
 * useNativeActionHandler and go quiet in a blurred navigation context or when the caller passes
 * active as false. The arrow hook also yields to the top menu, and it sends keys, pans and swipes
 * through one handler, so that filtering and mirroring are the same for them.
 */
import {
  fakeUseTVOSPanGesture,
  useTVOSPanActionHandler,
  useTVOSSwipeActionHandler,
} from '@/components/kit/animation';
import {useSTBMenuState} from '@/components/kit/contexts';
import {reverseHorizontalDirection} from '@/components/kit/fonts';
import {useFunction, useIsScreenFocused, useNativeActionHandler, useRtl} from '@/foundation/hooks';
import {
  KeyState,
  NativeActionEvent,
  type NativeActionPayload,
  type NativeActions,
} from '@/foundation/nativeActions';
import {supportedDirections, type Direction} from '@/foundation/ui/constants';

export {useTVOSPanActionHandler, useTVOSSwipeActionHandler};

/** No remote control but Apple's has a touch surface. */
export const useTVOSPanGesture = fakeUseTVOSPanGesture;

type ListenerOptions = {active?: boolean | undefined};

type ArrowsOptions = ListenerOptions & {
  handleTVOSPanGesture?: boolean;
  /** Tell the arrow as it was pressed, also where the layout is mirrored. */
  ignoreRtl?: boolean;
  keyState?: KeyState;
};

/**
 * Compares as numbers, because the action and the direction have different types. An action that
 * is no arrow, or is absent (NaN equals nothing), gives undefined.
 */
const toDirection = ({action}: NativeActionPayload): Direction | undefined =>
  supportedDirections.find(direction => Number(direction) === Number(action));

/** Hears arrows while the screen is in front and the top menu has no focus. */
export const useArrowsListener = (
  handler: (direction: Direction) => void,
  directions: 'all' | readonly Direction[] = 'all',
  {
    handleTVOSPanGesture = false,
    active = true,
    ignoreRtl = false,
    keyState = KeyState.KeyUp,
  }: ArrowsOptions = {},
): void => {
  const {inBlurredNavigationContext} = useIsScreenFocused();
  // Without a menu state the menu counts as unfocused, so the arrows stay enabled.
  const isMenuFocused = useSTBMenuState()?.hasFocus ?? false;
  // useRtl stands first because it is a hook: behind ignoreRtl, the short circuit would skip it in
  // some renders.
  const isMirrored = useRtl() && !ignoreRtl;
  const isEnabled = !inBlurredNavigationContext && !isMenuFocused && active;

  const handleAction = useFunction((event: NativeActionPayload): void => {
    const direction = toDirection(event);
    // The list is matched against the arrow as it was pressed; mirroring comes after. In a
    // mirrored layout a listed left arrow therefore passes here and reaches the handler reversed.
    if (direction === undefined || (directions !== 'all' && !directions.includes(direction))) return;
    handler(isMirrored ? reverseHorizontalDirection(direction) : direction);
  });
  useNativeActionHandler({
    actionType: NativeActionEvent,
    handler: handleAction,
    requestedKeyState: keyState,
    active: isEnabled,
  });

  const panHandler = useTVOSPanGesture(handleAction, {active: isEnabled});
  // Pan and swipe exclude each other through handleTVOSPanGesture, so one movement of the finger
  // is not handled twice.
  useTVOSPanActionHandler(panHandler, {active: isEnabled && handleTVOSPanGesture});
  useTVOSSwipeActionHandler(handleAction, {active: isEnabled && !handleTVOSPanGesture});
};

/** Hears the release of any of the keys while the screen is in front. */
export const useNativeActionsListener = (
  actions: readonly NativeActions[],
  callback: (action: NativeActions) => void,
  {active = true}: ListenerOptions = {},
): void => {
  const {inBlurredNavigationContext} = useIsScreenFocused();
  useNativeActionHandler({
    actionType: NativeActionEvent,
    handler: ({action}) => {
      // The subscription covers native actions in general, so the list is applied here. The type
      // check also narrows the action for includes.
      if (typeof action === 'number' && actions.includes(action)) callback(action);
    },
    requestedKeyState: KeyState.KeyUp,
    active: !inBlurredNavigationContext && active,
  });
};

/** Hears the release of one key while the screen is in front. */
export const useNativeActionListener = (
  actionType: NativeActions,
  callback: () => void,
  {active = true}: ListenerOptions = {},
): void => {
  const {inBlurredNavigationContext} = useIsScreenFocused();
  // The key is chosen by the subscription itself, so the callback needs no argument. Focus in the
  // top menu does not silence this hook.
  useNativeActionHandler({
    actionType,
    handler: ({action}) => {
      if (typeof action === 'number') callback();
    },
    requestedKeyState: KeyState.KeyUp,
    active: !inBlurredNavigationContext && active,
  });
};
