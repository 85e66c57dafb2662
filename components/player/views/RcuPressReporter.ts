/*
 * Draws nothing and exists for its key handler, which is active only on a television with its
 * screen focused. It asks for the key's release, and passes a key over when there are no reporting
 * managers.
 */
import {memo} from 'react';
import {UIEvent} from '@/foundation/domain/uiEvents';
import {useIsScreenFocused, useNativeActionHandler} from '@/foundation/hooks';
import {KeyState, NativeActionEvent} from '@/foundation/nativeActions';
import {isTV} from '@/foundation/platform';
import {reportingManagers} from '@/mw/reporting/reportingManagers';

/** Reports the keys of a television's remote control while its screen is in front. */
export const RcuPressReporter = memo(function RcuPressReporter() {
  const {isScreenFocused} = useIsScreenFocused();
  useNativeActionHandler({
    actionType: NativeActionEvent,
    handler: ({action}) => reportingManagers()?.handleUIEvent(UIEvent.RCUPressed, action),
    requestedKeyState: KeyState.KeyUp,
    active: isTV && isScreenFocused,
  });
  return null;
});
