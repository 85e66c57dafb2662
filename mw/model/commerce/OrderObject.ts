import {OrderStatus} from '@/foundation/domain';
import {isExternalStorePaymentMethod, type PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** One order of the shop; the price is in currency units. */
export class OrderObject {
  constructor(
    public id: string,
    public productId: string,
    public paymentMethodId: PaymentMethodId,
    public currency: string,
    public price: number,
    public creationDate: Date | undefined,
    public orderStatus = OrderStatus.Unpaid,
    public productName = '',
    /** Set when the order bought a subscription. */
    public userSubscriptionId?: string,
    /** The asset, when the order bought a single title. */
    public mediaId?: string,
  ) {}

  isPurchasedInExternalStore(): boolean {
    return isExternalStorePaymentMethod(this.paymentMethodId);
  }
}
