/*
 * Composes the adapter from areas that all work over one connection, and refuses operations that
 * belong to a shop. The same set of refusals also serves as the subscriptions area.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {BOAdapter, PageIterator} from '../BOAdapter';
import {composeAdapter} from '../composeAdapter';
import {refuse, shopRefusals} from '../refusals';
import {Browsing} from './areas/Browsing';
import {Pages} from './areas/Pages';
import {Playback} from './areas/Playback';
import {Profiles} from './areas/Profiles';
import {ViewerLists} from './areas/ViewerLists';
import {catalogOperations} from './catalogOperations';
import {Connection} from './Connection';
import {getAdultHeaders} from './requests/adultHeaders';

/**
 * Entries further down replace those of the same name from shopRefusals.
 */
const withoutShop = {
  ...shopRefusals,
  ...refuse(ErrorType.NotSupported, [
    'purchase',
    'getProducts',
    'getProductById',
    'getOrderList',
    'getPaymentMethods',
    'unsubscribe',
  ]),
  // oxlint-disable-next-line require-yield -- the first page already fails
  async *getOwned(..._request: Parameters<BOAdapter['getOwned']>): PageIterator {
    // In a generator this is thrown at the first next(), not when getOwned is called.
    throw new Error(ErrorType.NotSupported);
  },
};

/** The version-8 back office without its shop. */
export class CRV8CatalogAdapter
  extends composeAdapter(events => {
    const connection = new Connection(events);
    const profiles = new Profiles(connection);
    const lists = new ViewerLists(connection);
    const playback = new Playback(connection);
    // Built last because it works with the same lists and playback objects that the operations
    // receive.
    const browsing = new Browsing(connection, lists, playback);
    // The refusals are spread last, so they win over a catalog operation of the same name.
    return {
      ...catalogOperations(connection, {profiles, lists, playback, browsing, subscriptions: withoutShop}),
      ...withoutShop,
    };
  })
  implements BOAdapter
{
  static getAdultHeaders = getAdultHeaders;
  static filterdefaultMainMenuFromVodRoot = Pages.filterdefaultMainMenuFromVodRoot;
}
