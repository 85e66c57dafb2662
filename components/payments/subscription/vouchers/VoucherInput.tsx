/*
 * Joins the code entry to the voucher service for a list of plans and keeps the voucher that was
 * applied. VoucherCodeEntry hands over a code, the given `applyCode` resolves it against the
 * products, and the answer goes into state, from where an effect passes it to the owner. The two
 * exported inputs differ in which codes they take and in what the owner receives.
 */
import {useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {useChangeEffect, useSafeAwait} from '@/foundation/hooks';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {applyDiscountVoucherCode, applyVoucherCode, findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionPlanParams} from '../hooks/useSubscriptionPurchaseDetails';
import {VoucherCodeEntry} from './entry/VoucherCodeEntry';
import {VoucherInputWrapper} from './entry/VoucherInputWrapper';
import type {AppliedVoucher} from './useAppliedVoucher';

interface Props<Applied> {
  products: readonly ProductObject[];
  /** Given, the voucher's effect on this plan is described. */
  subscriptionPlanParams?: SubscriptionPlanParams | undefined;
  initialButtonStyle?: StyleProp<ViewStyle>;
  onVoucherChange: (applied: Applied | undefined) => void;
}

/**
 * A gift is described by its own voucher, whereas a discount carries one voucher per product and
 * is looked up by the plan's product and currency. Without a plan nothing is described.
 */
function findDescribed(applied: AppliedVoucher | undefined, plan: SubscriptionPlanParams | undefined) {
  if (!applied || !plan) return undefined;
  return applied.type === 'gift'
    ? applied.voucher
    : findProductVoucherInfo(applied.vouchers, plan.productId, plan.currency);
}

function PlansVoucherInput<Applied extends AppliedVoucher>({
  applyCode,
  products,
  ...props
}: Props<Applied> & {
  /**
   * Must reject when the code can't be applied, since the rejection travels through `apply` to the
   * entry, which shows the reason.
   */
  applyCode: (code: string, products: readonly ProductObject[]) => Promise<Applied>;
}) {
  const safeAwait = useSafeAwait();
  const [applied, setApplied] = useState<Applied>();
  // Applying and deleting only set the state; the owner hears of both here, and `undefined` means
  // no voucher.
  useChangeEffect(() => props.onVoucherChange(applied), [applied]);
  const apply = async (code: string) => {
    // The earlier voucher goes before the request starts, so a rejected code leaves none applied.
    setApplied(undefined);
    const answer = await safeAwait(applyCode(code, products));
    setApplied(answer);
    return answer.type;
  };
  return (
    <VoucherInputWrapper voucher={findDescribed(applied, props.subscriptionPlanParams)}>
      <VoucherCodeEntry
        onApplyVoucher={apply}
        onDeleteVoucher={() => setApplied(undefined)}
        initialButtonStyle={props.initialButtonStyle}
      />
    </VoucherInputWrapper>
  );
}

/** Applies a discount or a gift to a list of plans. */
export const VoucherInput = (props: Props<AppliedVoucher>) => (
  <PlansVoucherInput {...props} applyCode={applyVoucherCode} />
);

/** Takes no gifts. */
export const DiscountVoucherInput = ({onVoucherChange, ...props}: Props<ProductVoucherInfo[]>) => (
  <PlansVoucherInput
    {...props}
    applyCode={applyDiscountVoucherCode}
    onVoucherChange={applied => onVoucherChange(applied?.vouchers)}
  />
);
