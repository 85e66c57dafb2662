import {delay} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {toNumber, toObject, toOptionalText, type JsonObject} from '@/foundation/utils/json';
import {keyValueStore} from '@/platform/keyValueStore';
import {isOutcomeUnknown, judge, mayHaveBeenPaid} from './paymentOutcome';
import {hasOpenPurchases, openPurchasePrefix as prefix} from './hasOpenPurchases';
import {conclude, isTitleThere, readStanding} from './purchaseStandings';
import {sendPayment} from './sendPayment';

const TAG = 'openPurchases';
const firstPause = 2 * DateUtils.msInSec;
const longestPause = 30 * DateUtils.msInSec;
const observingInterval = DateUtils.msInSec;

/** No request is under way for longer: what the back office still holds as unpaid then was never paid. */
export const patience = 2 * DateUtils.msInMin;

/** Unless the bank waits for its customer to confirm it. */
const longestConfirmation = 15 * DateUtils.msInMin;

/** What the back office never answers for holds up no sale for ever. */
const longestSilence = 60 * DateUtils.msInMin;

const kinds = ['title', 'plan', 'gift', 'change', 'discount', 'card', 'bill', 'product'] as const;

/** What somebody pays for. Never with a code, a card or a token: it is stored as it is. */
export interface Purchase {
  kind: (typeof kinds)[number];
  /**
   * Of what must not be sold again: the title, the plan (also of a gift), the bill, the product that goes on the
   * operator's bill, or the customer's subscription that is changed, discounted, or paid with a new card.
   */
  id: string;
  orderId?: string | undefined;
  /** Of a title's payment, as soon as the bank has it and may ask its customer to confirm it. */
  paymentId?: string | undefined;
  /** The customer has done his part. */
  isConfirmed?: boolean | undefined;
  /** The plan, or the stored payment method, that a subscription is changed to. */
  target?: string | undefined;
  /** An earlier try was: that the back office still says so tells nothing of this one. */
  wasRefused?: boolean | undefined;
}

export interface OpenPurchase extends Purchase {
  startedAt: number;
  /** What the screens of a title need to go on. */
  details: JsonObject;
}

const keyOf = ({kind, id}: Pick<Purchase, 'kind' | 'id'>) => `${prefix}${kind}-${id}`;

function parse(text: string | null): OpenPurchase | undefined {
  const stored = toObject(JSON.parse(text ?? '{}'));
  const kind = kinds.find(each => each === stored['kind']);
  const id = toOptionalText(stored['id']);
  return kind && id
    ? {
        kind,
        id,
        orderId: toOptionalText(stored['orderId']),
        paymentId: toOptionalText(stored['paymentId']),
        isConfirmed: stored['isConfirmed'] === true,
        target: toOptionalText(stored['target']),
        wasRefused: stored['wasRefused'] === true,
        startedAt: toNumber(stored['startedAt']),
        details: toObject(stored['details']),
      }
    : undefined;
}

const logFailure = (error: unknown): undefined => {
  Log.error(TAG, 'Storage failed', error);
};

/** The bank still waits for its customer to confirm it. */
const isUnconfirmed = ({paymentId, isConfirmed}: Purchase) => paymentId !== undefined && !isConfirmed;

const isOvertaken = ({id, details}: OpenPurchase) =>
  isTitleThere(id, toNumber(toObject(details['product'])['duration']) > 0).catch(() => false);

let isWatching = false;

/**
 * Everything that is being paid for and of which the back office has not said how it ended. An entry is made before the
 * request leaves. It is shared by all tabs and outlives the page, until the sign-out; while it is there, the same thing
 * is not for sale.
 *
 * A purchase ends in one of three ways: paid, refused, or not known yet. Only the last leaves its entry, and the back
 * office is asked now and then until it knows.
 */
export const openPurchases = {
  find: (purchase: Pick<Purchase, 'kind' | 'id'>): Promise<OpenPurchase | undefined> =>
    keyValueStore.getItem(keyOf(purchase)).then(parse).catch(logFailure),

  async list(): Promise<OpenPurchase[]> {
    const keys = (await keyValueStore.getAllKeys().catch(logFailure)) ?? [];
    const read = keys
      .filter(key => key.startsWith(prefix))
      .map(async key => keyValueStore.getItem(key).then(parse).catch(logFailure));
    return (await Promise.all(read)).filter(open => open !== undefined);
  },

  begin: (purchase: Purchase, details: object = {}): Promise<void> =>
    keyValueStore
      .setItem(keyOf(purchase), JSON.stringify({...purchase, startedAt: Date.now(), details}))
      .catch(logFailure),

  end: (purchase: Pick<Purchase, 'kind' | 'id'>): Promise<void> =>
    keyValueStore.removeItem(keyOf(purchase)).catch(logFailure),

  /**
   * Sends what moves money, once. Paid: resolves, to nothing when the answer was lost. Refused: rejects with the
   * refusal. Not known yet: rejects with `TransactionNotFinalized`, as for what is being paid for already.
   */
  async send<Answer>(
    purchase: Purchase,
    request: () => Promise<Answer>,
    read = () => readStanding(purchase),
  ): Promise<Answer | undefined> {
    if (await openPurchases.find(purchase)) {
      void openPurchases.watch();
      throw new Error(ErrorType.TransactionNotFinalized, 'It is being paid for already');
    }
    await openPurchases.begin(purchase);
    try {
      const answer = await sendPayment(request);
      await openPurchases.end(purchase);
      return answer;
    } catch (failure) {
      // Only an order tells of this very request: a subscription may have been changed before.
      const isAsked = purchase.orderId !== undefined || mayHaveBeenPaid(failure);
      const outcome = isAsked ? await judge(failure, read).catch(() => 'refused' as const) : 'refused';
      if (outcome !== 'processing') await openPurchases.end(purchase);
      if (outcome === 'paid') return undefined;
      if (outcome === 'refused')
        throw isOutcomeUnknown(failure)
          ? new Error(ErrorType.TransactionFailed).setUnderlyingError(failure)
          : failure;
      void openPurchases.watch();
      throw new Error(ErrorType.TransactionNotFinalized, 'Nobody knows yet whether it was paid');
    }
  },

  /** Asks the back office once how each has ended, and tells it of what was paid while nobody looked. */
  async settle(): Promise<void> {
    const open = await openPurchases.list();
    await Promise.all(
      open.map(async purchase => {
        const standing = await readStanding(purchase).catch(() => undefined);
        const age = Math.abs(Date.now() - purchase.startedAt);
        const isOver = standing === 'paid' || (!standing && age > longestSilence);
        const longestRequest = isUnconfirmed(purchase) ? longestConfirmation : patience;
        // Of a title it may only seem so, because nobody heard that it was paid.
        const isMissed = standing === 'processing' && purchase.kind === 'title' && age > patience;
        const isNeedless = standing === 'open' && isUnconfirmed(purchase) && (await isOvertaken(purchase));
        const isStale = isMissed || isNeedless || (standing === 'open' && age > longestRequest);
        const isDue = standing === 'taken' || standing === 'refused' || isStale;
        // Nobody will want to pay once more for what is there.
        const ended = isNeedless ? {...purchase, wasRefused: false} : purchase;
        if (!isOver && !(isDue && (await conclude(ended, standing)))) return;
        // Another try may have begun meanwhile.
        if ((await openPurchases.find(purchase))?.startedAt === purchase.startedAt)
          await openPurchases.end(purchase);
      }),
    );
  },

  /** Settles, in growing pauses, until nothing is open. */
  async watch(): Promise<void> {
    if (isWatching) return;
    isWatching = true;
    for (let pause = firstPause; await hasOpenPurchases(); pause = Math.min(2 * pause, longestPause)) {
      await delay(pause);
      await openPurchases.settle();
    }
    isWatching = false;
  },

  /** Tells what is open, now and whenever that changes, in whichever tab. Gives the way to end it. */
  observe(listener: (open: OpenPurchase[]) => void): () => void {
    let known: string | undefined;
    let isEnded = false;
    const look = async () => {
      const open = await openPurchases.list();
      const text = JSON.stringify(open);
      if (isEnded || text === known) return;
      known = text;
      void openPurchases.watch();
      listener(open);
    };
    void look();
    const timer = setInterval(() => void look(), observingInterval);
    return () => {
      isEnded = true;
      clearInterval(timer);
    };
  },
};
