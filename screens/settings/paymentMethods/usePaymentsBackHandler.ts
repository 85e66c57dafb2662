/*
 * Builds one back handler for the header button and the captured back press; on a blurred screen
 * the capture answers `false` without touching anything.
 */
import {useZelvoBackCapture} from '@/components/screen/useZelvoBackCapture';
import {useFunction, useIsScreenFocused, useTimer} from '@/foundation/hooks';

interface Options {
  navigators: {subscriptions: () => void} | undefined;
  deleteMode: boolean;
  setDeleteModeOff: () => void;
}

/** Back leaves the delete mode, and then the screen. */
export function usePaymentsBackHandler({navigators, deleteMode, setDeleteModeOff}: Options): () => boolean {
  const {isScreenBlurred} = useIsScreenFocused();
  const {setTimer} = useTimer();
  const goBack = useFunction(() => {
    // The zero timer starts the navigation after the current press has been handled, not in the
    // middle of it.
    if (deleteMode) setDeleteModeOff();
    else setTimer(() => navigators?.subscriptions(), 0);
    return true;
  });
  useZelvoBackCapture(useFunction(() => !isScreenBlurred && goBack()));
  return goBack;
}
