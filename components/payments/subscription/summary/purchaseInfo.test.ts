import {beforeEach, expect, it, vi} from 'vitest';
import {SubscriptionPaymentStatus, SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {owned, paymentInfo} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {PurchaseStatus} from '../result/purchaseResult';
import {getSubscriptionPurchaseStatus, RegistrationIncompleteError} from './purchaseInfo';

const {RequiresAction, RequiresPaymentMethod} = SubscriptionPaymentStatus;
const suspended = (more?: Partial<SubscriptionPaymentInfo>) =>
  Object.assign(owned({status: UserSubscriptionStatus.Suspended}), {paymentInfo: more && paymentInfo(more)});
const bill = (id: string) => ({bankSlipInfo: {id}, oxxo: {id}});

beforeEach(() => {
  installMw({
    subscriptions: {getPayments: vi.fn().mockResolvedValue([bill('old'), bill('new')])},
    customer: {getAccount: vi.fn().mockResolvedValue({email: 'ben@kavrin.example'})},
  });
});

it.each([
  ['a running plan', owned(), {status: PurchaseStatus.Success, paymentRequiresUserAction: false}],
  [
    'a payment in progress',
    suspended({status: SubscriptionStatus.CreationInProgress}),
    {status: PurchaseStatus.InProgress},
  ],
  [
    "the bank's open question",
    suspended({extraParameters: {paymentStatus: RequiresAction}}),
    {paymentRequiresUserAction: true},
  ],
  [
    'a bank slip',
    suspended({customerPaymentMethodType: PaymentMethodType.BoletoBancario}),
    {status: PurchaseStatus.InProgress, info: {bankSlip: {id: 'new'}}},
  ],
  [
    'an Oxxo receipt',
    suspended({customerPaymentMethodType: PaymentMethodType.Oxxo}),
    {status: PurchaseStatus.InProgress, info: {oxxoReceipt: {id: 'new', email: 'ben@kavrin.example'}}},
  ],
])('goes on from %s', async (_, userSubscription, expected) => {
  expect(await getSubscriptionPurchaseStatus(userSubscription)).toMatchObject(expected);
});

it.each([
  ['no payment', suspended()],
  ['a declined card', suspended({extraParameters: {paymentStatus: RequiresPaymentMethod}})],
])('finds a registration with %s incomplete', async (_, userSubscription) => {
  await expect(getSubscriptionPurchaseStatus(userSubscription)).rejects.toThrow(RegistrationIncompleteError);
});
