import {useEffect} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {EntitlementState, isTitle} from '@/foundation/domain';
import {useAsyncRequest, useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {hasOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {openPayments} from '@/mw/payment/title/openPayments';

/** Gives the title anew as soon as its payment has ended, here, in another tab or at the back office. */
export function useSettledPayment(
  media: MediaObject | null | undefined,
  onSettled: (title: TitleObject) => void,
): void {
  const title = isTitle(media) ? media : undefined;
  const isProcessed = title?.entitlementState === EntitlementState.EntitlementInProgress;
  const {data: isAnyOpen} = useAsyncRequest(hasOpenPurchases, [title?.id, isProcessed]);
  const id = isProcessed || isAnyOpen ? title?.id : undefined;
  // Another title may be shown by the time the answer comes.
  const tell = useFunction((settled: TitleObject) => {
    if (settled.id === title?.id) onSettled(settled);
  });
  const listen = useFunction(
    () => title && openPayments.onEnd(title, () => mw.catalog.getTitleById(title.id).then(tell, doNothing)),
  );
  useEffect(() => (id ? listen() : undefined), [id, listen]);
}
