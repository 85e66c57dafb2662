import {useState} from 'react';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isTitle, ProductType} from '@/foundation/domain';
import {useLazyValue, useSafeAwait} from '@/foundation/hooks';
import {getBuyProducts, getRentProducts} from '@/foundation/media/purchase';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isBeingPaid, isOutcomeUnknown, NeverSentError} from '@/mw/payment/paymentOutcome';
import {isSoldOtherwise} from '@/mw/payment/soldOtherwise';
import {getPurchasedMedia} from '@/mw/payment/title/finalizePayment';
import {openPayments, type OpenPayment} from '@/mw/payment/title/openPayments';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import type {TitleProduct} from '@/mw/payment/title/TitleProduct';
import {findAsConfirmed} from '../shared/findAsConfirmed';
import {useSingleFlight} from '../shared/hooks/useSingleFlight';
import {useStartOnce} from '../shared/hooks/useStartOnce';
import {getBestOffer} from '../shared/texts/bestOffers';
import {choosePurchaseFlow} from './choosePurchaseFlow';
import {isAcquired} from './isAcquired';
import type {PaymentFlowProps} from './PaymentFlowProps';
import {reportPurchaseFailed, reportPurchaseFinished, type PurchaseReport} from './purchaseReports';

type Stage =
  | {name: 'busy' | 'notAllowed' | 'message' | 'wizard' | 'changed' | 'summary' | 'ended'}
  | {name: 'resuming'; payment: OpenPayment}
  | {name: 'pin'; confirmed: TitleProduct}
  | {name: 'error'; error: unknown};

/** Where the purchase of a title stands, and what takes it on. */
export function usePurchaseStages({products, media}: Pick<PaymentFlowProps, 'products' | 'media'>) {
  const safeAwait = useSafeAwait();
  const flow = useLazyValue(() => choosePurchaseFlow({products, media}));
  const [stage, setStage] = useState<Stage>({name: flow ? 'busy' : 'notAllowed'});
  const [updatedMedia, setUpdatedMedia] = useState<PurchasableMedia>();
  /** At the prices of now: the page may have been read long ago. */
  const [offered, setOffered] = useState<readonly TitleProduct[]>(products);

  const readAnew = (): Promise<PurchasableMedia> =>
    isTitle(media) ? mw.catalog.getTitleById(media.id) : mw.catalog.getEventById(media.id);
  const isThere = (now: PurchasableMedia) =>
    isTitle(now) ? isAcquired(now, isTitle(media) ? media : now, products) : now.isEntitled;
  const getSold = products.some(({type}) => type === ProductType.TransactionRent)
    ? getRentProducts
    : getBuyProducts;

  async function readOffered(): Promise<readonly TitleProduct[]> {
    const now = await safeAwait(readAnew()).catch((failure: unknown) => {
      const {type, message} = unknownToMWError(failure);
      throw new Error(type, `Error updating entitlement state of ${media.id}: ${message}`);
    });
    const isProcessed = isTitle(now) && now.entitlementState === EntitlementState.EntitlementInProgress;
    if (!isProcessed && !isThere(now)) {
      // A programme may have ended while the PIN was entered.
      const sold = isTitle(now) || now.isInBuyWindow ? getSold(now) : [];
      if (sold.length > 0) return sold;
      // What it costs to keep a rented title may be left out of the answer.
      if (isTitle(now) && now.isEntitled) return products;
      throw new Error(ErrorType.NotSupported, `${now.id} is no longer sold`);
    }
    setUpdatedMedia(now);
    throw isProcessed ? new NeverSentError() : new Error(ErrorType.PurchaseAlreadyAcquired);
  }

  async function afterCheck(getNextStage: (sold: readonly TitleProduct[]) => Stage | Promise<Stage>) {
    setStage({name: 'busy'});
    try {
      const sold = await readOffered();
      setOffered(sold);
      setStage(await getNextStage(sold));
    } catch (error) {
      Log.error('PaymentFlow', 'Error purchasing content', describeError(error));
      setStage(isSoldOtherwise(error) ? {name: 'changed'} : {name: 'error', error});
    }
  }

  const getReport = (product: TitleProduct): PurchaseReport => ({
    media,
    product,
    price: getBestOffer(product.offers)?.price,
  });

  /** What is on the bill although its purchase has failed. Rejects with the failure when it is not. */
  async function findBilledMedia(error: unknown): Promise<PurchasableMedia | undefined> {
    // Only the list of channels could not be read anew.
    if (error instanceof Error && error.type === ErrorType.RefreshChannelListFailed) return undefined;
    const now = isOutcomeUnknown(error) ? await readAnew().catch(() => undefined) : undefined;
    if (now && isThere(now)) return now;
    throw error;
  }

  async function buyOnBill(product: TitleProduct): Promise<Stage> {
    const offer = getBestOffer(product.offers);
    const purchase = mw.catalog
      .purchase(PurchaseMethod.Billing, {
        load: true,
        media,
        productId: product.id,
        offerId: offer?.id,
      })
      .then(getPurchasedMedia, findBilledMedia);
    const bought = await safeAwait(purchase).catch(async (error: unknown) => {
      reportPurchaseFailed(getReport(product), error);
      // Read now, the title says that it is in progress.
      if (isBeingPaid(error) && isTitle(media))
        setUpdatedMedia(await safeAwait(mw.catalog.getTitleById(media.id).catch(() => undefined)));
      throw error;
    });
    reportPurchaseFinished(getReport(product));
    setUpdatedMedia(bought);
    return {name: 'summary'};
  }

  const start = () => afterCheck(() => ({name: flow === 'message' ? 'message' : 'wizard'}));
  /** What is refused may be there already, bought in another tab, or be sold otherwise by now. */
  const refuse = (error: unknown, confirmed: TitleProduct) =>
    afterCheck(sold => (findAsConfirmed(sold, confirmed) ? {name: 'error', error} : {name: 'changed'}));
  const [buy] = useSingleFlight((confirmed: TitleProduct) =>
    afterCheck(sold => {
      const product = findAsConfirmed(sold, confirmed);
      return product ? buyOnBill(product) : {name: 'changed'};
    }),
  );

  useStartOnce(
    flow,
    async () => {
      const payment = await safeAwait(openPayments.get(media.id));
      if (payment) setStage({name: 'resuming', payment});
      else await start();
    },
    flow !== undefined,
  );

  return {flow, stage, setStage, updatedMedia, offered, start, refuse, buy, getReport};
}
