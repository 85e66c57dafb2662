/*
 * Builds the requests for products: entitled ones, a single product, filtered lists, the order
 * history, and the purchase and unsubscribe actions. Filters and detail levels are chosen by
 * product type, with subscriptions asking for channels and other single products for titles and
 * events. Both reads of purchased products go through readPurchasedProducts, so they share its
 * relation and identity.
 */
import {ProductFilter, ProductType} from '@/foundation/domain';
import type {OrderListQuery, ProductsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import {and, sortKey} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {PagingResultCountMode, queryUtils} from '../language/queryUtils';
import {resources} from '../language/resources';
import {ProductAction, Props, Relations, Resources} from '../language/vocabulary';
import {customerIdentity, deviceIdentity, profileIdentity} from './identities';
import {getAdultFilters} from './sharedQueries';

/**
 * The Record type makes the compiler ask for an entry whenever ProductFilter gains a member, so a
 * filter cannot be forgotten silently.
 */
const productClauses: Record<ProductFilter, string> = {
  [ProductFilter.entitled]: Filters.isEntitled,
  [ProductFilter.notEntitled]: Filters.isNotEntitled,
  [ProductFilter.available]: Filters.isAvailable,
  [ProductFilter.hasOfferPrice]: Filters.hasOfferPrice,
  [ProductFilter.hasPurchasedPrice]: Filters.hasPurchasedPrice,
  // The product type selects these.
  [ProductFilter.subscription]: '',
};

/**
 * Joins the type clause with one clause per filter. Type Transaction with [entitled] gives
 * isTransaction and isEntitled; without a type both type tests are false and only the filters
 * remain.
 */
export const productFilter = (filters: readonly ProductFilter[] = [], type?: ProductType): string =>
  and(
    type === ProductType.Subscription && Filters.isSubscription,
    type === ProductType.Transaction && Filters.isTransaction,
    ...filters.map(filter => productClauses[filter]),
  );

const subscriptionDetails = (): QueryDescription => ({
  props: queryProps.props.Product.subscriptionDetails,
  Channels: {props: 'Pictures'},
});

function productDetails(): QueryDescription {
  const {Event, Product, Title} = queryProps.props;
  return {
    props: Product.details,
    ContentsTitles: {props: Title.title},
    Events: {
      props: Event.event,
      filter: and(Filters.hasTitles, resources.hasProperties(Resources.Event, Props.IsPpv) && Filters.isPPV),
      Titles: {props: Title.titleEvent},
    },
  };
}

const readPurchasedProducts = (query: QueryDescription) =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.PurchasedProducts,
    identity: {...customerIdentity(), ...deviceIdentity()},
    query,
  });

export const getEntitledProducts = () => readPurchasedProducts({props: queryProps.props.Product.personal});

/**
 * Only an explicit Subscription gets the channel details; a missing type is handled like the other
 * types and reads titles and events.
 */
export const getProductById = (resourceId: string, type?: ProductType) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Product,
    resourceId,
    identity: customerIdentity(),
    query: type === ProductType.Subscription ? subscriptionDetails() : productDetails(),
  });

/**
 * The filter is set after the spread, so it holds for both detail levels. The identity joins
 * customer, profile and device entries, and on an equal key the later one wins.
 */
export const getProducts = ({productType, filters}: ProductsQuery) =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Products,
    identity: {...customerIdentity(), ...profileIdentity(), ...deviceIdentity()},
    query: {
      ...(productType === ProductType.Subscription
        ? subscriptionDetails()
        : {props: queryProps.props.Product.personal}),
      filter: productFilter(filters, productType),
    },
  });

/**
 * Pages count from 1: page 3 with size 20 starts at offset 40, and page 0 would give -20, which is
 * raised to 0. Paging is left out when no page is given or the size is not above 0, as with the
 * default. The total count is requested along with a page, so that a caller can learn how many
 * orders there are beyond it.
 */
export const getOrderList = ({page, size = 0, sort}: OrderListQuery = {}): RequestRecord =>
  readPurchasedProducts({
    props: queryProps.props.Product.list,
    filter: and(Filters.hasPurchasedPrice, ...getAdultFilters()),
    sort: sortKey(Props.EntitlementStart, !sort),
    ...(page !== undefined &&
      size > 0 && {
        paging: queryUtils.createPagingParameter({
          offset: Math.max(0, (page - 1) * size),
          pageSize: size,
          resultCountMode: PagingResultCountMode.TotalCount,
        }),
      }),
  });

/**
 * Unlike unsubscribe, a purchase also names the profile. The options ask for product properties in
 * the answer to the action itself.
 */
export const purchase = (resourceId: string, offerId: string) =>
  queryUtils.createActionQuery({
    actionName: ProductAction.Purchase,
    resourceType: Resources.Product,
    resourceId,
    identity: {...customerIdentity(), ...profileIdentity()},
    args: {OfferId: offerId},
    options: {props: queryProps.props.Product.options},
  });

export const unsubscribe = (resourceId: string) =>
  queryUtils.createActionQuery({
    actionName: ProductAction.Unsubscribe,
    resourceType: Resources.Product,
    resourceId,
    identity: customerIdentity(),
  });
