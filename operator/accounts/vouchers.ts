/*
 * Keeps a fixed table of voucher codes and works out what they do to a price. For a plan,
 * `redeemForPlan` looks a code up, checks it against the order and marks it as used;
 * `giveBackVoucher` removes that mark. Both share the run's `redeemedVouchers`, whose entries join
 * account id and upper-case code, so the same code can still be used by another account.
 */
import {notFound, declined} from '../http/answers.ts';
import {products, type Product} from '../catalogue/products.ts';
import type {TestRun} from '../run/TestRun.ts';
import type {Account, Order} from './Account.ts';
import {afterPeriod} from './billing.ts';

export interface Voucher {
  discountType: 'percentage' | 'amount' | 'product_gift_code';
  /**
   * Percent or money, depending on `discountType`: 20 is a fifth off for a percentage, 5 is five
   * euros off for `FIVEOFF`.
   */
  discountValue: number;
  discountCurrency?: string;
  productIds: number[];
  paymentMethodIds: string[];
  recurring: boolean;
  /**
   * How many monthly bills become cheaper; `null` sets no end.
   */
  discountedBillings: number | null;
  freeTrialDays: number | null;
  /** The one title that the code opens. */
  assetUid?: string;
}

const everyPlan = products.filter(({plan}) => plan).map(({id}) => id);
/**
 * Defaults for the codes below: any plan, any of three payment methods, one bill. Each code
 * overrides what differs.
 */
const discount = {
  productIds: everyPlan,
  paymentMethodIds: ['stripe', 'adyen', 'hyp'],
  recurring: false,
  discountedBillings: 1,
  freeTrialDays: null,
};

/**
 * Keys must be in capitals, since `voucherByCode` converts the code before looking it up.
 */
const vouchers: Record<string, Voucher> = {
  WELCOME20: {
    ...discount,
    discountType: 'percentage',
    discountValue: 20,
    recurring: true,
    discountedBillings: 3,
  },
  FIVEOFF: {...discount, discountType: 'amount', discountValue: 5, discountCurrency: 'EUR'},
  TENOFF: {...discount, discountType: 'amount', discountValue: 10, discountCurrency: 'EUR'},
  MONTHFREE: {...discount, discountType: 'percentage', discountValue: 0, freeTrialDays: 30},
  GIFT3: {
    ...discount,
    discountType: 'product_gift_code',
    discountValue: 100,
    productIds: [32],
    discountedBillings: 3,
  },
  GIFT1: {...discount, discountType: 'product_gift_code', discountValue: 100, productIds: [32]},
  FILMCLUB: {...discount, discountType: 'product_gift_code', discountValue: 100, productIds: [51]},
  FILMNIGHT: {
    ...discount,
    discountType: 'percentage',
    discountValue: 100,
    productIds: [12],
    assetUid: 'movie-008',
  },
};

/** Codes that are refused, each for its own reason. */
const refusals: Record<string, string> = {
  REDEEMED: 'VoucherAlreadyRedeemed',
  BANNED: 'VoucherBanned',
  CANCELED: 'VoucherCanceled',
  WRONGPRODUCT: 'VoucherNotApplicableForProduct',
  WRONGCURRENCY: 'VoucherWrongCurrency',
  WRONGMETHOD: 'VoucherWrongPaymentMethod',
  NOTYOURS: 'VoucherAssignedToDifferentAccount',
  NOTACTIVE: 'VoucherNotActive',
  OVER: 'VoucherCampaignNotActive',
  GONE: 'VoucherNotAvailable',
};

export const isKnownCode = (code: string) => code in vouchers || code in refusals;

export const voucherByCode = (code: string, redeemed: Set<string>, accountId: string): Voucher => {
  const wanted = code.toUpperCase();
  // An earlier use by this account is reported before any fixed refusal.
  const reason = redeemed.has(`${accountId} ${wanted}`) ? 'VoucherAlreadyRedeemed' : refusals[wanted];
  if (reason) {
    throw declined(`The code ${wanted} cannot be used`, reason);
  }
  const voucher = vouchers[wanted];
  if (!voucher) {
    throw notFound(`There is no code ${wanted}`, 'VoucherNotFound');
  }
  return voucher;
};

/**
 * Rounding is needed because 4.35 * 100 comes out just below 435.
 */
const cents = (amount: number) => Math.round(amount * 100);

/** What a price becomes, counted in whole cents; `lostAmount` is the part of the voucher beyond the price. */
export const discounted = ({discountType, discountValue}: Voucher, price: number) => {
  // 20 percent off 7.99 is 799 * 80 / 100 = 639.2, rounded down to 6.39. Ten euros off 7.99 leaves
  // -201 cents, so the amount is 0 and `lostAmount` is -2.01, zero or negative by design.
  const full = cents(price);
  const left =
    discountType === 'amount'
      ? full - cents(discountValue)
      : Math.floor((full * (100 - discountValue)) / 100);
  return {amount: Math.max(left, 0) / 100, lostAmount: Math.min(left, 0) / 100};
};

export const checkVoucherFits = (
  voucher: Voucher,
  {id}: Product,
  {currency, paymentMethodId}: {currency: string; paymentMethodId: string},
) => {
  if (!voucher.productIds.includes(id)) {
    throw declined('Not for this product', 'VoucherNotApplicableForProduct');
  }
  if (!voucher.paymentMethodIds.includes(paymentMethodId)) {
    throw declined('Not with this payment method', 'VoucherWrongPaymentMethod');
  }
  // Vouchers without a currency, such as percentages, fit them all.
  if (voucher.discountCurrency !== undefined && voucher.discountCurrency !== currency) {
    throw declined('Not in this currency', 'VoucherWrongCurrency');
  }
};

/** Uses a code up for a plan; `from`: when the periods begin that it makes cheaper. */
export const redeemForPlan = (
  run: TestRun,
  account: Account,
  code: string,
  {product, order, from}: {product: Product; order: Order; from: number},
) => {
  const voucher = voucherByCode(code, run.redeemedVouchers, account.id);
  checkVoucherFits(voucher, product, order);
  // Marked only after both checks have passed, since each of them throws: a code that does not fit
  // stays unused.
  run.redeemedVouchers.add(`${account.id} ${code.toUpperCase()}`);
  const {discountedBillings: billings, freeTrialDays} = voucher;
  // With `WELCOME20` the discount ends three months after `from`.
  return {
    voucher: {
      code,
      discountedPrice: discounted(voucher, order.amount).amount,
      discountedUntil: billings === null ? null : afterPeriod(from, `P${billings}M`),
    },
    freeTrialDays,
  };
};

/** A code is spent with what it was used for: where that was never paid, it can be used again. */
export const giveBackVoucher = (run: TestRun, {id, subscriptions}: Account, order: Order) => {
  // The code is found through the subscription, so that must still be in the account with its
  // voucher when this is called. The voucher keeps the code as typed, hence the capitals again for
  // the same key.
  const code = subscriptions.find(({orderId}) => orderId === order.id)?.voucher?.code;
  if (code !== undefined) {
    run.redeemedVouchers.delete(`${id} ${code.toUpperCase()}`);
  }
};
