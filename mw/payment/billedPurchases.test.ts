/*
 * Buys three kinds of things on the customer's bill and checks that each is paid for once,
 * whatever becomes of the answer. Each test enters a fresh session, plans how the next purchase
 * request is answered, and then buys through the catalogue. The background watch is switched off,
 * so an open purchase is looked into when a test calls settle itself. What counts at the end is
 * what the back office says: whether the product is given, and how many orders are new.
 */
import {describe, expect, it, onTestFinished, vi} from 'vitest';
import {DateUtils} from '@/foundation/core/dates';
import {ErrorType} from '@/foundation/core/errors';
import {CacheType} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {OperatorSession} from '@/testing/OperatorSession';
import {useQuerySession} from '@/testing/QuerySession';
import {openPurchases} from './openPurchases';
import {PurchaseMethod} from './PaymentMethod';

const open = useQuerySession();

/**
 * An add-on has no media, and then the purchase is sent without media and load.
 */
interface Sale {
  product: Product | undefined;
  media?: TitleObject | EventObject | undefined;
}

/**
 * Takes the last programme that the guide lists for the channel within the coming minute, and its
 * product from the state of the event. If the channel is not there, the defaults lead to a sale
 * without a product instead of an exception.
 */
async function findFight(): Promise<Sale> {
  const channels = (await boProxy.bo.getChannels()).filter(({name}) => name === 'Fight Night TV');
  const [startTime, endTime] = [new Date(), new Date(Date.now() + DateUtils.msInMin)];
  const [fights = []] = (await boProxy.bo.getEPG({channels, startTime, endTime})).values();
  const media = fights.at(-1);
  const [state] = await boProxy.bo.getPPVEventsState(media ? [media] : []);
  return {product: state?.products?.[0], media};
}

const sales: Record<string, () => Promise<Sale>> = {
  async 'a film'() {
    const media = await mw.catalog.getTitleById('movie-002');
    return {product: media.contents[0]?.products[0], media};
  },
  'a pay-per-view programme': findFight,
  'an add-on': async () => ({product: await boProxy.bo.getProductById('41')}),
};

const notKnownYet = {type: ErrorType.TransactionNotFinalized};
const purchaseQuery = {path: '*/query/', contains: 'actionName="Purchase"'};

/**
 * The time is read before the spy is set, as the mock would otherwise call itself. The clock then
 * stands still at that moment plus ms until the test ends.
 */
const later = (ms: number) => {
  const now = Date.now();
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now + ms);
  onTestFinished(() => void clock.mockRestore());
};

describe.each(Object.entries(sales))('%s on the bill', (_name, find) => {
  async function enter() {
    vi.spyOn(openPurchases, 'watch').mockResolvedValue();
    const session: OperatorSession = await open();
    const {product, media} = await find();
    const id = product?.id ?? '';
    // A page of one order is enough, as just the total is read.
    const countOrders = async () => (await mw.catalog.getOrderList({page: 1, size: 1})).totalElements;
    const before = await countOrders();
    return {
      plan: (answer: object) => session.nextAnswer({...purchaseQuery, ...answer}),
      buy: () =>
        mw.catalog.purchase(PurchaseMethod.Billing, {
          productId: id,
          offerId: product?.offers[0]?.id,
          ...(media && {media, load: true}),
        }),
      isGiven: async () => (await boProxy.bo.getProductById(id)).isEntitled,
      countNew: async () => (await countOrders()) - before,
      openNow: openPurchases.list,
    };
  }

  it('is bought once when its answer is lost, and for two presses', async () => {
    const {plan, buy, isGiven, countNew, openNow} = await enter();
    await plan({broken: true});
    // One press must be turned down while the other is under way. Which one is left open, hence
    // the sorting.
    const presses = await Promise.allSettled([buy(), buy()]);
    expect(presses.map(({status}) => status).toSorted()).toEqual(['fulfilled', 'rejected']);
    expect([await isGiven(), await countNew(), await openNow()]).toEqual([true, 1, []]);
  });

  it('is not sold again while it takes longer than its request, also after a reload', async () => {
    const {plan, buy, isGiven, countNew, openNow} = await enter();
    // The answer takes 1500 ms and the request gives up after 700 ms, so the purchase goes through
    // after the customer was told that nothing is known yet.
    await plan({delay: 1500});
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 700}});
    await expect(buy()).rejects.toMatchObject(notKnownYet);
    // The longer limit is for the requests that follow, which should not be cut off too.
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 15_000}});
    await openPurchases.settle();
    await expect(buy()).rejects.toMatchObject(notKnownYet);
    await vi.waitUntil(isGiven, {timeout: 5000});
    // Spied on this late so that the call must come from the settling that finds the purchase
    // delivered.
    const refresh = vi.spyOn(mw.catalog, 'refreshCache');
    await openPurchases.settle();
    expect(refresh).toHaveBeenCalledWith(CacheType.Channels, CacheType.Products);
    expect([await countNew(), await openNow()]).toEqual([1, []]);
  });

  it('is for sale again at once when it is refused, and later when its request never arrives', async () => {
    const {plan, buy, isGiven, countNew} = await enter();
    await plan({status: 403, body: {Error: {InternalError: 'EEntitlement.SpendingLimit', Message: ''}}});
    await expect(buy()).rejects.not.toMatchObject(notKnownYet);
    // Here a lost answer leaves nothing bought, unlike the one in the first test, which hides a
    // purchase that was made.
    await plan({status: 200, body: {}, broken: true});
    await expect(buy()).rejects.toMatchObject(notKnownYet);
    // Some 150 s on, settling may give the purchase up. Until then a new one would be held back.
    later(150_000);
    await openPurchases.settle();
    expect([await isGiven(), await countNew()]).toEqual([false, 0]);
    await buy();
    expect([await isGiven(), await countNew()]).toEqual([true, 1]);
  });
});
