/*
 * Walks the customer from choosing a product to paying it, one popup per step, until a result
 * replaces the steps. The local step and product id decide what is shown, while useCardPayment
 * holds the running try and its result. With a payment method the checkout supports, the positive
 * button starts the try and the embedded form reports back through the card callbacks. With any
 * other method the chosen product and offer go straight to onPaymentSuccess. An order passed in is
 * charged at its own price and cancelled if the customer backs out.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {ScrollView} from 'react-native';
import {PopupAction, popupDefaultActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {isMobile, isMobileBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {cancelOrder} from '@/mw/payment/title/finalizePayment';
import {PaymentWizardStep} from '@/mw/payment/title/PaymentWizardStep';
import type {TitleProduct} from '@/mw/payment/title/TitleProduct';
import {browserPage} from '@/platform/payments/browserPage';
import {useSingleFlight} from '../../shared/hooks/useSingleFlight';
import {
  getArrowsWidthPlaceholder,
  productMaxContainerWidth,
  visibleProducts,
} from '../../shared/lists/productListDimensions';
import {PurchaseTerms} from '../../shared/terms/PurchaseTerms';
import {getBestOffer} from '../../shared/texts/bestOffers';
import {getRentalDurationLabel} from '../../shared/texts/durations';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {isPaymentMethodSupportedByCheckout} from '../forms/CheckoutPaymentForm';
import {OrderPaymentForm, OrderRepaymentForm} from '../forms/orderForms';
import {SelectedProduct} from '../order/SelectedProduct';
import {SelectProduct} from '../order/SelectProduct';
import {PaymentResultPopup} from '../outcome/PaymentResultPopup';
import type {PaymentFlowProps} from '../PaymentFlowProps';
import {reportPurchaseStarted} from '../purchaseReports';
import {useCardPayment} from './useCardPayment';
import {getCardActions, WizardPopup} from './WizardPopup';

const styles = createStyles({content: {alignSelf: 'stretch'}});
/**
 * Used only when there are several products, as otherwise there is no selection step to go back
 * to.
 */
const actionsWithBack = [PopupAction.NEGATIVE, PopupAction.NEUTRAL, PopupAction.POSITIVE];

interface Props extends Pick<PaymentFlowProps, 'media' | 'onPaymentSuccess'> {
  visible: boolean;
  products: readonly TitleProduct[];
  /** Given, it is paid again. */
  order?: OrderObject | undefined;
  /** Where a payment page comes back; this page by default. */
  returnUrl?: string | undefined;
  /** Told, and not shown, when it is there already, or is not sold as the customer has confirmed it. */
  onConflict?: ((error: unknown, confirmed: TitleProduct) => void) | undefined;
  /** With the cancellation of the order that was not paid again. It never rejects. */
  onClose: (cancellation?: Promise<void>) => void;
}

/**
 * An order takes precedence over the number of products. An empty list also starts at MakeOrder,
 * where no product is found and the error result appears.
 */
function getStartStep({order, products}: Props): PaymentWizardStep {
  if (order) return PaymentWizardStep.Repayment;
  return products.length > 1 ? PaymentWizardStep.SelectProduct : PaymentWizardStep.MakeOrder;
}

function Steps(props: Props) {
  const {
    products,
    media,
    order,
    returnUrl = browserPage.getAddress(),
    onPaymentSuccess,
    onConflict,
    onClose,
  } = props;
  const {t} = useTranslation();
  const scrollViewRef = useRef<ScrollView>(null);
  // The props count only for the first render; a later change of the order alone does not move the
  // step.
  const [step, setStep] = useState(getStartStep(props));
  // Only a sole product is preselected. A repayment never passes the selection step, so it needs
  // exactly one product; with several, none is found and the error result is shown.
  const [productId, setProductId] = useState(products.length === 1 ? products[0]?.id : undefined);
  // Called here and not in a step, so that the try and its result outlive a change of step.
  const card = useCardPayment(media, order, onConflict);
  // Nothing is paid here: the start is reported and the ids of product and offer are handed over,
  // with undefined in place of a payment.
  const [chooseOffer] = useSingleFlight(async (chosen: TitleProduct, {id, price}: OfferObject) => {
    reportPurchaseStarted({media, product: chosen, price});
    onPaymentSuccess(undefined, chosen.id, id);
  });
  // Looked up on each render, so a new list with the same ids brings its fresh prices and offers.
  const product = products.find(({id}) => id === productId);
  const paymentMethodId = mw.payment.paymentMethod?.id;

  // The result has to be cleared, or it would go on hiding the steps. The next step is MakeOrder
  // even after a repayment, so the customer is then shown the current best offer and not the old
  // order.
  const retry = () => {
    card.startOver();
    setStep(PaymentWizardStep.MakeOrder);
  };
  // Without a result from the card this shows an error with no cause, for the cases where there is
  // nothing that can be charged.
  const renderResult = (result = card.result ?? {step: PaymentWizardStep.Error, error: undefined}) => (
    <PaymentResultPopup {...{result, product, onPaymentSuccess}} onRetry={retry} onClose={() => onClose()} />
  );
  // A result wins over whatever step is set.
  if (card.result) return renderResult();

  if (step === PaymentWizardStep.SelectProduct) {
    return (
      <WizardPopup
        key={step}
        {...getCardActions({positiveDisabled: !product})}
        contentWidth={productMaxContainerWidth - getArrowsWidthPlaceholder(products.length, visibleProducts)}
        scrollable={isMobileBrowser}
        negativeLabel={t('common.close')}
        onPositive={() => setStep(PaymentWizardStep.MakeOrder)}
        onNegative={() => onClose()}
      >
        <SelectProduct
          products={products}
          selectedProductId={productId}
          onProductSelect={setProductId}
          rentalLabel={
            product?.isPPV ? t('payments.dialog.ppvDisclaimer') : getRentalDurationLabel(t, product)
          }
        />
      </WizardPopup>
    );
  }

  // The order counts only while its own step is shown; after a retry it is ignored here.
  const repaid = step === PaymentWizardStep.Repayment ? order : undefined;
  const offer = product && getBestOffer(product.offers);
  // A repayment keeps the price of its order: one made at 2.99 is still labelled and paid at 2.99
  // when the best offer has risen to 3.99.
  const charged = repaid ?? offer;
  if (!product || !charged) return renderResult();
  const orderStep = {
    contentWidth: dimensions.order.contentWidth,
    positiveLabel: t(product.isAvailableToRent ? 'payments.rentWithPrice' : 'payments.buyWithPrice', {
      price: formatCurrency(charged.price, charged.currency),
    }),
  };

  // The checkout form cannot serve this method. A repayment ends in the error result, because this
  // way passes on only a product and an offer and would lose the order.
  if (!paymentMethodId || !isPaymentMethodSupportedByCheckout(paymentMethodId)) {
    if (repaid || !offer) return renderResult();
    return (
      <WizardPopup
        key={step}
        {...orderStep}
        actions={products.length > 1 ? actionsWithBack : popupDefaultActions}
        neutralLabel={t('common.back')}
        onPositive={() => void chooseOffer(product, offer)}
        onNeutral={() => setStep(PaymentWizardStep.SelectProduct)}
        onNegative={() => onClose()}
      >
        <SelectedProduct product={product} offer={offer} />
      </WizardPopup>
    );
  }

  // The running try is asked directly, since the disabled button appears only with the next
  // render. Closing a repayment starts the cancellation of its order and hands the promise to the
  // owner; for a new purchase the owner gets undefined.
  const cancel = () => {
    if (card.isRunning()) return;
    onClose(repaid && cancelOrder(repaid.id));
  };
  const formProps = {
    ...card.formCallbacks,
    product,
    paymentMethodId,
    returnUrl,
    parentScrollViewRef: scrollViewRef,
    style: styles.content,
  };
  // WizardPopup uses onNegative for closing the modal as well, so leaving it undefined while
  // confirming blocks both ways out. The key gives each step a popup of its own, and with it a
  // fresh form when a repayment turns into a new order.
  return (
    <WizardPopup
      key={step}
      {...orderStep}
      {...getCardActions({positiveDisabled: !card.canPay, negativeDisabled: card.confirming})}
      scrollable
      scrollViewRef={scrollViewRef}
      footer={isMobile && <PurchaseTerms />}
      onPositive={() => void card.pay(product, charged.price)}
      onNegative={card.confirming ? undefined : cancel}
    >
      {repaid ? (
        <OrderRepaymentForm {...formProps} order={repaid} />
      ) : (
        offer && <OrderPaymentForm {...formProps} mediaId={media.id} offer={offer} />
      )}
    </WizardPopup>
  );
}

/**
 * Lets the customer choose a product and pay it by card; with any other method it only hands the choice back.
 * It starts anew when it is shown again or gets other products, but not for a new list of the same ones.
 */
export const PaymentWizard = (props: Props) =>
  props.visible && <Steps key={props.products.map(({id}) => id).join()} {...props} />;
