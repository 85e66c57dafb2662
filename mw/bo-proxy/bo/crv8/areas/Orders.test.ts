import {expect, it, vi} from 'vitest';
import {fake} from '@/testing/fake';
import {CRV8Api} from '../CRV8Api';
import type {Connection} from '../Connection';
import {Orders} from './Orders';

it('asks for no product without an id: the shop would refuse all of them', async () => {
  const prices = [31, '', null, '32', 31].map(productId => ({productId, amount: 1}));
  const sendRequest = vi.fn().mockResolvedValueOnce(prices).mockResolvedValue([]);
  await new Orders(fake<Connection>({requester: {sendRequest}})).getProductsWithOffersById('film');
  expect(sendRequest).toHaveBeenLastCalledWith(CRV8Api.getProducts([31, '32']));
});
