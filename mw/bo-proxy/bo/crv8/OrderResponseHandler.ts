import {AssetAccessStatus} from '@/foundation/domain';
import {toObject, toText, type JsonObject} from '@/foundation/utils/json';
import type {AssetAccess} from './mappers/AccessMapper';

interface ProcessedOrder {
  id: string;
  mediaId: string;
}

/** The orders whose payment is under way. */
export class PaymentProcessingOrders {
  private readonly orders = new Map<string, ProcessedOrder>();
  private readonly mediaIds = new Set<string>();

  add(order: ProcessedOrder): void {
    this.orders.set(order.id, order);
    this.mediaIds.add(order.mediaId);
  }

  hasOrderId(id: string): boolean {
    return this.orders.has(id);
  }

  hasMediaId(mediaId: string): boolean {
    return this.mediaIds.has(mediaId);
  }

  /** The media stays while another order of it is under way. */
  removeByOrderId(id: string): void {
    const order = this.orders.get(id);
    if (!order) return;
    this.orders.delete(id);
    const isStillOrdered = [...this.orders.values()].some(({mediaId}) => mediaId === order.mediaId);
    if (!isStillOrdered) this.mediaIds.delete(order.mediaId);
  }

  removeByMediaId(mediaId: string): void {
    if (!this.mediaIds.delete(mediaId)) return;
    for (const order of this.orders.values()) {
      if (order.mediaId === mediaId) this.orders.delete(order.id);
    }
  }
}

/**
 * A payment can be under way before the back office says so. Until it does, its answers about the order and
 * its media read as if it had, so that nobody pays twice.
 */
export class OrderResponseHandler {
  private readonly processed = new PaymentProcessingOrders();

  markOrderIsProcessingPayment({id, mediaId}: ProcessedOrder): void {
    this.processed.add({id: String(id), mediaId});
  }

  isOrderProcessingPayment(id: string): boolean {
    return this.processed.hasOrderId(String(id));
  }

  /** Takes and gives an order as the back office writes it. */
  handleOrderResponse(json: unknown): JsonObject {
    const order = toObject(json);
    const id = toText(order['id']);
    if (!this.processed.hasOrderId(id)) return order;
    if (order['orderStatus'] === 'PENDING_PAYMENT') return {...order, orderStatus: 'PROCESSING_PAYMENT'};
    this.processed.removeByOrderId(id);
    return order;
  }

  /** An answer without a status tells nothing new of what is being paid. */
  handleAssetAccessResponse(mediaId: string, access: AssetAccess): AssetAccess {
    if (!access.status || !this.processed.hasMediaId(mediaId)) return access;
    if (access.status === AssetAccessStatus.Unavailable) {
      return {...access, status: AssetAccessStatus.Purchasing};
    }
    this.processed.removeByMediaId(mediaId);
    return access;
  }
}
