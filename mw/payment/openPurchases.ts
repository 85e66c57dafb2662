import {delay} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {networkInfo} from '@/foundation/device/networkInfo';
import {CacheType} from '@/foundation/domain';
import {toNumber, toObject, toOptionalText, type JsonObject} from '@/foundation/utils/json';
import type {BOAdapter, PurchaseParameters, PurchaseResult} from '@/mw/bo-proxy/bo/BOAdapter';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {deviceStore} from '@/platform/keyValueStore';
import {inTurn} from '@/platform/otherTabs/inTurn';
import {keepPageWhile} from '@/platform/restart/fetchCode';
import {describeError} from './describeError';
import {getPurchasePrefix, hasOpenPurchases} from './hasOpenPurchases';
import {judge, NeverSentError, type Outcome} from './paymentOutcome';
import type {PurchaseMethod} from './PaymentMethod';
import {deliver, isOrderRefusal, readStanding, readWords, withdraw} from './purchaseStandings';

const TAG = 'openPurchases';
const firstPause = 2 * DateUtils.msInSec;
const longestPause = 30 * DateUtils.msInSec;
const observingInterval = DateUtils.msInSec;

/** No request is under way for longer: what the back office still holds as unpaid then was never paid. */
export const patience = 2 * DateUtils.msInMin;

/** Unless the bank waits for its customer to confirm it. */
export const longestQuestion = 15 * DateUtils.msInMin;

/** What the back office has not decided by then holds up no sale any more. */
export const longestDecision = DateUtils.msInDay;

const getUndecidedPrefix = () => `undecided-${getPurchasePrefix()}`;

/** What moves money, or decides what can be paid. Nobody reaches it but through the record. */
type MoneyOperations = Pick<
  BOAdapter,
  | 'confirmAdyenPayment'
  | 'createOrder'
  | 'payForSubscriptionBilling'
  | 'purchase'
  | 'redeemUserSubscriptionVoucher'
  | 'startRepayment'
  | 'startSubscription'
  | 'updateSubscription'
  | 'updateSubscriptionPaymentMethod'
>;

const kinds = ['title', 'plan', 'gift', 'change', 'discount', 'card', 'bill', 'product'] as const;

/** What somebody pays for. Never with a code, a card or a token: it is stored as it is. */
export interface Purchase {
  kind: (typeof kinds)[number];
  /**
   * Of what must not be sold again: the title (of a package, its product), the plan, what a code gives, the bill, the
   * product that goes on the operator's bill, or the customer's subscription that is changed, discounted, or paid with a
   * new card.
   */
  id: string;
  orderId?: string | undefined;
  /** Of a title's payment, as soon as the bank has it. */
  paymentId?: string | undefined;
  /** The plan, or the stored payment method, that a subscription is changed to; the plan that a code gives. */
  target?: string | undefined;
  /** What the back office said before: the same again tells nothing of this purchase. */
  before?: string | undefined;
}

export interface OpenPurchase extends Purchase {
  /**
   * The latest answer. `open`: the bank waits for its customer, and another try may take its place. `paid`: the title
   * is still to be delivered. Nothing: a request is under way, or its answer was lost.
   */
  told?: Outcome;
  /** When that was. */
  since: number;
  /** What the screens of a title need to go on. */
  details: JsonObject;
}

/** What an answer tells; nothing but that the request was done, when it tells nothing else. */
interface Told extends Pick<Purchase, 'orderId' | 'paymentId'> {
  outcome: Outcome;
}

type Key = Pick<Purchase, 'kind' | 'id'>;

const keyOf = ({kind, id}: Key, prefix = getPurchasePrefix()) => `${prefix}${kind}-${id}`;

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
        target: toOptionalText(stored['target']),
        before: toOptionalText(stored['before']),
        told: (['paid', 'processing', 'open'] as const).find(each => each === stored['told']),
        since: toNumber(stored['since']),
        details: toObject(stored['details']),
      }
    : undefined;
}

/** What fails on the disk stops no purchase. */
async function attempt<T>(work: () => Promise<T>): Promise<T | undefined> {
  try {
    return await work();
  } catch (error) {
    Log.error(TAG, 'Storage failed', error);
    return undefined;
  }
}

async function listStored(getPrefix: () => string): Promise<OpenPurchase[]> {
  const keys = (await attempt(() => deviceStore.getAllKeys())) ?? [];
  const found = await attempt(async () => keys.filter(key => key.startsWith(getPrefix())));
  const read = (found ?? []).map(key => attempt(async () => parse(await deviceStore.getItem(key))));
  return (await Promise.all(read)).filter(open => open !== undefined);
}

const store = (open: OpenPurchase, getPrefix = getPurchasePrefix) =>
  attempt(async () => deviceStore.setItem(keyOf(open, getPrefix()), JSON.stringify(open)));

async function write(purchase: Omit<OpenPurchase, 'since'>): Promise<OpenPurchase> {
  const open = {...purchase, since: Date.now()};
  await store(open);
  return open;
}

/** Only while it is still the same try. */
const isCurrent = async (open: OpenPurchase): Promise<boolean> => {
  const stored = await openPurchases.find(open);
  return stored?.orderId === open.orderId && stored?.since === open.since;
};

const opensChannels = new Set<Purchase['kind']>(['product', 'plan', 'gift', 'change']);

/** What is paid can be watched at once. */
async function readChannels({kind}: OpenPurchase): Promise<void> {
  if (!opensChannels.has(kind)) return;
  try {
    await mw.catalog.refreshCache(CacheType.Channels, CacheType.Products);
  } catch (error) {
    Log.error(TAG, 'The channels could not be read anew', error);
  }
}

async function remove<Ending>(open: OpenPurchase, ending: Ending): Promise<Ending> {
  if (await isCurrent(open)) await attempt(async () => deviceStore.removeItem(keyOf(open)));
  return ending;
}

/**
 * Whether nothing more is taken for a title that was refused: another press of the same page may have paid it. A new order
 * is cancelled; one that is paid again stays, for one more try.
 */
async function isRefusedForGood(open: OpenPurchase): Promise<boolean> {
  if (open.kind !== 'title') return true;
  if (!open.before) return withdraw(open);
  const standing = await readStanding(open).catch(() => undefined);
  return standing === 'open' || standing === 'refused';
}

async function end(
  open: OpenPurchase,
  outcome: 'paid' | 'refused',
  isAnswered = false,
): Promise<typeof outcome | undefined> {
  if (outcome === 'refused' && !(await isRefusedForGood(open))) return undefined;
  // The answer for what goes on the bill tells the catalogue whether there are any.
  if (outcome === 'paid' && !(isAnswered && open.kind === 'product')) void readChannels(open);
  return remove(open, outcome);
}

/** Notes what was told of a purchase, which may end it. */
async function note(open: OpenPurchase, {outcome: told, ...ids}: Told): Promise<void> {
  const isUndelivered = told === 'paid' && open.kind === 'title';
  const isOver = told === 'refused' || (told === 'paid' && !isUndelivered);
  if (isOver && (await end(open, told, true))) return;
  const known = Object.fromEntries(Object.entries(ids).filter(([, id]) => id !== undefined));
  if (!isOver && (await isCurrent(open))) await write({...open, ...known, told});
  void openPurchases.watch();
}

/** What the back office never decides is told to the viewer, once. */
async function giveUp(open: OpenPurchase): Promise<'refused'> {
  Log.warn(TAG, `The back office has not decided on ${open.kind} ${open.id}`);
  await store(open, getUndecidedPrefix);
  return remove(open, 'refused');
}

/**
 * Asks the back office how a purchase has ended, delivers a title that is paid, and withdraws what nobody will pay any
 * more. `isLeft`: nobody is there to answer the bank. Nothing while it stays open.
 */
async function settle(open: OpenPurchase, isLeft = false): Promise<'paid' | 'refused' | undefined> {
  const {kind, told} = open;
  const standing = await readStanding(open).catch((error: unknown) =>
    isAnswerLost(error) ? ('unread' as const) : undefined,
  );
  if (standing === 'paid' || standing === 'refused') return end(open, standing);
  const age = Math.abs(Date.now() - open.since);
  const isSilent = age > patience;
  // Without the payment's own status, only the order can tell, once no request for it can be under way.
  const isToBeAsked = kind === 'title' && isSilent && (standing === 'processing' || !open.paymentId);
  if (standing === 'taken' || isToBeAsked) {
    const isPaid = await deliver(open).catch(() => undefined);
    if (isPaid !== undefined) return end(open, isPaid ? 'paid' : 'refused');
  }
  const isDecidable = standing === 'open' && told !== 'processing' && told !== 'paid';
  const isOver = isDecidable && (told === 'open' ? isLeft || age > longestQuestion : isSilent);
  if (isOver && (await withdraw(open, isLeft))) return remove(open, 'refused');
  // Who could not be asked has not failed to decide, and what the bank has the money for is still to be delivered.
  if (age <= longestDecision || standing === 'unread' || standing === 'taken') return undefined;
  await withdraw(open);
  return giveUp(open);
}

/** What is open for the same thing gives way, unless it may be taking money. */
async function makeRoom(purchase: Purchase): Promise<void> {
  const open = await openPurchases.find(purchase);
  const isContinued = open?.told === 'open' && open.kind === 'plan' && open.orderId === purchase.orderId;
  if (!open || isContinued || (await settle(open, true)) === 'refused') return;
  void openPurchases.watch();
  throw new NeverSentError();
}

/** What an order is paid for when the question of its bank is older than its entry. It may have been paid for before. */
async function findAsked(orderId: string): Promise<Purchase> {
  const payments = await boProxy.bo.getSubscriptionPayments({});
  const bill = payments.findLast(
    ({referenceId, status}) => referenceId === orderId && judge(status) !== 'paid',
  );
  return bill
    ? {kind: 'bill', id: bill.id, orderId, before: bill.status}
    : {kind: 'plan', id: orderId, orderId};
}

/** Without a connection nothing goes out. One that breaks on the way leaves the outcome unknown. */
async function isOffline(): Promise<boolean> {
  const state = await networkInfo.fetch().catch(() => undefined);
  return !state?.isConnected || !state.isInternetReachable;
}

async function run<Answer>(
  open: OpenPurchase,
  request: (money: MoneyOperations) => Promise<Answer>,
  tell: (answer: Answer) => Told,
): Promise<Answer | undefined> {
  const wasOffline = await isOffline();
  try {
    const answer = await request(boProxy.bo);
    await note(open, tell(answer));
    return answer;
  } catch (failure) {
    const isUnsent = wasOffline && failure instanceof Error && failure.type === ErrorType.NetworkNoConnection;
    const outcome = isUnsent ? 'refused' : judge(failure);
    if (outcome) {
      await note(open, {outcome});
      throw failure;
    }
    Log.info(TAG, `No verdict on ${open.kind} ${open.id}:`, describeError(failure));
    const ending = await settle(open);
    if (ending === 'paid') return undefined;
    if (ending === 'refused') throw new Error(ErrorType.TransactionFailed).setUnderlyingError(failure);
    void openPurchases.watch();
    throw new Error(ErrorType.TransactionNotFinalized, 'Nobody knows yet whether it was paid');
  }
}

let isWatching = false;

/**
 * The door for all that moves money, and the record of what is being paid for: of which nobody has said how it ended. An
 * entry is made before the request leaves. It is shared by all tabs and outlives the page; while it is there, the same thing
 * is not for sale. Only what the back office says ends it: see `judge`.
 */
export const openPurchases = {
  find: (purchase: Key): Promise<OpenPurchase | undefined> =>
    attempt(async () => parse(await deviceStore.getItem(keyOf(purchase)))),

  findByOrder: async (orderId: string): Promise<OpenPurchase | undefined> =>
    (await openPurchases.list()).find(open => open.orderId === orderId),

  list: (): Promise<OpenPurchase[]> => listStored(getPurchasePrefix),

  /**
   * Sends what moves money, once. Paid, or told what is to be done next: resolves; to nothing when the answer was lost.
   * Refused: rejects with the refusal. Not known yet: rejects with `TransactionNotFinalized`. Being paid for already:
   * rejects with `NeverSentError`.
   */
  async send<Answer>(
    purchase: Purchase,
    request: (money: MoneyOperations) => Promise<Answer>,
    tell: (answer: Answer) => Told = () => ({outcome: 'paid'}),
    details: JsonObject = {},
  ): Promise<Answer | undefined> {
    const open = await inTurn(TAG, async () => {
      await makeRoom(purchase);
      const before = purchase.orderId ? purchase.before : await readWords(purchase);
      return write({...purchase, before, details});
    });
    return run(open, request, tell);
  },

  /**
   * Sends what the customer has answered his bank, for the order that it had asked about. `told`: "open" when the request
   * only asks him, and the bank takes the money once, whoever answers.
   */
  async confirm<Answer>(
    orderId: string,
    request: (money: MoneyOperations) => Promise<Answer>,
    tell: (answer: Answer) => Told,
    told?: 'open',
  ): Promise<Answer | undefined> {
    const open = await inTurn(TAG, async () => {
      const asked = await openPurchases.findByOrder(orderId);
      if (asked && asked.told !== 'open') throw new NeverSentError();
      const purchase = asked ?? {...(await findAsked(orderId)), details: {}};
      return write({...purchase, told});
    });
    return run(open, request, tell);
  },

  /** Tells the order of a title that its bank has the money. Only a clear refusal of the order fails it. */
  async deliver(method: PurchaseMethod, parameters: PurchaseParameters): Promise<PurchaseResult> {
    const {orderId = '', media} = parameters;
    const known = (await openPurchases.findByOrder(orderId)) ?? {
      kind: 'title',
      id: media?.id ?? orderId,
      orderId,
      details: {},
    };
    const open = await write({...known, told: 'paid'});
    try {
      const result = await boProxy.bo.purchase(method, parameters);
      await end(open, 'paid');
      return result;
    } catch (failure) {
      if (isOrderRefusal(failure)) await end(open, 'refused');
      else void openPurchases.watch();
      throw isOrderRefusal(failure)
        ? failure
        : new Error(ErrorType.TransactionNotFinalized).setUnderlyingError(failure);
    }
  },

  /** A provider's form has ended, has failed or was left: the judge decides what becomes of its order. */
  async release(orderId: string, told: unknown): Promise<void> {
    const open = await openPurchases.findByOrder(orderId);
    if (!open) return;
    const outcome = judge(told);
    if (outcome === 'open') await settle(open, true);
    // Who cannot tell how it ended takes back nothing that is known of the bank.
    else await note(open, {outcome: outcome ?? (open.told === 'open' ? undefined : open.told)});
  },

  /** Adds to what the screens need. */
  async describe(orderId: string, details: JsonObject): Promise<void> {
    const open = await openPurchases.findByOrder(orderId);
    if (!open) return;
    await store({...open, details: {...open.details, ...details}});
  },

  /** Asks the back office once how each has ended. */
  async settle(): Promise<void> {
    await Promise.all((await openPurchases.list()).map(open => settle(open)));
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

  /** What the back office had not decided after a day: for the viewer to hear, once. */
  async takeUndecided(): Promise<OpenPurchase[]> {
    const undecided = await listStored(getUndecidedPrefix);
    await attempt(async () =>
      deviceStore.multiRemove(undecided.map(open => keyOf(open, getUndecidedPrefix()))),
    );
    return undecided;
  },

  /**
   * Tells what is being processed, now and whenever that changes, in whichever tab. What has left the list has ended:
   * read anew what depends on it. Gives the way to stop listening.
   */
  observe(listener: (open: OpenPurchase[]) => void): () => void {
    let known: string | undefined;
    let isEnded = false;
    const look = async () => {
      const open = (await openPurchases.list()).filter(({told}) => told !== 'open');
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

/** Whether a request may still be under way, or a bank waits for its customer: both need the page that has begun it. */
keepPageWhile(async () =>
  (await openPurchases.list()).some(({told, since}) => {
    const age = Math.abs(Date.now() - since);
    return told === undefined ? age < patience : told === 'open' && age < longestQuestion;
  }),
);
