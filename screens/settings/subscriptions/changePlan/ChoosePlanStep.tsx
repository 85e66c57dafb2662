/*
 * Draws the first step of the wizard: the list of plans, the description of the change, the
 * voucher field and a note about a plan that is to follow. The component keeps no state. It reads
 * everything from the choice object and hands selections and vouchers back to it, so the wizard's
 * buttons and this list work from the same data.
 */
import {useTranslation} from 'react-i18next';
import {createStyles} from '@/components/kit/styling';
import {SelectSubscription} from '@/components/payments/subscription/plans/SelectSubscription';
import {FramedNote} from '@/components/payments/subscription/tiles/FramedNote';
import {UserSubscriptionStatusLabel} from '@/components/payments/subscription/tiles/UserSubscriptionStatusLabel';
import {DiscountVoucherInput} from '@/components/payments/subscription/vouchers/VoucherInput';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {abilitiesOf} from '@/mw/payment/PaymentMethod';
import {PurchaseFlowType} from '@/packages/brand/current';
import {ChangePlanDescription} from './ChangePlanDescription';
import type {PlanChoice} from './usePlanChoice';

const styles = createStyles({
  voucherButton: isPhone ? {} : {width: dimensions.subscription.voucherInitialButtonWidth},
});

interface Props {
  userSubscription: UserSubscriptionObject;
  purchaseFlowType: PurchaseFlowType;
  choice: PlanChoice;
}

export function ChoosePlanStep({userSubscription, purchaseFlowType, choice}: Props) {
  const {plans, productId, product, offer, currentProduct, nextProduct} = choice;
  const {t} = useTranslation();
  // When purchases are disabled or the subscription is cancelled, the list can only be viewed, and
  // its title changes to match.
  const isSelectable = purchaseFlowType !== PurchaseFlowType.Disabled && !userSubscription.isCancelled();
  // The description speaks of prorated prices and dates, so it is left out for payment methods
  // that don't prorate.
  const isDescribed = abilitiesOf(mw.payment.paymentMethod?.id).prorates;
  // The current plan is found by identity, not by id, so plans and currentProduct must hold the
  // same object. The filter for the voucher field below relies on this too, to leave out the
  // current plan.
  const takesVoucher =
    mw.subscriptions.isVoucherDuringPlanChangeAllowed(userSubscription) &&
    plans.some(plan => plan === currentProduct);

  // The current plan is tested first, so it keeps its own status even if it is also the next one.
  // Other plans get no label.
  const renderStatus = (id: string) => {
    if (id === currentProduct?.id) return <UserSubscriptionStatusLabel status={userSubscription.status} />;
    return (
      id === nextProduct?.id && <UserSubscriptionStatusLabel status={UserSubscriptionStatus.ActivationSoon} />
    );
  };
  // The description waits until a new plan is chosen, nothing is pending, and both product and
  // offer are known.
  return (
    <>
      <SelectSubscription
        embeddedInPopup
        title={t(isSelectable ? 'subscription.changePlan.title' : 'subscription.viewPlan.title')}
        products={plans}
        selectedProductId={productId}
        currency={choice.currency}
        vouchersInfo={choice.vouchers}
        discountedUntil={userSubscription.voucher?.discountedUntil}
        isSelectable={isSelectable}
        onProductSelect={choice.select}
        renderSubscriptionStatusElement={renderStatus}
      />
      {isDescribed && choice.isNew && !choice.isPending && product && offer && (
        <ChangePlanDescription
          userSubscription={userSubscription}
          upgradeOption={choice.upgradeOption}
          newProduct={product}
          newPlanOffer={offer}
        />
      )}
      {takesVoucher && (
        <DiscountVoucherInput
          products={plans.filter(plan => plan !== currentProduct)}
          subscriptionPlanParams={offer && {productId, currency: offer.currency}}
          initialButtonStyle={styles.voucherButton}
          onVoucherChange={choice.setVouchers}
        />
      )}
      {nextProduct && <FramedNote text={t('subscription.changePlan.nextBillingInfo')} />}
    </>
  );
}
