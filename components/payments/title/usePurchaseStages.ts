import {useState} from 'react';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isTitle} from '@/foundation/domain';
import {useLazyValue, useSafeAwait} from '@/foundation/hooks';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isBeingPaid, isOutcomeUnknown, NeverSentError} from '@/mw/payment/paymentOutcome';
import {getPurchasedMedia} from '@/mw/payment/title/finalizePayment';
import {openPayments, type OpenPayment} from '@/mw/payment/title/openPayments';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {useSingleFlight} from '../shared/hooks/useSingleFlight';
import {useStartOnce} from '../shared/hooks/useStartOnce';
import {choosePurchaseFlow} from './choosePurchaseFlow';
import {isAcquired} from './isAcquired';
import type {PaymentFlowProps} from './PaymentFlowProps';
import {reportPurchaseFailed, reportPurchaseFinished, type PurchaseReport} from './purchaseReports';

interface Choice {
  productId: string | undefined;
  offerId: string | undefined;
}

type Stage =
  | {name: 'busy' | 'notAllowed' | 'message' | 'wizard' | 'summary' | 'ended'}
  | {name: 'resuming'; payment: OpenPayment}
  | {name: 'pin'; choice: Choice}
  | {name: 'error'; error: unknown};

/** Where the purchase of a title stands, and what takes it on. */
export function usePurchaseStages({products, media}: Pick<PaymentFlowProps, 'products' | 'media'>) {
  const safeAwait = useSafeAwait();
  const flow = useLazyValue(() => choosePurchaseFlow({products, media}));
  const [stage, setStage] = useState<Stage>({name: flow ? 'busy' : 'notAllowed'});
  const [updatedMedia, setUpdatedMedia] = useState<PurchasableMedia>();

  const readAnew = (): Promise<PurchasableMedia> =>
    isTitle(media) ? mw.catalog.getTitleById(media.id) : mw.catalog.getEventById(media.id);
  const isThere = (now: PurchasableMedia) =>
    isTitle(now) ? isAcquired(now, isTitle(media) ? media : now, products) : now.isEntitled;

  async function checkPurchasable() {
    const now = await safeAwait(readAnew()).catch((failure: unknown) => {
      const {type, message} = unknownToMWError(failure);
      throw new Error(type, `Error updating entitlement state of ${media.id}: ${message}`);
    });
    const isProcessed = isTitle(now) && now.entitlementState === EntitlementState.EntitlementInProgress;
    if (!isProcessed && !isThere(now)) {
      // A programme may have ended while the PIN was entered.
      if (!isTitle(now) && !now.isInBuyWindow)
        throw new Error(ErrorType.NotSupported, `Event ${now.id} is no longer sold`);
      return;
    }
    setUpdatedMedia(now);
    throw isProcessed ? new NeverSentError() : new Error(ErrorType.PurchaseAlreadyAcquired);
  }

  async function afterCheck(getNextStage: () => Stage | Promise<Stage>) {
    setStage({name: 'busy'});
    try {
      await checkPurchasable();
      setStage(await getNextStage());
    } catch (error) {
      Log.error('PaymentFlow', 'Error purchasing content', describeError(error));
      setStage({name: 'error', error});
    }
  }

  function getReport({productId, offerId}: Choice): PurchaseReport {
    const product = products.find(({id}) => id === productId);
    return {media, product, price: product?.offers.find(({id}) => id === offerId)?.price};
  }

  /** What is on the bill although its purchase has failed. Rejects with the failure when it is not. */
  async function findBilledMedia(error: unknown): Promise<PurchasableMedia | undefined> {
    // Only the list of channels could not be read anew.
    if (error instanceof Error && error.type === ErrorType.RefreshChannelListFailed) return undefined;
    const now = isOutcomeUnknown(error) ? await readAnew().catch(() => undefined) : undefined;
    if (now && isThere(now)) return now;
    throw error;
  }

  async function buyOnBill(choice: Choice): Promise<Stage> {
    const purchase = mw.catalog
      .purchase(PurchaseMethod.Billing, {load: true, media, ...choice})
      .then(getPurchasedMedia, findBilledMedia);
    const bought = await safeAwait(purchase).catch(async (error: unknown) => {
      reportPurchaseFailed(getReport(choice), error);
      // Read now, the title says that it is in progress.
      if (isBeingPaid(error) && isTitle(media))
        setUpdatedMedia(await safeAwait(mw.catalog.getTitleById(media.id).catch(() => undefined)));
      throw error;
    });
    reportPurchaseFinished(getReport(choice));
    setUpdatedMedia(bought);
    return {name: 'summary'};
  }

  const start = () => afterCheck(() => ({name: flow === 'message' ? 'message' : 'wizard'}));
  /** What is refused may be there already, bought in another tab. */
  const refuse = (error: unknown) => afterCheck(() => ({name: 'error', error}));
  const [buy] = useSingleFlight((choice: Choice) => afterCheck(() => buyOnBill(choice)));

  useStartOnce(
    flow,
    async () => {
      const payment = await safeAwait(openPayments.get(media.id));
      if (payment) setStage({name: 'resuming', payment});
      else await start();
    },
    flow !== undefined,
  );

  return {flow, stage, setStage, updatedMedia, start, refuse, buy, getReport};
}
