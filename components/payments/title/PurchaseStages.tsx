import {useTranslation} from 'react-i18next';
import {ErrorPopup} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection/FullscreenActivityIndicator';
import {PinAuthenticationModal} from '../shared/PinAuthenticationModal';
import {SummaryPurchasePopup} from './billing/SummaryPurchasePopup';
import {getPurchaseErrorPopup} from './getPurchaseErrorPopup';
import {getTitleReturnUrl} from './getTitleReturnUrl';
import {MessageFlowPurchase} from './MessageFlowPurchase';
import {ResumedPayment} from './outcome/ResumedPayment';
import type {PaymentFlowProps} from './PaymentFlowProps';
import {reportPurchaseFailed} from './purchaseReports';
import {usePurchaseStages} from './usePurchaseStages';
import {PaymentWizard} from './wizard/PaymentWizard';

/** Shows the stage that the purchase of a title is in. */
export function PurchaseStages({products, media, onWatch, onPaymentSuccess, onClose}: PaymentFlowProps) {
  const {t} = useTranslation();
  const {flow, stage, setStage, updatedMedia, offered, start, refuse, buy, getReport} = usePurchaseStages({
    products,
    media,
  });

  const endWith = (tell: () => void) => () => {
    setStage({name: 'ended'});
    tell();
  };
  const close = endWith(() => onClose());
  const closeWithMedia = endWith(() => onClose(updatedMedia));
  const askForPin: typeof onPaymentSuccess = (_order, productId) => {
    const confirmed = offered.find(({id}) => id === productId);
    if (confirmed) setStage({name: 'pin', confirmed});
  };

  switch (stage.name) {
    case 'busy':
      return <FullscreenActivityIndicator visible />;
    case 'notAllowed':
      return <ErrorPopup error={{message: t('payments.error.paymentMethodNotAvailable')}} onClose={close} />;
    case 'error':
      return <ErrorPopup error={getPurchaseErrorPopup(stage.error, media, t)} onClose={closeWithMedia} />;
    case 'changed':
      return (
        <ErrorPopup error={{title: '', message: t('subscription.error.cost')}} onClose={() => void start()} />
      );
    case 'message':
      return <MessageFlowPurchase visible onClose={close} />;
    case 'resuming':
      return (
        <ResumedPayment
          {...{media, onPaymentSuccess}}
          payment={stage.payment}
          onUnpaid={() => void start()}
          onClose={close}
        />
      );
    case 'wizard':
      return (
        <PaymentWizard
          visible
          media={media}
          products={offered}
          returnUrl={getTitleReturnUrl(media)}
          onPaymentSuccess={flow === 'billing' ? askForPin : onPaymentSuccess}
          onConflict={(error, confirmed) => void refuse(error, confirmed)}
          onClose={close}
        />
      );
    case 'pin':
      return (
        <PinAuthenticationModal
          visible
          onSuccess={() => void buy(stage.confirmed)}
          onError={error => reportPurchaseFailed(getReport(stage.confirmed), error)}
          onClose={close}
        />
      );
    case 'summary':
      return (
        <SummaryPurchasePopup
          visible
          productTitle={media.name}
          isPlayable={(updatedMedia ?? media).isPlayAllowed()}
          onPositive={endWith(() => onWatch(updatedMedia))}
          // What could not be read after it was bought is for the owner to read.
          onClose={
            updatedMedia
              ? closeWithMedia
              : endWith(() => {
                  onPaymentSuccess();
                  onClose();
                })
          }
        />
      );
    case 'ended':
      return null;
  }
}
