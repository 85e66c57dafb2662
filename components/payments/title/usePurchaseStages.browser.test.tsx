import {act} from 'react';
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {allowedContent, makeEvent, makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {Error, ErrorType} from '@/foundation/core/errors';
import {EntitlementState, ProductType} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {film, titleProduct} from '@/mw/payment/testing/titles';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {installMw} from '@/testing/installMw';
import {usePurchaseStages} from './usePurchaseStages';

vi.mock(import('@/mw/reporting/reportingManagers'), () => ({reportingManagers: () => null}));

const {Billing, Stripe} = PaymentMethodId;
const {TransactionBuy: buy, TransactionRent: rent} = ProductType;
const {Full, Message} = PurchaseFlowType;
const [purchase, getTitleById, getEventById] = [vi.fn(), vi.fn(), vi.fn()];
const held = (transactionType: ContentTransactionType) =>
  makeTitle('film', {contents: [Object.assign(allowedContent(), {transactionType})]});
const [rented, bought] = [held(ContentTransactionType.Rented), held(ContentTransactionType.Bought)];
const acquired = {name: 'error', error: {type: ErrorType.PurchaseAlreadyAcquired}};

interface Sale {
  media?: PurchasableMedia;
  type?: ProductType;
  methods?: PaymentMethodId[];
  purchaseFlowType?: PurchaseFlowType;
}

async function open({media = film(), type = rent, methods = [Billing], purchaseFlowType = Full}: Sale) {
  installMw({
    payment: paying(...methods),
    configuration: {purchaseFlowType},
    catalog: {purchase, getTitleById, getEventById},
  });
  const products = [titleProduct(type, Billing)];
  const hook = renderHook(() => usePurchaseStages({products, media}), undefined);
  onTestFinished(hook.unmount);
  await vi.waitFor(async () => {
    await act(async () => undefined);
    expect(hook.current.stage.name).not.toBe('busy');
  });
  return hook;
}

beforeEach(() => {
  vi.resetAllMocks();
  purchase.mockResolvedValue({});
  getTitleById.mockResolvedValue(film());
});

it.each<[string, Sale, TitleObject, object]>([
  ['a device without a method', {methods: []}, film(), {name: 'notAllowed'}],
  ['a method that the offer does not take', {methods: [Stripe]}, film(), {name: 'notAllowed'}],
  ['a brand that sells elsewhere', {purchaseFlowType: Message}, film(), {name: 'message'}],
  ['a film rented meanwhile', {}, rented, acquired],
  [
    'a film that another device pays for',
    {},
    makeTitle('film', {entitlementState: EntitlementState.EntitlementInProgress}),
    {name: 'error', error: {type: ErrorType.TransactionNotFinalized}},
  ],
  ['a rented film that is to be kept', {media: rented, type: buy}, rented, {name: 'wizard'}],
  ['a rented film bought meanwhile', {media: rented, type: buy}, bought, acquired],
])('begins for %s', async (_, sale, now, stage) => {
  getTitleById.mockResolvedValue(now);
  expect((await open(sale)).current.stage).toMatchObject(stage);
});

const choice = {productId: 'product', offerId: 'offer'};

it('puts a film on the bill once', async () => {
  const hook = await open({});
  await act(() => Promise.all([hook.current.buy(choice), hook.current.buy(choice)]));
  expect(purchase).toHaveBeenCalledOnce();
  expect(hook.current.stage.name).toBe('summary');
});

it.each([
  {failure: ErrorType.TransactionNotFinalized, now: rented, stage: 'summary'},
  {failure: ErrorType.TransactionNotFinalized, now: film(), stage: 'error'},
  {failure: ErrorType.RefreshChannelListFailed, now: film(), stage: 'summary'},
  {failure: ErrorType.PurchaseExpenditureLimitReached, now: film(), stage: 'error'},
])('ends a purchase that fails with $failure on the $stage', async ({failure, now, stage}) => {
  const hook = await open({});
  purchase.mockImplementation(async () => {
    getTitleById.mockResolvedValue(now);
    throw new Error(failure);
  });
  await act(() => hook.current.buy(choice));
  expect(hook.current.stage.name).toBe(stage);
});

it('bills nothing for a film that was rented elsewhere while the PIN was entered', async () => {
  const hook = await open({});
  getTitleById.mockResolvedValue(rented);
  await act(() => hook.current.buy(choice));
  expect(purchase).not.toHaveBeenCalled();
  expect(hook.current).toMatchObject({stage: acquired, updatedMedia: rented});
});

it('bills nothing for a programme that ended while the PIN was entered', async () => {
  const fight = (isInBuyWindow: boolean) => makeEvent(-0.9, {isPPV: true, isInBuyWindow, isEntitled: false});
  getEventById.mockResolvedValue(fight(true));
  const hook = await open({media: fight(true)});
  expect(hook.current.stage.name).toBe('wizard');
  getEventById.mockResolvedValue(fight(false));
  await act(() => hook.current.buy(choice));
  expect(purchase).not.toHaveBeenCalled();
  expect(hook.current.stage).toMatchObject({name: 'error', error: {type: ErrorType.NotSupported}});
});
