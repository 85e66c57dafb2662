import {operationsOf} from '../composeAdapter';
import {Orders} from './areas/Orders';
import {PaymentMethods} from './areas/PaymentMethods';
import {Playback} from './areas/Playback';
import type {Profiles} from './areas/Profiles';
import {Purchases} from './areas/Purchases';
import {ShopBrowsing} from './areas/ShopBrowsing';
import {Subscriptions} from './areas/Subscriptions';
import type {ViewerLists} from './areas/ViewerLists';
import {catalogOperations} from './catalogOperations';
import type {Connection} from './Connection';

/** The catalogue together with its shop. */
export const shopOperations = (connection: Connection, profiles: Profiles, lists: ViewerLists) => {
  const playback = new Playback(connection);
  const orders = new Orders(connection);
  const browsing = new ShopBrowsing(connection, lists, playback, orders);
  const paymentMethods = new PaymentMethods(connection);
  const subscriptions = new Subscriptions(connection, paymentMethods);
  return {
    ...catalogOperations(connection, {profiles, lists, playback, browsing, subscriptions}),
    ...operationsOf(paymentMethods),
    ...operationsOf(orders),
    ...operationsOf(subscriptions),
    ...operationsOf(new Purchases(connection, orders, browsing)),
  };
};
