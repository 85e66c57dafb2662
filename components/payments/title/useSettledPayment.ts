import {useEffect, useState} from 'react';
import {EntitlementStateChangeEvent} from '@/components/entitlement/EntitlementStateChangeNotifier';
import {useEntitlementStateChangeNotifier} from '@/components/entitlement/useEntitlementStateChangeNotifier';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {DateUtils} from '@/foundation/core/dates';
import {EntitlementState, isEvent, isTitle} from '@/foundation/domain';
import {useAsyncRequest, useEventListener, useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {hasOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {openPayments} from '@/mw/payment/title/openPayments';

/** Gives what is sold anew once its payment has ended, here, in another tab or at the back office, and it can be read. */
export function useSettledPayment(
  media: MediaObject | null | undefined,
  onSettled: (sold: MediaObject) => void,
): void {
  const sold = isTitle(media) || isEvent(media) ? media : undefined;
  // A title says that it is being paid for. A programme does not, and may be while it is for sale.
  const isAwaited = isTitle(sold)
    ? sold.entitlementState === EntitlementState.EntitlementInProgress
    : !!sold?.isPPV && !sold.isEntitled;
  const {data: isAnyOpen} = useAsyncRequest(hasOpenPurchases, [sold?.id, isAwaited]);
  const id = isAwaited || isAnyOpen ? sold?.id : undefined;

  const [ended, setEnded] = useState<{id: string}>();
  const noteEnd = useFunction(() => sold && setEnded({id: sold.id}));
  const {entitlementStateChangeNotifier} = useEntitlementStateChangeNotifier({media, autoRun: true});
  useEventListener(EntitlementStateChangeEvent.StateChanged, noteEnd, entitlementStateChangeNotifier);
  const listen = useFunction(() => sold && openPayments.onEnd(sold, noteEnd));
  useEffect(() => (id ? listen() : undefined), [id, isAwaited, listen]);

  const {data: settled} = useScreenData(
    async () =>
      ended && (isEvent(sold) ? mw.catalog.getEventById(ended.id) : mw.catalog.getTitleById(ended.id)),
    [ended],
    // Something else may be shown by the time the answer comes.
    {enabled: ended !== undefined && ended.id === sold?.id, maxAge: DateUtils.msInDay},
  );
  const tell = useFunction(() => {
    if (settled) onSettled(settled);
  });
  useEffect(tell, [settled, tell]);
}
