import {freeThemes, ownedOrders, paidUp, planLevel} from '../../accounts/entitlement.ts';
import type {Asset} from '../../catalogue/Asset.ts';
import {assetByUid} from '../../catalogue/catalogue.ts';
import {day, programmeByUid, programmesBetween, type Programme} from '../../catalogue/guide.ts';
import {productById, products, productsOf, type Product} from '../../catalogue/products.ts';
import {stationAt} from '../../catalogue/stations.ts';
import type {Viewer} from '../door.ts';
import {present, type Sale} from './Definition.ts';
import {isPayPerView} from './lineup.ts';

/** Every content needs a product, also one that costs nothing. */
const free: Product = {
  id: 10,
  title: 'Free to watch',
  description: 'For all customers.',
  price: {EUR: 0, USD: 0},
};

export const isTransaction = ({rental, purchase}: Product) => rental !== undefined || purchase === true;

export const soldUid = ({asset, programme}: Sale) => (asset ?? programme)?.uid;

export const saleId = (sale: Sale) => present<string | number>(sale.product.id, soldUid(sale)).join('-');

export const plans: Sale[] = products.filter(({plan}) => plan).map(product => ({product}));

const ticketProductId = 21;

export const ticketFor = (programme: Programme): Sale => ({
  product: productById(ticketProductId) ?? free,
  programme,
});

export const salesOfAsset = (asset: Asset): Sale[] => {
  const own = productsOf(asset).map(product => (isTransaction(product) ? {product, asset} : {product}));
  return own.length > 0 ? own : [{product: free}];
};

export const plansOfStation = (station: number): Sale[] => {
  const {theme, name} = stationAt(station);
  const paid = name.startsWith('Premiere') ? [33, 51] : theme === 'sport' ? [31, 41] : [31];
  const ids = freeThemes.includes(theme) ? [30] : paid;
  return isPayPerView(station) ? [] : plans.filter(({product}) => ids.includes(product.id));
};

/** A pay-per-view channel sells the programmes of the coming day one by one. */
export const ticketsOfStation = (station: number, now: number): Sale[] =>
  isPayPerView(station) ? programmesBetween(station, now, now + day, now).map(ticketFor) : [];

const salesOfUid = (uid: string): Sale[] => {
  const asset = assetByUid(uid);
  const programme = asset?.assetType === 'epg-event' ? programmeByUid(uid) : undefined;
  if (programme) {
    return isPayPerView(programme.station) ? [ticketFor(programme)] : [];
  }
  return asset ? salesOfAsset(asset) : [];
};

export const saleById = (id: string) =>
  [...plans, {product: free}, ...salesOfUid(id.slice(id.indexOf('-') + 1))].find(sale => saleId(sale) === id);

export const subscriptionTo = ({product}: Sale, {account}: Viewer) =>
  account.subscriptions.find(({productId, status}) => productId === product.id && paidUp.includes(status));

/** A title's price may have changed since the order, so a rental counts for any rental of it, a purchase for any purchase. */
export const orderOf = (sale: Sale, viewer: Viewer) => {
  const {account, now} = viewer;
  const uid = soldUid(sale);
  if (uid === undefined) {
    const orderId = subscriptionTo(sale, viewer)?.orderId;
    return account.orders.find(({id}) => id === orderId);
  }
  return ownedOrders(account, now).find(
    ({assetUid, productId}) => assetUid === uid && productId === sale.product.id,
  );
};

export const isEntitled = (sale: Sale, viewer: Viewer) => {
  const {plan} = sale.product;
  if (plan) {
    return planLevel(viewer.account, plan.id) >= plan.level;
  }
  return !isTransaction(sale.product) || orderOf(sale, viewer) !== undefined;
};

/** The customer's plan of that kind: the one paid for, else the free one. */
const ownPlan = ({product}: Sale, viewer: Viewer) => {
  const alike = plans.filter(({product: {plan}}) => plan?.id === product.plan?.id);
  return (
    alike.find(sale => subscriptionTo(sale, viewer)) ?? alike.find(({product: {plan}}) => plan?.level === 0)
  );
};

/** A plan opens what lower ones do, yet those are not the customer's. */
export const isOwned = (sale: Sale, viewer: Viewer) =>
  sale.product.plan ? ownPlan(sale, viewer)?.product === sale.product : isEntitled(sale, viewer);

/** What the customer's plan opens comes with that one, not with a lower one. */
export const withOwnPlan = (sales: Sale[], viewer: Viewer) =>
  sales.map(sale => (sale.product.plan && isEntitled(sale, viewer) && ownPlan(sale, viewer)) || sale);

export const entitledSales = (viewer: Viewer) =>
  [
    ...plans,
    {product: free},
    ...ownedOrders(viewer.account, viewer.now).flatMap(({assetUid = ''}) => salesOfUid(assetUid)),
  ].filter(sale => isOwned(sale, viewer));

export const entitlementState = (isOpen: boolean) => (isOpen ? 'Entitled' : 'NotEntitled');
