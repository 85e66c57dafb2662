import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {OfferDiscountObject} from './OfferDiscountObject';

/** The rate per period on which the refund of an early cancellation is based. */
export interface ReturnPolicy {
  period: string;
  price: number;
}

export interface OfferInit {
  price: number;
  currency: string;
  paymentMethodId?: PaymentMethodId | undefined;
  id?: string | undefined;
  rentalPeriod?: number | undefined;
  discount?: OfferDiscountObject | undefined;
  returnPolicy?: ReturnPolicy | undefined;
}

/** One way to pay for a product; the price is in currency units. */
export class OfferObject {
  price: number;
  currency: string;
  /** Absent: any. */
  paymentMethodId: PaymentMethodId | undefined;
  id: string | undefined;
  rentalPeriod: number | undefined;
  discount: OfferDiscountObject | undefined;
  returnPolicy: ReturnPolicy | undefined;

  constructor(init: OfferInit) {
    this.price = init.price;
    this.currency = init.currency;
    this.paymentMethodId = init.paymentMethodId;
    this.id = init.id;
    this.rentalPeriod = init.rentalPeriod;
    this.discount = init.discount;
    this.returnPolicy = init.returnPolicy;
  }

  isPaymentMethodSupported(paymentMethodId: PaymentMethodId): boolean {
    return !this.paymentMethodId || this.paymentMethodId === paymentMethodId;
  }

  isFree(): boolean {
    return this.price === 0;
  }

  isCurrencySupported(currency: string): boolean {
    return this.isFree() || this.currency === currency;
  }
}
