/*
 * Leads one add-on through its popups: details, or purchase with confirmation and PIN, or
 * cancellation with the same two hurdles, and then a result. useUpsellWizard keeps the step, the
 * offer and the result key, and carries out the purchase or cancellation; the code here maps each
 * step to a popup whose buttons move to another step or call the hook. While the hook is busy, an
 * activity indicator replaces them all.
 */
import {useTranslation} from 'react-i18next';
import {
  popupDefaultActions,
  popupNegativeActions,
  popupPositiveActions,
  type PopupProps,
} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection/FullscreenActivityIndicator';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {PinAuthenticationModal} from '@/components/payments/shared/PinAuthenticationModal';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {UpsellDetails, UpsellPurchaseConfirmation} from './upsellPopupContents';
import type {UpsellProduct} from './useUpsellProducts';
import {lineupPendingKey, UpsellWizardStep as Step, useUpsellWizard} from './useUpsellWizard';

const styles = createStyles({
  button: isBigScreen ? {width: 415} : {},
  message: {margin: dimensions.margins.xLarge},
});

interface Props {
  product: UpsellProduct;
  visible: boolean;
  purchaseFlowType: PurchaseFlowType;
  /**
   * Used only in the purchase step, as the text of the warning shown in the Message flow.
   */
  messageFlowPurchaseDescription: string | undefined;
  closeWizard: () => void;
  refreshProducts: () => void;
}

/**
 * Mounted only while visible and keyed by the product's id, so closing the wizard or switching
 * products drops the old step and result.
 */
function Steps({
  product,
  purchaseFlowType,
  messageFlowPurchaseDescription,
  closeWizard,
  refreshProducts,
}: Props) {
  const {t} = useTranslation();
  // Closes the wizard after asking for new products. The plain closeWizard is for leaving before
  // anything was bought or cancelled.
  const finish = () => {
    refreshProducts();
    closeWizard();
  };
  const wizard = useUpsellWizard(product, purchaseFlowType, finish);
  const {step, offer, resultKey} = wizard;

  // Returns a handler instead of moving at once, so that it can be given straight to a button.
  const goTo = (next: Step) => () => wizard.setStep(next);
  // The Message flow never gets to confirmation or PIN: its purchase button hands
  // 'upsell.callToPurchase' to showResult, where another flow goes on to ConfirmPurchase.
  const goToOrCall = (next: Step, callKey: string) =>
    purchaseFlowType === PurchaseFlowType.Message ? () => wizard.showResult(callKey) : goTo(next);
  // The defaults shared by the steps. props come last, so each step can override any of them. The
  // key makes React mount a new popup for each step instead of reusing the last one with its
  // state.
  const popup = (props: Partial<PopupProps>) => (
    <SubscriptionPopup
      key={step}
      menuHasPreferredFocus
      focusPositiveAction
      scrollable={!isBigScreen}
      width={isBigScreen && step !== Step.Result ? 1300 : undefined}
      actions={popupDefaultActions}
      menuButtonStyle={styles.button}
      negativeLabel={t('common.close')}
      onNegative={closeWizard}
      onModalClose={closeWizard}
      {...props}
    />
  );
  const message = (key: string, textType: TextType) => (
    <PaymentText centered textType={textType} style={styles.message}>
      {t(key)}
    </PaymentText>
  );
  const details = {product, offer, purchaseFlowType};

  // The PIN pad must not stay live while the bill is being charged.
  if (wizard.busy) return <FullscreenActivityIndicator visible />;
  switch (step) {
    case Step.Details: {
      // All four conditions must hold. A product whose cancellation is already pending, for one,
      // gets no button to cancel it again.
      const canUnsubscribe =
        mw.configuration.isSvodUnsubscribeEnabled &&
        purchaseFlowType !== PurchaseFlowType.Disabled &&
        product.onlineUnsubscriptionAllowed &&
        !product.unsubscriptionPending;
      return popup({
        children: <UpsellDetails {...details} />,
        actions: canUnsubscribe ? popupDefaultActions : popupNegativeActions,
        positiveLabel: t('subscription.unsubscribeButton'),
        onPositive: goToOrCall(Step.ConfirmUnsubscribe, 'upsell.callToUnsubscribe'),
      });
    }
    case Step.Purchase:
      return popup({
        children: (
          <UpsellDetails {...{...details, messageFlowPurchaseDescription}} showMessagePurchaseFlowWarning />
        ),
        positiveLabel: t('subscription.purchaseButton'),
        onPositive: goToOrCall(Step.ConfirmPurchase, 'upsell.callToPurchase'),
      });
    // The negative button steps back to the purchase popup here, but onModalClose keeps its
    // default and closes the whole wizard.
    case Step.ConfirmPurchase:
      return popup({
        children: <UpsellPurchaseConfirmation product={product} offer={offer} />,
        negativeLabel: t('common.cancel'),
        positiveLabel: t('common.buy'),
        onNegative: goTo(Step.Purchase),
        onPositive: goTo(Step.AuthenticatePurchase),
      });
    case Step.ConfirmUnsubscribe:
      return popup({
        children: message('upsell.confirmationText', TextType.UpsellScreenHeader),
        positiveLabel: t('subscription.unsubscribeButton'),
        onNegative: goTo(Step.Details),
        onPositive: goTo(Step.AuthenticateUnsubscribe),
      });
    // The purchase runs only as the PIN modal's success handler. Closing the modal goes back to
    // the purchase popup, past the confirmation, so that must be confirmed again.
    case Step.AuthenticatePurchase:
      return <PinAuthenticationModal visible onSuccess={wizard.purchase} onClose={goTo(Step.Purchase)} />;
    case Step.AuthenticateUnsubscribe:
      return <PinAuthenticationModal visible onSuccess={wizard.unsubscribe} onClose={goTo(Step.Details)} />;
    case Step.Result: {
      // Also Back reads the products anew: a bought one would still be on offer.
      const result = {children: message(resultKey, TextType.Subhead), onModalClose: finish};
      // Any other result can only be acknowledged, and that finishes the wizard.
      if (resultKey !== lineupPendingKey)
        return popup({...result, actions: popupPositiveActions, onPositive: finish});
      // The purchase went through but the channel list is still to follow, so the positive button
      // refreshes that list, while the negative one finishes.
      return popup({
        ...result,
        title: t('upsell.purchaseSuccess'),
        negativeLabel: t('subscription.checkSubscriptionScreen.browseCatalog'),
        positiveLabel: t('common.refresh'),
        onNegative: finish,
        onPositive: wizard.refreshChannelList,
      });
    }
  }
}

/** Shows an add-on, and buys or cancels it. */
export const UpsellManagementWizard = (props: Props) =>
  props.visible && <Steps key={props.product.id} {...props} />;
