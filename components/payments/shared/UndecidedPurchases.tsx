import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {MessagePopup} from '@/components/kit/popups';
import {useAsyncRequest} from '@/foundation/hooks';
import {openPurchases} from '@/mw/payment/openPurchases';

/** Tells, once, of what the back office has never decided on: it is for sale again. */
export function UndecidedPurchases() {
  const {t} = useTranslation();
  const {data} = useAsyncRequest(openPurchases.takeUndecided);
  const [isRead, setRead] = useState(false);
  if (!data?.length || isRead) return null;
  return (
    <MessagePopup visible message={t('payments.error.transactionError')} onClose={() => setRead(true)} />
  );
}
