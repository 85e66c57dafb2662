/*
 * Works out what an account, or a guest without one, may do with a title or channel at a given
 * time. `accessTo` is the way in: it tries the account's own orders first, then the channel, then
 * the plan that the title's kind of sale asks for. Plans count only through `planLevel`, which
 * reduces the subscriptions to a number. Nothing is stored or changed here.
 */
import type {Asset} from '../catalogue/Asset.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {productById, saleOf, type PlanId} from '../catalogue/products.ts';
import {stationAt, type Theme} from '../catalogue/stations.ts';
import type {Account, Order} from './Account.ts';

export interface Access {
  status: 'available' | 'purchasing' | 'unavailable';
  availableTo?: string;
  downloadable: boolean;
}

/**
 * Subscription statuses that still give access; with another one, such as `suspended`, a plan
 * counts as level 0.
 */
export const paidUp = ['active', 'grace_period', 'delayed', 'activation_soon'];

/**
 * The highest level among the paid-up subscriptions to this plan. The leading 0 covers an account
 * with none, where `Math.max` would return `-Infinity`.
 */
export const planLevel = (account: Account, plan: PlanId) =>
  Math.max(
    0,
    ...account.subscriptions
      .filter(({status}) => paidUp.includes(status))
      .map(({productId}) => productById(productId)?.plan)
      .map(own => (own?.id === plan ? own.level : 0)),
  );

/**
 * Without an end date an order stays open for good; one that ends exactly at `now` is closed.
 */
const opens = ({orderStatus, availableTo}: Order, now: number) =>
  orderStatus === 'DELIVERED' && (availableTo === undefined || Date.parse(availableTo) > now);

/** Bought and rented titles that can be watched now. */
export const ownedOrders = (account: Account, now: number) =>
  account.orders.filter(order => order.assetUid !== undefined && opens(order, now));

/** These channels are free to air, for guests too. */
export const freeThemes: Theme[] = ['general', 'news', 'fast', 'radio'];

const mayWatchStation = (account: Account | undefined, index: number) => {
  const {theme, name} = stationAt(index);
  // Comes before the check for an account, so that guests pass too.
  if (freeThemes.includes(theme)) {
    return true;
  }
  if (!account) {
    return false;
  }
  // Premiere channels need level 3 of the main plan or any cinema plan; the others need any main
  // plan, or for sport channels a sport plan.
  return name.startsWith('Premiere')
    ? planLevel(account, 'main') >= 3 || planLevel(account, 'cinema') > 0
    : planLevel(account, 'main') > 0 || (theme === 'sport' && planLevel(account, 'sport') > 0);
};

const available = (downloadable: boolean, availableTo?: string): Access => ({
  status: 'available',
  downloadable,
  ...(availableTo === undefined ? {} : {availableTo}),
});

export const accessTo = (account: Account | undefined, asset: Asset, now: number): Access => {
  if (account) {
    const orders = ownedOrders(account, now).filter(({assetUid}) => assetUid === asset.uid);
    // A purchase without an end wins over a rental of the same title, so no end date is reported
    // for something owned for good.
    const order = orders.find(({availableTo}) => availableTo === undefined) ?? orders[0];
    if (order) {
      return available(true, order.availableTo);
    }
    // Asked only after the open orders, so a second order in progress does not hide a title that
    // can already be watched.
    if (
      account.orders.some(
        ({assetUid, orderStatus}) => assetUid === asset.uid && orderStatus === 'PROCESSING_PAYMENT',
      )
    ) {
      return {status: 'purchasing', downloadable: false};
    }
  }
  const station = asset.assetType === 'epg-station' ? asset.uid : asset.stationUid;
  if (station !== undefined) {
    // Channel numbers start one higher than station indexes: channel 1 is index 0.
    const index = (assetByUid(station)?.channelNumber ?? 0) - 1;
    return mayWatchStation(account, index) ? available(false) : {status: 'unavailable', downloadable: false};
  }
  const level = account ? planLevel(account, 'main') : 0;
  // Titles for single sale stay closed here, because an open order for them has already returned
  // above.
  const isOpen = {
    free: true,
    plan: level > 0,
    premium: level >= 3 || (account !== undefined && planLevel(account, 'cinema') > 0),
    transaction: false,
  }[saleOf(asset)];
  // Downloads need level 2 of the main plan, so a cinema plan alone opens premium titles for
  // watching only.
  return isOpen
    ? available(level >= 2 && asset.assetType !== 'live-event')
    : {status: 'unavailable', downloadable: false};
};
