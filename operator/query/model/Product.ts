/*
 * Sells plans, titles and tickets for programmes, and tells what the viewer already holds. Price,
 * name and availability come from the sale, while entitlement, dates and the price paid come from
 * the viewer's orders and subscriptions. Purchase appends an order to the account and, for a plan,
 * begins a subscription; Unsubscribe only marks that subscription, so later reads of the same
 * account show both changes.
 */
import type {Order} from '../../accounts/Account.ts';
import {afterPeriod, beginSubscription} from '../../accounts/billing.ts';
import {guideReach} from '../../catalogue/guide.ts';
import {isoTime} from '../../catalogue/tools.ts';
import {localized} from '../../cms/localized.ts';
import type {Viewer} from '../door.ts';
import {textOf} from '../parse.ts';
import {badQuery, refusal} from '../refusals.ts';
import {aliases, farAhead, longAgo, present, to, type Definition, type Sale} from './Definition.ts';
import {stationsOf} from './lineup.ts';
import {
  entitlementState,
  isOwned,
  isTransaction,
  orderOf,
  plansOfStation,
  saleById,
  saleId,
  soldUid,
  subscriptionTo,
} from './sales.ts';
import {onDemand, workOf} from './works.ts';

const billing = 'billing';

const priceOf = ({product}: Sale, {run}: Viewer) => product.price[run.currency];

const offerId = (sale: Sale) => `offer-${saleId(sale)}`;

/**
 * A programme's work comes first, then the asset, then the product itself, so a ticket bears the
 * title of what is shown and a plan its own name.
 */
const nameOf = ({product, asset, programme}: Sale) =>
  (programme ? workOf(programme) : (asset ?? product)).title;

/** A plan opens the channels of all lower levels too. */
const stationsOpenedBy = ({product: {plan}, programme}: Sale, viewer: Viewer) =>
  stationsOf(viewer).filter(
    station =>
      station === programme?.station ||
      plansOfStation(station).some(
        ({product}) => plan && product.plan?.id === plan.id && product.plan.level <= plan.level,
      ),
  );

/**
 * Both refusals come before an id is drawn or the account is touched, so a failed purchase leaves
 * no trace in it.
 */
const purchase = (sale: Sale, viewer: Viewer) => {
  const {run, account, now} = viewer;
  const {product, programme} = sale;
  if (isOwned(sale, viewer)) {
    throw refusal('EEntitlement.InvalidEntitlementState', 'The customer is entitled to this product already');
  }
  const amount = priceOf(sale, viewer);
  // Every order billed so far counts, however old; orders paid in another way do not.
  const spent = account.orders
    .filter(({paymentMethodId}) => paymentMethodId === billing)
    .reduce((sum, order) => sum + order.amount, 0);
  // Reaching the limit exactly is allowed: with a limit of 50 and 45 spent, a price of 5 passes
  // and one of 6 is refused.
  if (spent + amount > run.settings.spendingLimit) {
    throw refusal('ECustomer.ExpenditureExceeded', 'The spending limit would be exceeded');
  }
  const assetUid = soldUid(sale);
  // A rental period runs from the end of the programme if there is one, otherwise from now.
  // Without a rental the order has no availableTo at all, and without a sold uid it has neither
  // assetUid nor availableFrom.
  const order: Order = {
    id: run.nextId(),
    productId: product.id,
    productName: nameOf(sale),
    paymentMethodId: billing,
    currency: run.currency,
    amount,
    creationDate: isoTime(now),
    orderStatus: 'DELIVERED',
    ...(assetUid === undefined ? {} : {assetUid, availableFrom: isoTime(now)}),
    ...(product.rental === undefined
      ? {}
      : {availableTo: afterPeriod(programme?.end ?? now, product.rental)}),
  };
  account.orders.push(order);
  // The account's list holds this same object, so the subscription id written to it after the push
  // appears there too.
  if (product.plan) {
    order.userSubscriptionId = beginSubscription(run, account, order, product).id;
  }
};

export const Product: Definition<Sale> = {
  id: saleId,
  byId: saleById,
  props: {
    // The plan is tested first, so a product with a plan is a subscription whatever isTransaction
    // would say.
    Type: ({product}) => (product.plan ? 'Subscription' : isTransaction(product) ? 'Transaction' : 'Free'),
    Aliases: sale => aliases(`product-${saleId(sale)}`),
    Name: (sale, {run}) => localized(run.language, nameOf(sale)),
    ShortSynopsis: ({product, programme}, {run}) =>
      localized(run.language, programme ? workOf(programme).description : product.description),
    IsAdult: () => false,
    IsAvailable: ({programme}, {now}) => !programme || programme.end > now,
    ListPrice: priceOf,
    // A price of zero gives no offer at all, so the client finds no offer id to send to Purchase.
    OfferPrice: (sale, viewer) =>
      priceOf(sale, viewer) > 0 ? {Offer: [{id: offerId(sale), Value: priceOf(sale, viewer)}]} : undefined,
    Currency: (_, {run}) => run.currency,
    // A ticket is bought, not rented: clients offer no rentals of programmes.
    RentalPeriod: ({product, programme}) => (programme ? undefined : product.rental),
    // Defined for transactions only: true for an outright purchase and for any ticket, whose own
    // rental period is withheld above.
    IsRentalPeriodIndefinite: ({product, programme}) =>
      isTransaction(product) ? product.purchase === true || programme !== undefined : undefined,
    IsPpv: ({programme}) => programme !== undefined,
    // A ticket can be had from guideReach before the programme starts until it ends; anything else
    // gets the fixed far ends.
    AvailabilityStart: ({programme}) => (programme ? isoTime(programme.start - guideReach) : longAgo),
    AvailabilityEnd: ({programme}) => (programme ? isoTime(programme.end) : farAhead),
    RelationAvailabilityStart: () => longAgo,
    RelationAvailabilityEnd: () => farAhead,
    EntitlementState: (sale, viewer) => entitlementState(isOwned(sale, viewer)),
    // This and the next two read the same order, and are undefined while there is none.
    EntitlementStart: (sale, viewer) => orderOf(sale, viewer)?.creationDate,
    EntitlementEnd: (sale, viewer) => orderOf(sale, viewer)?.availableTo,
    PurchasedPrice: (sale, viewer) => orderOf(sale, viewer)?.amount,
    ChannelCount: (sale, viewer) => stationsOpenedBy(sale, viewer).length,
    IsUnsubscriptionPending: (sale, viewer) => subscriptionTo(sale, viewer)?.revoked === true,
    OnlineUnsubscriptionAllowed: (sale, viewer) => subscriptionTo(sale, viewer) !== undefined,
  },
  relations: {
    Channels: to('Channel', stationsOpenedBy),
    ContentsTitles: to('Title', ({asset}) => present(asset).map(onDemand)),
    Events: to('Event', ({programme}) => present(programme)),
  },
  actions: {
    // The client must send back the id that OfferPrice gave it. Nothing is returned, so the answer
    // is the product itself, whose entitlement is then read anew.
    Purchase: (sale, args, viewer) => {
      if (textOf(args.get('OfferId')) !== offerId(sale)) {
        throw badQuery('The product has no such offer');
      }
      purchase(sale, viewer);
    },
    // The subscription stays in the account and is only marked, which is what
    // IsUnsubscriptionPending reads. A second attempt finds the mark and is refused with a reason
    // of its own.
    Unsubscribe: (sale, _, viewer) => {
      const subscription = subscriptionTo(sale, viewer);
      if (!subscription || subscription.revoked) {
        const reason = subscription
          ? 'There is already pending unsubscription'
          : 'There is no such subscription';
        throw refusal('EEntitlement.UnsubscriptionNotAllowed', reason);
      }
      subscription.revoked = true;
    },
  },
};
