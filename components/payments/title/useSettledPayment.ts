import {useEffect} from 'react';
import {EntitlementStateChangeEvent} from '@/components/entitlement/EntitlementStateChangeNotifier';
import {useEntitlementStateChangeNotifier} from '@/components/entitlement/useEntitlementStateChangeNotifier';
import {EntitlementState, isTitle} from '@/foundation/domain';
import {useAsyncRequest, useEventListener, useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {hasOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {openPayments} from '@/mw/payment/title/openPayments';
import {readSold} from './readSold';

/** Gives the title anew as soon as its payment has ended, here, in another tab or at the back office. */
export function useSettledPayment(
  media: MediaObject | null | undefined,
  onSettled: (title: MediaObject) => void,
): void {
  const title = isTitle(media) ? media : undefined;
  const isProcessed = title?.entitlementState === EntitlementState.EntitlementInProgress;
  const {data: isAnyOpen} = useAsyncRequest(hasOpenPurchases, [title?.id, isProcessed]);
  const id = isProcessed || isAnyOpen ? title?.id : undefined;
  // Another title may be shown by the time the answer comes.
  const tell = useFunction((settled: MediaObject) => {
    if (settled.id === title?.id) onSettled(settled);
  });
  const readAnew = useFunction(() => title && void readSold(title).then(tell));
  const {entitlementStateChangeNotifier} = useEntitlementStateChangeNotifier({media, autoRun: true});
  useEventListener(EntitlementStateChangeEvent.StateChanged, readAnew, entitlementStateChangeNotifier);
  const listen = useFunction(() => title && openPayments.onEnd(title, readAnew));
  useEffect(() => (id ? listen() : undefined), [id, listen]);
}
