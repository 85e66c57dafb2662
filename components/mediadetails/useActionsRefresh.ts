import {EntitlementStateChangeEvent} from '@/components/entitlement/EntitlementStateChangeNotifier';
import {useEntitlementStateChangeNotifier} from '@/components/entitlement/useEntitlementStateChangeNotifier';
import {useWatchList} from '@/components/kit/mwHooks';
import {useEventListener, useForceUpdate, useLiveEventUpdater} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/**
 * Draws the caller again when the actions of the item may have changed while the item stayed the same: with the watch
 * list, the profile, a settled order and the status of a live event.
 */
export function useActionsRefresh(media: MediaObject | undefined): void {
  const {forceUpdate} = useForceUpdate();
  const {entitlementStateChangeNotifier} = useEntitlementStateChangeNotifier({media, autoRun: true});
  useEventListener(EntitlementStateChangeEvent.StateChanged, forceUpdate, entitlementStateChangeNotifier);
  useWatchList();
  useLiveEventUpdater(media);
}
