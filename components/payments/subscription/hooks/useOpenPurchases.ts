import {useState} from 'react';
import {useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';

const none: readonly OpenPurchase[] = [];

/** What is being paid for, in this tab or another. */
export function useOpenPurchases(): readonly OpenPurchase[] {
  const {isScreenBlurred} = useIsScreenFocused();
  const [open, setOpen] = useState(none);
  useLazyEffect(
    () =>
      isScreenBlurred ? undefined : openPurchases.observe(found => setOpen(found.length > 0 ? found : none)),
    [isScreenBlurred],
  );
  return open;
}

export const useIsPlanBeingPaid = (): boolean =>
  useOpenPurchases().some(({kind}) => kind === 'plan' || kind === 'gift');
