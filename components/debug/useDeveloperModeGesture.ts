/*
 * Turns shakes or key releases into inputs for a sequence that calls onMatch when ten have come in
 * a row.
 */
import {useEffect} from 'react';
import {useNativeActionHandler} from '@/foundation/hooks';
import {KeyState, NativeActionEvent, NativeActions} from '@/foundation/nativeActions';
import {isMobile, isNativeMobileApp} from '@/foundation/platform';
import {listenToShakes} from '@/platform/shake';
import {useInputSequence} from './useInputSequence';

type Input = 'shake' | 'key';

/**
 * Milliseconds allowed between two inputs; each input starts the wait anew.
 */
const inputTimeout = 1000;
const accessKeys: readonly NativeActions[] = [NativeActions.Num0];
const gesture = Array.from({length: 10}, (): Input => (isMobile ? 'shake' : 'key'));

/** Ten shakes of a phone, ten presses of 0 elsewhere. */
export function useDeveloperModeGesture(onMatch: () => void, listensToKeys: boolean): void {
  const {pushAction, resetSequence} = useInputSequence(gesture, inputTimeout, onMatch);
  useEffect(() => (isNativeMobileApp ? listenToShakes(() => pushAction('shake')) : undefined), [pushAction]);
  useNativeActionHandler({
    actionType: NativeActionEvent,
    requestedKeyState: KeyState.KeyUp,
    active: listensToKeys,
    // Another key drops what was collected: nine presses of 0, one of 5 and one more 0 leave a
    // count of 1.
    handler: ({action}) => (accessKeys.includes(action) ? pushAction('key') : resetSequence()),
  });
}
