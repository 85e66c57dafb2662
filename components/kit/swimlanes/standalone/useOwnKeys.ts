import {useFunction, useLazyValue, useNativeActionHandler} from '@/foundation/hooks';
import {
  KeyState,
  NativeActionEvent,
  type NativeActionPayload,
  type NativeActions,
} from '@/foundation/nativeActions';

/**
 * The keys of what holds the focus. The release of a key does not count whose press has brought the focus here;
 * `isActive` is asked at each key, for the key may just have taken the focus away.
 */
export const useOwnKeys = (handler: (event: NativeActionPayload) => void, isActive: () => boolean): void => {
  const pressedElsewhere = useLazyValue(() => new Set<NativeActions>());
  const handleKey = useFunction((event: NativeActionPayload): void => {
    const {action, keyState} = event;
    const isOwn = keyState !== KeyState.KeyUp || !pressedElsewhere.delete(action);
    if (!isActive()) {
      if (keyState === KeyState.KeyDown) pressedElsewhere.add(action);
    } else if (isOwn) {
      handler(event);
    }
  });
  useNativeActionHandler({actionType: NativeActionEvent, handler: handleKey});
};
