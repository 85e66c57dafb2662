import {useEffect} from 'react';
import {usePaymentMethodsKnown, useWatchList} from '@/components/kit/mwHooks';
import {isLiveEvent} from '@/foundation/domain';
import {useEventListener, useForceUpdate, useLazyValue} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {LiveEventStateChangeEvent, LiveEventStateChangeNotifier} from './LiveEventStateChangeNotifier';

/**
 * Draws the caller again when the actions of the item may have changed while the item stayed the same: with the watch
 * list, the profile, the payment methods and the status of a live event.
 */
export function useActionsRefresh(media: MediaObject | undefined): void {
  const {forceUpdate} = useForceUpdate();
  useWatchList();
  usePaymentMethodsKnown();

  const liveEventNotifier = useLazyValue(() => new LiveEventStateChangeNotifier());
  useEventListener(LiveEventStateChangeEvent.StateChanged, forceUpdate, liveEventNotifier);
  useEffect(() => {
    if (isLiveEvent(media)) liveEventNotifier.start(media);
    return () => liveEventNotifier.stop();
  }, [media, liveEventNotifier]);
}
