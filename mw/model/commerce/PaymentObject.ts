import type {PaymentStatus} from '@/foundation/domain';
import type {AdyenResponse} from '@/mw/payment/adyenTypes';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** What each payment method needs to go on with a payment, by its id. */
export interface PaymentCustomProperties {
  stripe?: {clientSecret: string; publicApiKey: string} | undefined;
  adyen?: {response: AdyenResponse} | undefined;
}

/** One payment of the payments service; the amount is in currency units. */
export class PaymentObject {
  constructor(
    public id: string,
    /** What is paid for: an order when `referenceType` is "ORDER". */
    public orderId: string,
    public paymentMethodId: PaymentMethodId,
    public status: PaymentStatus,
    public creationDate: Date | undefined,
    public referenceType: string,
    public amount: number,
    public currency: string,
    public message?: string,
    public endDate?: Date,
    public userSubscriptionId?: string,
    public productId?: string,
    public customProperties: PaymentCustomProperties = {},
  ) {}
}
