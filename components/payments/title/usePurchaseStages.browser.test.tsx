/*
 * Drives usePurchaseStages through opening, buying and refused orders, with the catalogue and the
 * purchase call replaced by mocks. What the catalogue mock returns plays the part of the
 * operator's current state; changing it between open and buy imitates a change made while the user
 * was deciding. The checks look at the stage reached and at whether purchase was called at all,
 * since a wrong charge matters more than a wrong screen.
 */
import {act} from 'react';
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {allowedContent, makeEvent, makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {Error, ErrorType} from '@/foundation/core/errors';
import {EntitlementState, ProductType} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {film, titleProduct} from '@/mw/payment/testing/titles';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {installMw} from '@/testing/installMw';
import {usePurchaseStages} from './usePurchaseStages';

// Without managers no report is sent, so the tests need no reporting set up.
vi.mock(import('@/mw/reporting/reportingManagers'), () => ({reportingManagers: () => null}));

const {Billing, Stripe} = PaymentMethodId;
const {TransactionBuy: buy, TransactionRent: rent} = ProductType;
const {Full, Message} = PurchaseFlowType;
const [purchase, getTitleById, getEventById] = [vi.fn(), vi.fn(), vi.fn()];
/**
 * A film whose content carries the given transaction type, which is how the tests express that it
 * is already rented or bought.
 */
const held = (transactionType: ContentTransactionType) =>
  makeTitle('film', {contents: [Object.assign(allowedContent(), {transactionType})]});
/**
 * The product that most tests pass to buy. forSale lists the same one, so a fresh read finds
 * nothing changed.
 */
const confirmed = titleProduct(rent, Billing);
const forSale = () => film(confirmed);
const [rented, bought] = [held(ContentTransactionType.Rented), held(ContentTransactionType.Bought)];
const acquired = {name: 'error', error: {type: ErrorType.PurchaseAlreadyAcquired}};
const notSold = {name: 'error', error: {type: ErrorType.NotSupported}};

interface Sale {
  media?: PurchasableMedia;
  type?: ProductType;
  methods?: PaymentMethodId[];
  purchaseFlowType?: PurchaseFlowType;
}

/**
 * Installs the mocked services before the hook renders and returns once the first check is over.
 * The media passed in is what the screen knew; getTitleById or getEventById supplies what is read
 * afresh, so a test must set those mocks before calling this.
 */
async function open({media = film(), type = rent, methods = [Billing], purchaseFlowType = Full}: Sale) {
  installMw({
    payment: paying(...methods),
    configuration: {purchaseFlowType},
    catalog: {purchase, getTitleById, getEventById},
  });
  // Built outside the render callback, so rerenders get the same array.
  const products = [titleProduct(type, Billing)];
  const hook = renderHook(() => usePurchaseStages({products, media}), undefined);
  onTestFinished(hook.unmount);
  // The empty act lets pending promises and state updates settle; waitFor repeats it until the
  // stage is no longer busy.
  await vi.waitFor(async () => {
    await act(async () => undefined);
    expect(hook.current.stage.name).not.toBe('busy');
  });
  return hook;
}

// The mocks are shared by the whole module, so call counts and behaviour are dropped first and the
// defaults set afterwards. The other order would wipe out the defaults.
beforeEach(() => {
  vi.resetAllMocks();
  purchase.mockResolvedValue({});
  getTitleById.mockResolvedValue(forSale());
});

// Each row gives a name, the sale to open, the title as the catalogue has it by then, and the part
// of the stage that must match. The last two rows start from the same rented film: it may still be
// bought, unless the fresh read shows it as bought already.
it.each<[string, Sale, TitleObject, object]>([
  ['a device without a method', {methods: []}, film(), {name: 'notAllowed'}],
  ['a method that the offer does not take', {methods: [Stripe]}, film(), {name: 'notAllowed'}],
  ['a brand that sells elsewhere', {purchaseFlowType: Message}, forSale(), {name: 'message'}],
  ['a film rented meanwhile', {}, rented, acquired],
  [
    'a film that another device pays for',
    {},
    makeTitle('film', {entitlementState: EntitlementState.EntitlementInProgress}),
    {name: 'error', error: {type: ErrorType.TransactionNotFinalized}},
  ],
  [
    'a rented film that is to be kept, though its price is left out',
    {media: rented, type: buy},
    rented,
    {name: 'wizard'},
  ],
  ['a rented film bought meanwhile', {media: rented, type: buy}, bought, acquired],
])('begins for %s', async (_, sale, now, stage) => {
  getTitleById.mockResolvedValue(now);
  expect((await open(sale)).current.stage).toMatchObject(stage);
});

it('puts a film on the bill once', async () => {
  const hook = await open({});
  // Both calls start before either has finished, like a double press; only one may reach purchase.
  await act(() => Promise.all([hook.current.buy(confirmed), hook.current.buy(confirmed)]));
  expect(purchase).toHaveBeenCalledOnce();
  expect(hook.current.stage.name).toBe('summary');
});

/** As the operator sells it by now. */
const dearer = titleProduct(rent, Billing, {id: 'new', price: 5.99});

// Each row differs from the confirmed product in a single respect, so each comparison is proved on
// its own: price, currency, rental period, product id.
it.each([
  ['costs more', [dearer]],
  ['is sold in another currency', [titleProduct(rent, Billing, {currency: 'USD'})]],
  ['can be kept for a shorter time', [titleProduct(rent, Billing, {rentalPeriod: 1})]],
  ['has given way to another offer', [Object.assign(titleProduct(rent, Billing), {id: 'other'})]],
])('bills nothing that %s since it was confirmed, and asks again', async (_, now) => {
  const hook = await open({});
  // Set after opening, so the change is first seen by the read that buy makes.
  getTitleById.mockResolvedValue(film(...now));
  await act(() => hook.current.buy(confirmed));
  expect(purchase).not.toHaveBeenCalled();
  expect(hook.current).toMatchObject({stage: {name: 'changed'}, offered: now});
});

it('offers and bills what was read last', async () => {
  getTitleById.mockResolvedValue(film(dearer));
  // The products passed in are the plain ones; offered must come from the fresh read and not from
  // them.
  const hook = await open({});
  expect(hook.current).toMatchObject({stage: {name: 'wizard'}, offered: [dearer]});
  await act(() => hook.current.buy(dearer));
  expect(purchase.mock.calls).toMatchObject([[PurchaseMethod.Billing, {offerId: 'new'}]]);
});

it('says that a film is no longer sold', async () => {
  const hook = await open({});
  // A film made without arguments lists no product, so there is nothing left to bill.
  getTitleById.mockResolvedValue(film());
  await act(() => hook.current.buy(confirmed));
  expect(purchase).not.toHaveBeenCalled();
  expect(hook.current.stage).toMatchObject(notSold);
});

it('asks again after a refused card order only where something has changed', async () => {
  const hook = await open({});
  const error = new Error(ErrorType.HttpConflict);
  // The first refusal finds the offer as it was confirmed and keeps the very error; the second
  // finds the dearer one, and the question about the change takes the error's place.
  await act(() => hook.current.refuse(error, confirmed));
  expect(hook.current.stage).toEqual({name: 'error', error});
  getTitleById.mockResolvedValue(film(dearer));
  await act(() => hook.current.refuse(error, confirmed));
  expect(hook.current.stage).toEqual({name: 'changed'});
});

// An unfinished transaction is judged by the title read afterwards: rented means success, still
// for sale means an error. A failed refresh of the channel list ends on the summary even though
// the title still reads as for sale.
it.each([
  {failure: ErrorType.TransactionNotFinalized, now: rented, stage: 'summary'},
  {failure: ErrorType.TransactionNotFinalized, now: forSale(), stage: 'error'},
  {failure: ErrorType.RefreshChannelListFailed, now: forSale(), stage: 'summary'},
  {failure: ErrorType.PurchaseExpenditureLimitReached, now: forSale(), stage: 'error'},
])('ends a purchase that fails with $failure on the $stage', async ({failure, now, stage}) => {
  const hook = await open({});
  // The catalogue changes inside the purchase call, so the check before billing still sees the
  // film for sale. Set any earlier, the rented film would stop the purchase before it could fail.
  purchase.mockImplementation(async () => {
    getTitleById.mockResolvedValue(now);
    throw new Error(failure);
  });
  await act(() => hook.current.buy(confirmed));
  expect(hook.current.stage.name).toBe(stage);
});

it('bills nothing for a film that was rented elsewhere while the PIN was entered', async () => {
  const hook = await open({});
  getTitleById.mockResolvedValue(rented);
  await act(() => hook.current.buy(confirmed));
  expect(purchase).not.toHaveBeenCalled();
  // The fresh title is handed out as well, so the caller can show the film as rented.
  expect(hook.current).toMatchObject({stage: acquired, updatedMedia: rented});
});

it('bills nothing for a programme that ended while the PIN was entered', async () => {
  const ticket = titleProduct(buy, Billing);
  // Both versions carry the same ticket and differ only in isInBuyWindow, so the window alone must
  // stop the sale.
  const fight = (isInBuyWindow: boolean) =>
    makeEvent(-0.9, {isPPV: true, isInBuyWindow, isEntitled: false, products: [ticket]});
  getEventById.mockResolvedValue(fight(true));
  const hook = await open({media: fight(true), type: buy});
  expect(hook.current.stage.name).toBe('wizard');
  // Events are read through getEventById, so this is the mock to change here; the title mock plays
  // no part.
  getEventById.mockResolvedValue(fight(false));
  await act(() => hook.current.buy(confirmed));
  expect(purchase).not.toHaveBeenCalled();
  expect(hook.current.stage).toMatchObject(notSold);
});
