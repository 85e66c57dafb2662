/*
 * Redeems a gift code in two steps, check and start, and keeps the checked gift between them.
 * VoucherPopup checks the code; if the answer names a product and an offer, the purchase popup
 * takes its place, otherwise the same popup goes on to activation. Both end in `start`.
 */
import {useState} from 'react';
import {useSafeAwait} from '@/foundation/hooks';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {applyGiftVoucherCode} from '@/mw/commerce/vouchers';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {startSubscriptionUsingVoucher} from '../../hooks/useSubscriptionStart';
import {VoucherPopup} from './VoucherPopup';
import {VoucherSubscriptionPurchasePopup} from './VoucherSubscriptionPurchasePopup';

type Gift = ProductVoucherInfo & {
  currentSubscriptionEndDate?: Date;
  purchaseDetails?: {product: ProductObject; offer: OfferObject};
};

/**
 * Flattens the service's answer so that the voucher's fields and the gift's effect sit side by
 * side, as both popups expect. `type` is taken out to keep it from the result.
 */
async function applyGift(code: string): Promise<Gift> {
  const {voucher, type: _type, ...effect} = await applyGiftVoucherCode(code);
  return {...voucher, ...effect};
}

/** A gift starts its plan, or extends a plan that was a gift itself. */
export function RedeemSubscriptionVoucherPopup({
  onVoucherActivated,
  onClose,
}: {
  onVoucherActivated: () => void;
  onClose: () => void;
}) {
  const safeAwait = useSafeAwait();
  const [gift, setGift] = useState<Gift>();
  // A rejection skips both callbacks and reaches the popup that called, which stays open and shows
  // the reason.
  const start = async (code: string) => {
    // A code whose answer is lost may be spent: the plans that the host reads anew tell.
    await safeAwait(startSubscriptionUsingVoucher(code));
    onVoucherActivated();
    onClose();
  };
  return gift?.purchaseDetails ? (
    <VoucherSubscriptionPurchasePopup
      {...gift.purchaseDetails}
      voucher={gift}
      onPurchase={start}
      onCancel={onClose}
    />
  ) : (
    <VoucherPopup
      voucher={gift}
      onVoucherChange={setGift}
      onApplyVoucher={applyGift}
      onActivateVoucher={start}
      onClose={onClose}
    />
  );
}
