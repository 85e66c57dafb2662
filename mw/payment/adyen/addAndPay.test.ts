import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {TransactionReferenceType} from '@/foundation/domain';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentMethodType, AdyenPaymentResultCode, AdyenResponseError} from '../adyenTypes';
import {FormState} from '../FormState';
import {card, order, owned} from '../testing/commerce';
import {createAddAndPay} from './addAndPay';

const {Authorised, ChallengeShopper, Pending, Refused} = AdyenPaymentResultCode;
const maestro = {paymentMethod: {type: AdyenPaymentMethodType.Card, brand: 'maestro'}};
const visa = {paymentMethod: {type: AdyenPaymentMethodType.Card, brand: 'visa'}};
const bill = fake<SubscriptionPayment>({
  id: '7',
  referenceType: TransactionReferenceType.Order,
  referenceId: '6',
});

const add = vi.fn();
const payForBilling = vi.fn();

function open(pendingPayment?: SubscriptionPayment) {
  const host = {
    amount: {amount: 11.99, currency: 'EUR'},
    pendingPayment,
    getOrder: async () => order(),
    makePayment: vi.fn().mockResolvedValue('started'),
    confirmAdyenPayment: vi.fn().mockResolvedValue('confirmed'),
    onFormStateChanged: vi.fn(),
    onSuccess: vi.fn(),
    onError: vi.fn(),
  };
  return {host, form: createAddAndPay(() => host)};
}

beforeEach(() => {
  vi.resetAllMocks();
  add.mockResolvedValue(card);
  installMw({
    payment: {addAdyenCustomerPaymentMethod: add},
    catalog: {getOrderById: async () => order()},
    subscriptions: {
      payForBilling,
      getPayments: async () => [],
      getUserSubscriptionById: async () => owned(),
      shouldCreatePaymentMethodPlaceholder: () => true,
    },
  });
});

it.each([Refused, Pending, Authorised])("hands on a bill's answer %s", async resultCode => {
  payForBilling.mockResolvedValue({adyenResponse: {resultCode}});
  expect(await open(bill).form.makePayment(maestro)).toEqual({resultCode});
});

it('takes a bill of which nobody knows yet for a pending one', async () => {
  payForBilling.mockRejectedValue(new Error(ErrorType.TransactionNotFinalized));
  expect(await open(bill).form.makePayment(maestro)).toEqual({resultCode: Pending});
});

it("confirms a Maestro card with the bill's order", async () => {
  add.mockResolvedValue({id: 1, type: PaymentMethodType.Maestro});
  payForBilling.mockResolvedValue({adyenResponse: {resultCode: ChallengeShopper}});
  const {form, host} = open(bill);
  await form.makePayment(maestro);
  expect(host.onFormStateChanged).toHaveBeenLastCalledWith(FormState.Authentication);
  form.onSuccess((await form.makePaymentDetails({details: {}})).resultCode);
  expect(host.confirmAdyenPayment).toHaveBeenCalledWith('6', {details: {}});
  expect(host.onSuccess).toHaveBeenCalledWith('confirmed', Authorised);
});

it('stores a card after its challenge, and only then lets the host pay', async () => {
  add.mockRejectedValueOnce(new AdyenResponseError('', {resultCode: ChallengeShopper}));
  const {form, host} = open();
  expect(await form.makePayment(visa)).toEqual({resultCode: ChallengeShopper});
  await form.makePaymentDetails({details: {threeDSResult: 'yes'}});
  expect(add).toHaveBeenLastCalledWith({
    currency: 'EUR',
    createPlaceholder: true,
    details: {threeDSResult: 'yes'},
  });
  expect(host.makePayment).toHaveBeenCalledOnce();
});

it.each([
  ['https://tv/#/s?a=1', undefined, 'https://tv/#/s?a=1&orderId=5'],
  ['https://tv/#/s?orderId=', undefined, 'https://tv/#/s?orderId='],
  ['https://tv/#/s?orderId=6&a=1', bill, 'https://tv/#/s?orderId=&a=1'],
])('returns an ordinary card from %s to the right order', async (returnUrl, pending, expected) => {
  await open(pending).form.makePayment({...visa, returnUrl});
  expect(add).toHaveBeenCalledWith(expect.objectContaining({returnUrl: expected}));
});
