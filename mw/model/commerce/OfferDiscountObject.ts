import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** The reduced price of an offer. */
export class OfferDiscountObject {
  constructor(
    public price: number,
    public currency: string,
    /** What a voucher's holder loses by taking this discount. */
    public lostAmount?: number,
    /** Absent: any. */
    public paymentMethodId?: PaymentMethodId,
  ) {}

  isPaymentMethodSupported(paymentMethodId: PaymentMethodId): boolean {
    return !this.paymentMethodId || this.paymentMethodId === paymentMethodId;
  }
}
