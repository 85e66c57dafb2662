/*
 * Takes up an open payment once per order, shows a spinner while it is being settled and then the
 * result popup. If there turns out to be nothing to show, onUnpaid is called instead and the
 * spinner stays until the parent removes this component.
 */
import {useState} from 'react';
import {FullscreenActivityIndicator} from '@/components/kit/selection/FullscreenActivityIndicator';
import {useNavigation, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import type {PaymentResult} from '@/mw/payment/title/finalizePayment';
import type {OpenPayment} from '@/mw/payment/title/openPayments';
import {resumePayment} from '@/mw/payment/title/resumePayment';
import {useStartOnce} from '../../shared/hooks/useStartOnce';
import type {PaymentFlowProps} from '../PaymentFlowProps';
import {PaymentResultPopup} from './PaymentResultPopup';

interface Props extends Pick<PaymentFlowProps, 'media' | 'onPaymentSuccess'> {
  payment: OpenPayment;
  /** Nothing was paid, and nothing has been shown. */
  onUnpaid: () => void;
  onClose: () => void;
}

/** Ends an open payment and shows how it went. */
export function ResumedPayment({media, payment, onUnpaid, ...callbacks}: Props) {
  const safeAwait = useSafeAwait();
  const navigation = useNavigation();
  const {redirectResult} = useRouteParams<{redirectResult: string | number}>();
  const [result, setResult] = useState<PaymentResult>();

  useStartOnce(payment.orderId, async () => {
    // Before any request: a reload must not repeat it.
    if (redirectResult) navigation?.setParams({redirectResult: undefined});
    // The local constant still holds the value after the route parameter has been cleared. A
    // parameter may arrive as a number, hence the conversion.
    const resumed = await safeAwait(resumePayment(media, payment, redirectResult?.toString()));
    if (resumed) setResult(resumed);
    else onUnpaid();
  });

  if (!result) return <FullscreenActivityIndicator visible />;
  // callbacks holds onPaymentSuccess and onClose but no onRetry, so a resumed payment never offers
  // a retry.
  return <PaymentResultPopup result={result} product={payment.product} {...callbacks} />;
}
