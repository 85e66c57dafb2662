/*
 * Works out what a voucher makes of a price. A caller passes a target to apply and gets
 * VoucherDetails back, or undefined when the voucher does not fit. The discount classes share the
 * fit check and the building of the details in their base class and differ in the calculation,
 * which comes from voucherAmounts. A gift voucher stands apart: it has no price to calculate and
 * looks at the product alone. The type field tells the two kinds apart in the Voucher union.
 */
import {VoucherDiscountType} from '@/foundation/domain';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {
  calculateFinalAmountWithAmountDiscount,
  calculateFinalAmountWithPercentageDiscount,
  type DiscountedAmount,
} from './voucherAmounts';

export type {VoucherDetails};

export enum VoucherType {
  Discount = 'discount',
  Gift = 'gift',
}

/** The price that a voucher is applied to. */
interface VoucherTarget {
  paymentMethodId: PaymentMethodId;
  productId: string;
  price: number;
  currency: string;
}

export interface DiscountVoucherInit {
  code: string;
  productIds: string[];
  paymentMethodsIds: PaymentMethodId[];
  /** An amount or a percentage. */
  discountValue: number;
  /** The discount applies to more than the first billing. */
  recurring: boolean;
  /** Of a recurring discount; absent: without limit. */
  discountedBillings?: number | undefined;
  freeTrialDays: number;
}

/**
 * Subclasses are expected to call isApplicable before calculating and to pass the result through
 * getDetails, so that the terms of the discount are reported alike.
 */
export abstract class DiscountVoucher {
  readonly type = VoucherType.Discount;
  readonly code: string;
  readonly productIds: string[];
  readonly paymentMethodsIds: PaymentMethodId[];
  readonly discountValue: number;
  readonly recurring: boolean;
  readonly discountedBillings: number | undefined;
  readonly freeTrialDays: number;

  constructor(init: DiscountVoucherInit) {
    this.code = init.code;
    this.productIds = init.productIds;
    this.paymentMethodsIds = init.paymentMethodsIds;
    this.discountValue = init.discountValue;
    this.recurring = init.recurring;
    this.discountedBillings = init.discountedBillings;
    this.freeTrialDays = init.freeTrialDays;
  }

  /** Nothing when the voucher does not fit. */
  abstract apply(target: VoucherTarget): VoucherDetails | undefined;

  /**
   * Both lists must contain the target; an empty list means that the voucher fits nothing, not
   * that it fits everything.
   */
  protected isApplicable({
    paymentMethodId,
    productId,
  }: Pick<VoucherTarget, 'paymentMethodId' | 'productId'>): boolean {
    return this.paymentMethodsIds.includes(paymentMethodId) && this.productIds.includes(productId);
  }

  /**
   * The amount is the price left to pay, not the sum taken off. An undefined discountedBillings is
   * left out as a key, while 0 is kept.
   */
  protected getDetails(discountType: VoucherDiscountType, amount: DiscountedAmount): VoucherDetails {
    const {discountValue, recurring, discountedBillings, freeTrialDays} = this;
    return {
      discountType,
      amount: amount.amountAfterDiscount,
      lostAmount: amount.lostAmount,
      discountValue,
      recurring,
      ...(discountedBillings !== undefined && {discountedBillings}),
      freeTrialDays,
    };
  }
}

export class AmountDiscountVoucher extends DiscountVoucher {
  readonly discountCurrency: string;

  /**
   * The currency is split off because the base class does not take it; the rest goes on unchanged.
   */
  constructor({discountCurrency, ...init}: DiscountVoucherInit & {discountCurrency: string}) {
    super(init);
    this.discountCurrency = discountCurrency;
  }

  /**
   * Nothing is converted: another currency means no fit. With 5 EUR off, 9.99 EUR gives an amount
   * of 4.99; with 15 EUR off it gives 0 and a lostAmount of -5.01.
   */
  apply(target: VoucherTarget): VoucherDetails | undefined {
    if (target.currency !== this.discountCurrency || !this.isApplicable(target)) return undefined;
    const amount = calculateFinalAmountWithAmountDiscount(target.price, this.discountValue);
    return {...this.getDetails(VoucherDiscountType.Amount, amount), currency: this.discountCurrency};
  }
}

export class PercentageDiscountVoucher extends DiscountVoucher {
  /**
   * The target needs no currency, since a percentage works in any, and the details name none
   * either.
   */
  apply(target: Omit<VoucherTarget, 'currency'>): VoucherDetails | undefined {
    if (!this.isApplicable(target)) return undefined;
    const amount = calculateFinalAmountWithPercentageDiscount(target.price, this.discountValue);
    return this.getDetails(VoucherDiscountType.Percentage, amount);
  }
}

/** Gives one subscription plan for a number of billing periods. */
export class GiftVoucher {
  readonly type = VoucherType.Gift;
  readonly code: string;
  readonly productId: string;
  readonly discountedBillings: number;

  constructor(init: {code: string; productId: string; discountedBillings: number}) {
    this.code = init.code;
    this.productId = init.productId;
    this.discountedBillings = init.discountedBillings;
  }

  /**
   * Price and payment method play no part. The result reads as a full discount that recurs for a
   * limited number of billings: with discountedBillings of 2 and a period of "P1M",
   * getVoucherDiscountEndDate puts the end two months after the start.
   */
  apply({productId}: Pick<VoucherTarget, 'productId'>): VoucherDetails | undefined {
    if (productId !== this.productId) return undefined;
    return {
      discountType: VoucherDiscountType.Gift,
      amount: 0,
      lostAmount: 0,
      discountValue: 100,
      recurring: true,
      discountedBillings: this.discountedBillings,
      freeTrialDays: 0,
    };
  }
}

export type Voucher = AmountDiscountVoucher | PercentageDiscountVoucher | GiftVoucher;

/**
 * Tests the details rather than the voucher, so it also works where only the outcome of apply is
 * at hand.
 */
export const isDiscountVoucherDetails = ({discountType}: VoucherDetails): boolean =>
  discountType === VoucherDiscountType.Amount || discountType === VoucherDiscountType.Percentage;

export const isGiftVoucherDetails = ({discountType}: VoucherDetails): boolean =>
  discountType === VoucherDiscountType.Gift;
