/*
 * Prices a voucher code for a running subscription and then redeems it. The popup drives both
 * steps: `apply` answers with the details of a code, and `activate` puts the code to use. The
 * voucher itself is state of this component, passed down and set from the popup. A redemption that
 * succeeds ends in `onVoucherActivated`, one whose payment is still under way closes the whole
 * wizard, and closing the popup leads back to the tile.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {getCurrentProduct} from '@/components/payments/subscription/tiles/currentProduct';
import {VoucherPopup} from '@/components/payments/subscription/vouchers/popup/VoucherPopup';
import {useSafeAwait} from '@/foundation/hooks';
import {getVoucherReferenceForOrder, type ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {mw} from '@/mw/mw';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import type {WizardFlowProps} from './wizardTypes';

type Props = Pick<
  WizardFlowProps,
  'visible' | 'userSubscription' | 'subscription' | 'order' | 'closeWizard' | 'backToUserSubscriptionTile'
> & {
  /** Reads the subscription anew, and closes then. */
  onVoucherActivated: () => Promise<void>;
};

/** Applies a discount to a running subscription. */
export function RedeemCode({
  visible,
  userSubscription,
  subscription,
  order,
  closeWizard,
  backToUserSubscriptionTile,
  onVoucherActivated,
}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [voucher, setVoucher] = useState<ProductVoucherInfo>();

  // Redeems nothing yet. The order and the current product give the reference, and its price is
  // sent as `amount`, so the details are asked for the same sum that the returned `reference`
  // carries.
  const apply = async (code: string): Promise<ProductVoucherInfo> => {
    const product = getCurrentProduct(userSubscription, subscription);
    // Without a product there is no price or currency to ask with, so the promise rejects to the
    // popup before any request is made.
    if (!product)
      throw new globalThis.Error(`Product ${userSubscription.productId} not found in subscription products`);
    const reference = getVoucherReferenceForOrder(order, product);
    const {price: amount, currency, paymentMethodId, referenceId, referenceType} = reference;
    return {
      code,
      reference,
      details: await mw.payment.getVoucherDetails({
        code,
        amount,
        currency,
        paymentMethodId,
        referenceId,
        referenceType,
      }),
    };
  };
  const activate = async (voucherCode: string) => {
    try {
      // Only the redemption stands inside the `try`, so a failure of the later reload is not taken
      // for a failed redemption.
      await safeAwait(
        mw.subscriptions.redeemUserSubscriptionVoucher({
          voucherCode,
          userSubscriptionId: userSubscription.id,
        }),
      );
    } catch (error) {
      // Other failures go back to the popup, which has called this function.
      if (!isBeingPaid(error)) throw error;
      // The tile shows it, until the back office knows.
      return closeWizard();
    }
    await onVoucherActivated();
  };

  // While hidden the popup is unmounted, but `voucher` lives out here and is kept.
  return (
    visible && (
      <VoucherPopup
        voucher={voucher}
        additionalMessage={userSubscription.voucher && t('payments.vouchers.cancelPreviousDiscount')}
        onVoucherChange={setVoucher}
        onApplyVoucher={apply}
        onActivateVoucher={activate}
        onClose={backToUserSubscriptionTile}
      />
    )
  );
}
