/*
 * Lists products and orders, buys offers and cancels subscriptions, with the operator's bill as
 * the one payment method offered and accepted. A purchase checks its parameters, then charges,
 * then loads the bought title or event if asked. A bad request therefore fails before it costs
 * anything, and a failed load does not hide that the charge went through. Charges and
 * cancellations use queryOnce with a validator, while reads use query and the product mappers.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle, OrderListItemType, type ProductType} from '@/foundation/domain';
import {toNumber, toObject} from '@/foundation/utils/json';
import type {BOAdapter, PurchaseParameters, PurchaseResult} from '@/mw/bo-proxy/bo/BOAdapter';
import {createPaymentMethod, PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isAnswerLost} from '../../isAnswerLost';
import type {Connection, RequestBuilder} from '../Connection';
import {validatePurchase, validateUnsubscribe} from '../ErrorHandlers';
import {entriesOf} from '../language/answerHelpers';
import {EntitledProductMapper} from '../mappers/EntitledProductMapper';
import {ProductMapper} from '../mappers/ProductMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';

type PurchaseOperations = Pick<
  BOAdapter,
  | 'getProducts'
  | 'getProductById'
  | 'getEntitledProducts'
  | 'getOrderList'
  | 'getPaymentMethods'
  | 'purchase'
  | 'unsubscribe'
>;

/**
 * Any falsy value counts as missing, so an empty id is refused just like an absent one.
 */
function required<Value>(name: string, value: Value | undefined): Value {
  if (!value) throw new Error(ErrorType.InvalidParameter, `Missing ${name} in parameters`);
  return value;
}

/** It is on the bill: that it cannot be read now must not look like a failed purchase. */
function leaveOut(error: unknown): undefined {
  Log.error(TAG, 'purchase: error loading what was bought', error);
}

function requireBilling(method: PurchaseMethod): void {
  if (method !== PurchaseMethod.Billing)
    throw new Error(ErrorType.InvalidParameter, `Purchase method ${method} is not supported`);
}

/** Everything is paid with the operator's own bill. */
export function purchaseOperations(
  connection: Connection,
  media: Pick<BOAdapter, 'getTitleById' | 'getEventById'>,
): PurchaseOperations {
  const readProducts = async (build: RequestBuilder) =>
    ProductMapper.fromJSONArray(entriesOf(await connection.query(build), 'Products', 'Product'));

  /** Chosen before anything is charged, since it may refuse. */
  function loaderOf(parameters: PurchaseParameters): () => Promise<PurchaseResult['result']> {
    // Media is required only here, because a purchase that loads nothing can do without it.
    const bought = required('media', parameters.media);
    const type = bought.getType();
    if (isTitle(bought)) return () => media.getTitleById(bought.id);
    if (isEvent(bought)) return () => media.getEventById(bought.id);
    throw new Error(ErrorType.NotSupported, `Tried to load unsupported type of media: ${type}`);
  }

  const readProduct = async (id: string, type?: ProductType) =>
    ProductMapper.fromJSON((await connection.query(() => VorlisQueries.getProductById(id, type)))['Product']);

  /** Whether the product's channels have changed. */
  async function charge(productId: string, offerId: string): Promise<boolean> {
    // A validator that rejects ends the purchase here, before anything is loaded.
    const answer = await connection.queryOnce(
      () => VorlisQueries.purchase(productId, offerId),
      validatePurchase,
    );
    Log.debug(TAG, 'purchase', answer);
    return ProductMapper.isRelatedToChannels(answer);
  }

  return {
    getProducts: query => readProducts(() => VorlisQueries.getProducts(query)),

    getProductById: readProduct,

    getEntitledProducts: async () =>
      EntitledProductMapper.fromProducts(await readProducts(VorlisQueries.getEntitledProducts)),

    async getOrderList(query) {
      const answer = await connection.query(() => VorlisQueries.getOrderList(query));
      // The total is the server's own count and not the length of content, so it can be larger
      // when the query asks for one page.
      return {
        content: ProductMapper.orderListItemFromJsonArray(entriesOf(answer, 'Products', 'Product')),
        totalElements: toNumber(toObject(answer['Products'])['resultCount']),
        type: OrderListItemType.CRV7PurchasedProductsBased,
      };
    },

    getPaymentMethods: async () => [createPaymentMethod(PaymentMethodId.Billing)],

    async purchase(method, parameters) {
      requireBilling(method);
      const productId = required('productId', parameters.productId);
      const offerId = required('offerId', parameters.offerId);
      // Without load this stays falsy, and the spread below then adds no result key at all.
      const load = parameters.load && loaderOf(parameters);
      // Properties are evaluated in the order written, so the charge has finished before load
      // starts. Moving result above needToRefreshChannels would load the media before it is paid
      // for. When loading fails, result is present but undefined.
      return {
        productId,
        needToRefreshChannels: await charge(productId, offerId),
        ...(load && {result: await load().catch(leaveOut)}),
      };
    },

    async unsubscribe(method, parameters) {
      requireBilling(method);
      const productId = required('productId', parameters.productId);
      const send = () =>
        connection.queryOnce(() => VorlisQueries.unsubscribe(productId), validateUnsubscribe);
      // Sends a second time only if the first answer was lost. The first request may have arrived,
      // so UnsubscribeAlreadyRequested on the second try means that the cancellation stands, and
      // it counts as success. On the first try the same error is passed on, since then it was not
      // this call that cancelled. A second lost answer is thrown too; there is no third try.
      return send().catch((lost: unknown) => {
        if (!isAnswerLost(lost)) throw lost;
        return send().catch((error: unknown) => {
          if (error instanceof Error && error.type === ErrorType.UnsubscribeAlreadyRequested) return {};
          throw error;
        });
      });
    },
  };
}
