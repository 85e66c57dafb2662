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
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {inTurn} from '@/platform/otherTabs/inTurn';
import {keepPageWhile} from '@/platform/restart/fetchCode';
import {describeError} from './describeError';
import {getPurchasePrefix, hasOpenPurchases} from './hasOpenPurchases';
import {judge, NeverSentError, OfflineError, type Outcome} from './paymentOutcome';
import type {PurchaseMethod} from './PaymentMethod';
import {deliver, isOrderRefusal, readStanding, readWords, withdraw} from './purchaseStandings';
import {purchaseStore} from './purchaseStore';
import {longestQuestion, patience, settling, type Standing, type Step} from './settling';

const TAG = 'openPurchases';
const firstPause = 2 * DateUtils.msInSec;
const longestPause = 30 * DateUtils.msInSec;
const observingInterval = DateUtils.msInSec;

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
  /**
   * The latest answer. `open`: the bank waits for its customer, and another try may take its place. `paid`: the title
   * is still to be delivered. Nothing: a request is under way, or its answer was lost.
   */
  told?: Exclude<Outcome, 'refused'>;
  /** False of a request that only prepares the payment: no money is on its way, whatever becomes of the answer. */
  takesMoney?: boolean;
}

export interface OpenPurchase extends Purchase {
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

function parse(text = '{}'): OpenPurchase | undefined {
  const stored = toObject(JSON.parse(text));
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

async function read(key: string): Promise<OpenPurchase | undefined> {
  try {
    return parse(await purchaseStore.getItem(key));
  } catch (error) {
    Log.error(TAG, `${key} cannot be read`, error);
    return undefined;
  }
}

/** Before a sign-in nobody has any. */
async function listStored(getPrefix: () => string): Promise<OpenPurchase[]> {
  try {
    const keys = await purchaseStore.findKeys(getPrefix());
    return (await Promise.all(keys.map(read))).filter(open => open !== undefined);
  } catch (error) {
    Log.error(TAG, 'Nobody is signed in', error);
    return [];
  }
}

const store = (open: OpenPurchase, prefix?: string) =>
  purchaseStore.setItem(keyOf(open, prefix), JSON.stringify(open));

type Unwritten = Omit<OpenPurchase, 'since'>;

async function write(purchase: Unwritten): Promise<OpenPurchase> {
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
const opensTitles = new Set<Purchase['kind']>(['title', 'product', 'gift']);

/**
 * What is paid can be watched at once, and is among what was bought. `isAnswered`: the answer for what goes on the bill has
 * told the catalogue whether there are channels.
 */
async function tellCatalog({kind}: OpenPurchase, isAnswered: boolean): Promise<void> {
  try {
    if (opensTitles.has(kind)) mw.catalog.reportOwnedChange();
    if (opensChannels.has(kind) && !(isAnswered && kind === 'product'))
      await mw.catalog.refreshCache(CacheType.Channels, CacheType.Products);
  } catch (error) {
    Log.error(TAG, 'The catalogue could not be read anew', error);
  }
}

async function remove<Ending>(open: OpenPurchase, ending: Ending): Promise<Ending> {
  if (await isCurrent(open)) await purchaseStore.removeItem(keyOf(open));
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
  if (outcome === 'paid') void tellCatalog(open, isAnswered);
  return remove(open, outcome);
}

/** Notes what was told of a purchase, which may end it. */
async function note(open: OpenPurchase, {outcome: told, ...ids}: Told): Promise<void> {
  // What is paid for a title is still to be delivered.
  const isOver = told === 'refused' || (told === 'paid' && open.kind !== 'title');
  if (isOver && (await end(open, told, true))) return;
  if (await isCurrent(open)) {
    const known = Object.fromEntries(Object.entries(ids).filter(([, id]) => id !== undefined));
    // Without a network its order cannot be cancelled yet: the next try does that.
    await write({...open, ...known, told: told === 'refused' ? 'open' : told});
  }
  void openPurchases.watch();
}

type Ending = 'paid' | 'refused' | undefined;

const steps: Record<Step, (open: OpenPurchase, says: Standing, isLeft: boolean) => Promise<Ending>> = {
  end: (open, says) => end(open, says === 'paid' ? 'paid' : 'refused'),

  async deliver(open, says) {
    // The payment's own status says more than its order, where it is known.
    if (open.kind !== 'title' || (says === 'open' && open.paymentId)) return undefined;
    const isPaid = await deliver(open).catch(() => undefined);
    return isPaid === undefined ? undefined : end(open, isPaid ? 'paid' : 'refused');
  },

  withdraw: async (open, _, isLeft) => ((await withdraw(open, isLeft)) ? remove(open, 'refused') : undefined),

  async giveUp(open) {
    Log.warn(TAG, `The back office has not decided on ${open.kind} ${open.id}`);
    await withdraw(open);
    await store(open, getUndecidedPrefix());
    return remove(open, 'refused');
  },
};

/** Who could not be asked has not failed to decide. */
const readStandingOf = (open: OpenPurchase): Promise<Standing> =>
  readStanding(open).then(
    says => says ?? 'processing',
    (error: unknown) => (isAnswerLost(error) ? 'unread' : 'processing'),
  );

/**
 * Asks the back office how a purchase has ended, and does about it what is due. `isLeft`: nobody is there to answer the
 * bank. Nothing while it stays open.
 */
async function settle(open: OpenPurchase, isLeft = false): Promise<Ending> {
  const says = await readStandingOf(open);
  const {kind, told = 'nothing', since} = open;
  const age = isLeft && told === 'open' && says === 'open' ? longestQuestion : Math.abs(Date.now() - since);
  // However often these are paid, as the order of a refused plan, they are charged once: nobody need wait long for the bank.
  const isChargedOnce =
    kind === 'bill' || kind === 'card' || (kind === 'plan' && judge(open.before) === 'refused');
  const row = settling[told === 'processing' && isChargedOnce ? 'open' : told];
  for (const [step, from] of row[says]) {
    const ending = age >= from ? await steps[step](open, says, isLeft) : undefined;
    if (ending) return ending;
  }
  return undefined;
}

/** What is owed is paid by its bill, or by a new card. */
const isSameDebt = (open: OpenPurchase, {kind}: Purchase) =>
  open.told !== 'open' &&
  ((open.kind === 'bill' && kind === 'card') || (open.kind === 'card' && kind === 'bill'));

/** What is open for the same thing gives way, unless it may be taking money. */
async function makeRoom(purchase: Purchase): Promise<void> {
  for (const open of await openPurchases.list()) {
    const isSame = open.kind === purchase.kind && open.id === purchase.id;
    if (!isSame && !isSameDebt(open, purchase)) continue;
    const isContinued = open.told === 'open' && open.kind === 'plan' && open.orderId === purchase.orderId;
    if (isContinued || (await settle(open, true)) === 'refused') continue;
    void openPurchases.watch();
    throw new NeverSentError();
  }
}

/** One tab at a time. Who was frozen in the middle has lost his turn: the next has gone on without him. */
const enter = (prepare: () => Promise<Unwritten>): Promise<OpenPurchase> =>
  inTurn(
    TAG,
    async () => {
      const began = Date.now();
      const purchase = await prepare();
      if (Date.now() - began > patience) throw new NeverSentError();
      return write(purchase);
    },
    {patience},
  );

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
  } catch (error) {
    const isUnsent = wasOffline && error instanceof Error && error.type === ErrorType.NetworkNoConnection;
    const failure = isUnsent ? new OfflineError() : error;
    const outcome = judge(failure);
    if (outcome) {
      await note(open, {outcome});
      throw failure;
    }
    Log.info(TAG, `No verdict on ${open.kind} ${open.id}:`, describeError(failure));
    // The time of the bank's question tells nothing of this answer.
    const isTimeOld = open.told && open.takesMoney !== false;
    const lost = isTimeOld ? {...open, told: undefined, since: Date.now()} : open;
    if (lost !== open && (await isCurrent(open))) await store(lost);
    const ending = await settle(lost);
    if (ending === 'paid') return undefined;
    if (ending === 'refused') throw new Error(ErrorType.TransactionFailed).setUnderlyingError(failure);
    void openPurchases.watch();
    throw new Error(ErrorType.TransactionNotFinalized, 'Nobody knows yet whether it was paid');
  }
}

/** When the next request has had its time: what it was to pay for may then be for sale again. */
const msUntilPatienceEnds = async (): Promise<number> =>
  Math.min(
    ...(await openPurchases.list())
      .map(({since}) => since + patience - Date.now())
      .filter(remaining => remaining > 0),
  );

/** In growing pauses, until nothing is open. */
export async function settleAll(wait: (ms: number) => Promise<unknown> = delay): Promise<void> {
  for (let pause = firstPause; await hasOpenPurchases(); pause = Math.min(2 * pause, longestPause)) {
    await wait(Math.min(pause, await msUntilPatienceEnds()));
    await openPurchases.settle();
  }
}

let isWatching = false;

/**
 * The door for all that moves money, and the record of what is being paid for: of which nobody has said how it ended. An
 * entry is made before the request leaves. It is shared by all tabs and outlives the page; while it is there, the same thing
 * is not for sale. Only what the back office says ends it: see `judge`.
 */
export const openPurchases = {
  find: async ({kind, id}: Key): Promise<OpenPurchase | undefined> =>
    (await openPurchases.list()).find(open => open.kind === kind && open.id === id),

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
    const open = await enter(async () => {
      await makeRoom(purchase);
      const before = purchase.before ?? (purchase.kind === 'title' ? undefined : await readWords(purchase));
      return {...purchase, before, details};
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
    const open = await enter(async () => {
      const asked = await openPurchases.findByOrder(orderId);
      if (asked && asked.told !== 'open') throw new NeverSentError();
      const purchase = asked ?? {...(await findAsked(orderId)), details: {}};
      return {...purchase, told};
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
    // An end that says nothing of the money leaves what the bank has said before.
    else await note(open, {outcome: outcome ?? (open.told === 'open' ? undefined : open.told)});
  },

  /** An order that cannot be cancelled has been paid, by a page that was closed too soon: it is delivered from here. */
  async takeUp({id: orderId, mediaId, paymentMethodId}: OrderObject): Promise<void> {
    if (mediaId && !(await openPurchases.findByOrder(orderId)))
      await store({
        kind: 'title',
        id: mediaId,
        orderId,
        told: 'paid',
        since: Date.now() - patience,
        details: {paymentMethodId},
      });
    void openPurchases.watch();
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

  /** Sees to it that each comes to an end. */
  async watch(): Promise<void> {
    if (isWatching) return;
    isWatching = true;
    await settleAll().finally(() => (isWatching = false));
  },

  /** What the back office had not decided after a day: for the viewer to hear, once. */
  async takeUndecided(): Promise<OpenPurchase[]> {
    const undecided = await listStored(getUndecidedPrefix);
    await Promise.all(undecided.map(open => purchaseStore.removeItem(keyOf(open, getUndecidedPrefix()))));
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
