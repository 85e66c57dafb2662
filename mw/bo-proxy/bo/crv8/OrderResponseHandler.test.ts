import {beforeEach, expect, it} from 'vitest';
import {OrderResponseHandler} from './OrderResponseHandler';

let handler: OrderResponseHandler;
const access = (status: string) => ({status, downloadable: false});
const order = (id: number, orderStatus: string) => ({id, orderStatus});

beforeEach(() => {
  handler = new OrderResponseHandler();
  handler.markOrderIsProcessingPayment({id: '5', mediaId: 'm'});
  handler.markOrderIsProcessingPayment({id: '6', mediaId: 'm'});
});

it('an order reads as being paid until the back office says something new', () => {
  const pending = order(5, 'PENDING_PAYMENT');
  expect(handler.handleOrderResponse(pending)).toEqual(order(5, 'PROCESSING_PAYMENT'));
  expect(pending.orderStatus).toBe('PENDING_PAYMENT');
  expect(handler.isOrderProcessingPayment('5')).toBe(true);

  expect(handler.handleOrderResponse(order(5, 'DELIVERED'))).toEqual(order(5, 'DELIVERED'));
  expect(handler.isOrderProcessingPayment('5')).toBe(false);
  expect(handler.handleOrderResponse(order(5, 'PENDING_PAYMENT'))).toEqual(order(5, 'PENDING_PAYMENT'));
});

it('its media reads as being bought while one of its orders is under way', () => {
  handler.handleOrderResponse(order(5, 'CANCELED'));
  handler.handleAssetAccessResponse('m', access(''));
  expect(handler.handleAssetAccessResponse('m', access('unavailable')).status).toBe('purchasing');
  expect(handler.handleAssetAccessResponse('other', access('unavailable')).status).toBe('unavailable');

  expect(handler.handleAssetAccessResponse('m', access('available')).status).toBe('available');
  expect(handler.isOrderProcessingPayment('6')).toBe(false);
  expect(handler.handleAssetAccessResponse('m', access('unavailable')).status).toBe('unavailable');
});
