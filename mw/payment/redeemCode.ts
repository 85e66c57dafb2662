import {int32Hash} from '@/foundation/core/encoding';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {PurchaseParameters, PurchaseResult} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {withdrawOthers} from './createOrder';
import {openPurchases} from './openPurchases';
import {PurchaseMethod} from './PaymentMethod';
import {judge} from './paymentOutcome';
import {findRedeemed} from './purchaseStandings';
import {readSamePlans, requirePlanForSale} from './requirePlanForSale';

/** The plan that a code gives; nothing for what gives films, or cannot be redeemed. */
async function readPlan(code: string): Promise<string | undefined> {
  const voucher = await boProxy.bo.getVoucher(code).catch((error: unknown) => {
    // Whoever redeems it hears why it is refused.
    if (judge(error) !== 'refused') throw error;
    return undefined;
  });
  const id = voucher && 'productId' in voucher ? voucher.productId : undefined;
  const subscriptions = id ? await boProxy.bo.getSubscriptions() : [];
  return subscriptions.some(({products}) => products.some(product => product.id === id)) ? id : undefined;
}

/** Beside a plan that is paid, or being paid for, it would run out unused. It does extend a gift. */
async function requireUse(plan: string): Promise<void> {
  const owned = await boProxy.bo.getUserSubscriptions();
  if (owned.some(own => own.productId === plan && own.isGift() && own.isActive())) return;
  const isSame = await readSamePlans(plan);
  await withdrawOthers(
    order => isSame(order.productId),
    undefined,
    () => requirePlanForSale(isSame),
  );
}

/** Spends a code, once. `plan`: the one that it gives, where that is known. */
export async function redeemCode(parameters: PurchaseParameters, plan?: string): Promise<PurchaseResult> {
  const {voucher: code = '', load} = parameters;
  plan ??= await readPlan(code);
  if (plan) await requireUse(plan);
  const answer = await openPurchases.send(
    {kind: 'gift', id: plan ?? String(int32Hash(code)), target: plan},
    money => money.purchase(PurchaseMethod.Voucher, parameters),
  );
  if (answer) return answer;
  // It is spent: what cannot be read now is no refusal.
  const order = await findRedeemed(plan).catch(() => undefined);
  if (!order) throw new Error(ErrorType.TransactionNotFinalized);
  const {productId, mediaId} = order;
  const result = load && mediaId ? await boProxy.bo.getTitleById(mediaId).catch(() => undefined) : undefined;
  return {productId, ...(result && {result})};
}
