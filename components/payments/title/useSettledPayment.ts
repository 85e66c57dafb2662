import {useEffect, useState} from 'react';
import {EntitlementStateChangeEvent} from '@/components/entitlement/EntitlementStateChangeNotifier';
import {useEntitlementStateChangeNotifier} from '@/components/entitlement/useEntitlementStateChangeNotifier';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {DateUtils} from '@/foundation/core/dates';
import {EntitlementState, isTitle} from '@/foundation/domain';
import {useAsyncRequest, useEventListener, useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {hasOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {openPayments} from '@/mw/payment/title/openPayments';

/** Gives the title anew once its payment has ended, here, in another tab or at the back office, and it can be read. */
export function useSettledPayment(
  media: MediaObject | null | undefined,
  onSettled: (title: MediaObject) => void,
): void {
  const title = isTitle(media) ? media : undefined;
  const isProcessed = title?.entitlementState === EntitlementState.EntitlementInProgress;
  const {data: isAnyOpen} = useAsyncRequest(hasOpenPurchases, [title?.id, isProcessed]);
  const id = isProcessed || isAnyOpen ? title?.id : undefined;

  const [ended, setEnded] = useState<{id: string}>();
  const noteEnd = useFunction(() => title && setEnded({id: title.id}));
  const {entitlementStateChangeNotifier} = useEntitlementStateChangeNotifier({media, autoRun: true});
  useEventListener(EntitlementStateChangeEvent.StateChanged, noteEnd, entitlementStateChangeNotifier);
  const listen = useFunction(() => title && openPayments.onEnd(title, noteEnd));
  useEffect(() => (id ? listen() : undefined), [id, isProcessed, listen]);

  const {data: settled} = useScreenData(
    async () => ended && mw.catalog.getTitleById(ended.id),
    [ended],
    // Another title may be shown by the time the answer comes.
    {enabled: ended !== undefined && ended.id === title?.id, maxAge: DateUtils.msInDay},
  );
  const tell = useFunction(() => {
    if (settled) onSettled(settled);
  });
  useEffect(tell, [settled, tell]);
}
