/*
 * Maps each order status to the translation key of its name; the Record type makes the compiler
 * reject a status that has no key.
 */
import {OrderStatus} from '@/foundation/domain';
import {PostProcessors} from '@/i18n';

export const labelTitles: Record<OrderStatus, string> = {
  [OrderStatus.Success]: 'filter.success',
  [OrderStatus.Failed]: 'filter.failed',
  [OrderStatus.Canceled]: 'filter.canceled',
  [OrderStatus.PaymentFailed]: 'filter.paymentFailed',
  [OrderStatus.Pending]: 'filter.pending',
  [OrderStatus.Unpaid]: 'filter.unpaid',
};

export const ordersScreenPostProcess = {postProcess: PostProcessors.Capitalize};
