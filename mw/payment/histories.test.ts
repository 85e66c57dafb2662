import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device';
import {networkInfo} from '@/foundation/device/networkInfo';
import {
  EntitlementState,
  OrderStatus,
  SubscriptionPaymentStatus,
  SubscriptionStatus,
} from '@/foundation/domain';
import {CRV8Adapter} from '@/mw/bo-proxy/bo/crv8/CRV8Adapter';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Catalog} from '@/mw/catalog/Catalog';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import type {Profile} from '@/mw/customer/Profile';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {StripeError, StripeErrorCode, StripeErrorType} from '@/mw/model/commerce/StripeError';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import type {Account, CustomerPaymentMethod} from '@/operator/accounts/Account';
import {finishPayment} from '@/operator/accounts/billing';
import {createToken} from '@/operator/accounts/tokens';
import {fillReply} from '@/operator/http/sendReply';
import {createOperator} from '@/operator/startOperator';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  AdyenPaymentConfirmationRequiredError,
  AdyenPaymentResultCode,
  AdyenResponseError,
} from './adyenTypes';
import {DefaultPaymentModule} from './DefaultPaymentModule';
import {openPurchases} from './openPurchases';
import {createPaymentMethod, PaymentMethodId, PurchaseMethod} from './PaymentMethod';
import {isBeingPaid, isNeverSent, judge} from './paymentOutcome';
import {confirmMaestroPurchase, createSubscriptionPurchase} from './subscription/subscriptionPurchase';
import {Device, Page} from './testing/pages';
import {createAdyenOrderPayment} from './title/createAdyenOrderPayment';
import {finalizePayment} from './title/finalizePayment';
import {openPayments} from './title/openPayments';
import {resumePayment} from './title/resumePayment';
import {RejectedPaymentError} from './title/paymentErrors';
import {PaymentWizardStep} from './title/PaymentWizardStep';
import {startOrderPayment} from './title/startOrderPayment';
// What the product loads when it is needed must be there: no time passes for it.
import './redeemCode';
import './title/payTitleOrder';
import '../bo-proxy/bo/crv8/billingOperations';
import '../subscriptions/paidOperations';

vi.mock('@/platform/keyValueStore/openKeyValueStore', async () => {
  const {openKeyValueStore} = await import('./testing/pages');
  return {openKeyValueStore};
});
vi.mock('@/platform/otherTabs/inTurn', async () => {
  const {inTurn} = await import('./testing/pages');
  return {inTurn};
});

// Short histories of what customers do in their tabs and on their devices while servers, banks and networks fail. After
// each, when all has settled, five sentences must hold. HISTORIES says how many are played, SEED which is the first.

const {env} = process;
const count = Number(env['HISTORIES'] ?? 300);
const firstSeed = Number(env['SEED'] ?? 1);

/** Each has broken a sentence once. */
const remembered = [34, 386, 873, 35_768, 901_484];

const origin = 'http://operator';
const second = 1000;
const minute = 60 * second;
const {setImmediate: nextTurn} = globalThis;

const createRandom = (seed: number) => {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
};

const wait = (ms: number) => new Promise<void>(resolve => void setTimeout(resolve, ms));

/** Lets time pass, as far as anybody waits for it. */
async function pass(ms: number): Promise<void> {
  let isOver = false;
  setTimeout(() => (isOver = true), ms);
  await new Promise(resolve => nextTurn(resolve));
  while (!isOver) {
    vi.advanceTimersToNextTimer();
    await new Promise(resolve => nextTurn(resolve));
  }
}

async function until<T>(promise: Promise<T>): Promise<T> {
  let isDone = false;
  const mark = () => void (isDone = true);
  promise.then(mark, mark);
  for (let turn = 0; turn < 20_000; turn++) {
    await new Promise(resolve => nextTurn(resolve));
    if (isDone) return promise;
    if (vi.getTimerCount() > 0) vi.advanceTimersToNextTimer();
  }
  throw new TypeError(`It never ends:\n${history.log.join('\n')}`);
}

const faults = ['refused', 'lost', 'lostAfter', 'slow', 'slowAnswer', 500, 502, 503, 504] as const;
type Fault = (typeof faults)[number];

/** What a person hears of one press. `asked`: his bank waits for him. */
type Told = 'paid' | 'refused' | 'unknown' | 'held' | 'asked';

const cards = {good: '4242424242424242', refused: '4000000000000002', asking: '4000002500003155'};
type Card = keyof typeof cards;

const operator = createOperator();

class History {
  readonly log: string[] = [];
  readonly told: Told[] = [];
  presses = 0;
  private readonly busy = new Set<Page>();
  private lastPress: {at: number; device?: Device} = {at: 0};
  readonly pages: Page[] = [];
  private readonly random: () => number;
  /** The bank's questions, by the page that shows them. */
  readonly questions = new Map<Page, (choice: 'confirm' | 'refuse' | 'cancel') => void>();
  private faultsLeft = 4;
  private isCalm = false;
  readonly run;
  readonly account: Account;
  readonly token: string;

  constructor(
    seed: number,
    readonly thing: Thing,
  ) {
    this.random = createRandom(seed);
    operator.runs.delete('');
    this.run = operator.runNamed('');
    const account = this.run.accountById(thing.account);
    if (!account) throw new TypeError(`No account ${thing.account}`);
    this.account = account;
    this.token = createToken({use: 'access', accountId: account.id, session: 's', exp: Date.now()});
    thing.prepare?.(account);
    this.open(new Device());
  }

  chance = (probability: number) => this.random() < probability;
  pick = <T>(list: readonly T[]): T => list[Math.floor(this.random() * list.length)] as T;
  note = (text: string) => void this.log.push(`${new Date().toISOString().slice(11, 19)} ${text}`);

  open(device: Device): Page {
    const page = new Page(device);
    this.pages.push(page);
    return page;
  }

  get openPages() {
    return this.pages.filter(({isClosed}) => !isClosed);
  }

  takeFault(isRead: boolean): Fault | undefined {
    if (this.faultsLeft === 0 || !this.chance(isRead ? 0.02 : 0.25)) return undefined;
    this.faultsLeft--;
    return this.pick(faults);
  }

  /** From now on everything works. */
  calmDown() {
    this.isCalm = true;
    this.faultsLeft = 0;
  }

  bankAnswers(results: readonly (typeof this.run.settings.adyenResult)[]) {
    this.run.settings.adyenResult = this.isCalm ? 'Authorised' : this.pick(results);
  }

  /** Shows the bank's question until somebody answers it, or leaves the page. */
  async ask(): Promise<'confirm' | 'refuse' | 'cancel'> {
    const page = Page.now;
    this.told.push('asked');
    if (this.isCalm) return 'confirm';
    return page.answer(new Promise(resolve => this.questions.set(page, resolve)));
  }

  /** The bank asks on a page of its own, which leads back to a new one of the application. */
  leaveForBank(comeBack: (redirectResult: string) => Promise<Told>): Promise<never> {
    const page = Page.now;
    this.told.push('asked');
    this.questions.set(page, choice => {
      page.close();
      const next = this.open(page.device);
      if (choice === 'cancel') return;
      const heard = next.run(async () => comeBack(choice === 'confirm' ? 'confirmed' : 'refused'));
      void heard.then(told => {
        this.note(`back → ${told}`);
        this.told.push(told);
      });
    });
    return new Promise(() => {});
  }

  press(page: Page, card: Card): Promise<void> {
    const now = Date.now();
    // A form takes one press at a time. Of two devices that pay an old order in the same moment, neither can know.
    const isOtherDevice = now - this.lastPress.at < second && this.lastPress.device !== page.device;
    const isIgnored =
      (this.thing.isForm && this.busy.has(page)) || (this.thing === things['an old order'] && isOtherDevice);
    if (isIgnored) return Promise.resolve();
    this.busy.add(page);
    this.lastPress = {at: now, device: page.device};
    this.presses++;
    return page.run(async () => {
      const told = await this.thing.buy(this, card).then(
        result => result,
        (error: unknown): Told => {
          this.note(`${error instanceof globalThis.Error ? `${error.name} ${error.message}` : ''}`);
          const isThere = error instanceof Error && error.type === ErrorType.PurchaseAlreadyAcquired;
          if (isNeverSent(error) || isThere) return 'held';
          return isBeingPaid(error) ? 'unknown' : 'refused';
        },
      );
      if (page.isClosed) return;
      this.busy.delete(page);
      this.note(`→ ${told}`);
      this.told.push(told);
    });
  }
}

interface Thing {
  /** Its form is drawn once for each page. */
  isForm?: true;
  account: string;
  method: PaymentMethodId;
  prepare?: (account: Account) => void;
  buy: (history: History, card: Card) => Promise<Told>;
  isOwned: (account: Account) => boolean;
  /** What it costs, in each way to pay it. */
  prices: number[] | undefined;
}

let history: History;

async function send(address: string, init: RequestInit = {}): Promise<Response> {
  const {method = 'GET'} = init;
  const page = Page.now;
  const path = address.slice(origin.length);
  const isRead = method === 'GET' || path.endsWith('by-ids');
  const fault = history.takeFault(isRead);
  if (!isRead || fault || env['VERBOSE'])
    history.note(`${history.pages.indexOf(page)} ${method} ${path}${fault ? ` [${fault}]` : ''}`);
  const respond = (status: number, body: string, headers = {}) => {
    if (env['VERBOSE']) history.note(`   ${status} ${body.slice(0, 200)}`);
    const response = new Response(body, {status, headers: {'Content-Type': 'application/json', ...headers}});
    // Without it nobody copies the answer to see it end.
    Object.defineProperty(response, 'body', {value: null});
    return page.answer(response);
  };
  await wait(30);
  if (fault === 'lost') return page.answer(Promise.reject(new TypeError('lost')));
  if (fault === 'refused') return respond(403, JSON.stringify({errors: [{errorCode: 'Refused'}]}));
  if (typeof fault === 'number' && fault % 2 === 0) return respond(fault, '{}');
  if (fault === 'slow') await wait(20 * second);
  const headers = Object.fromEntries(new Headers(init.headers));
  const isBilled = path === '/bank/bill';
  // It sells nothing twice.
  if (isBilled && hasFilm(history.account)) return respond(400, '{}');
  if (isBilled) putOnBill();
  const incoming = {
    ...(isBilled ? {method: 'GET', address: '/geo'} : {method, address: path}),
    headers,
    body: Buffer.from(String(init.body ?? '')),
  };
  const {request, reply} = await operator.answer(incoming, origin);
  await wait(fault === 'slowAnswer' ? 20 * second : 30);
  if (fault === 'lostAfter') return page.answer(Promise.reject(new TypeError('lost')));
  if (typeof fault === 'number') return respond(fault, '{}');
  const {whole, own} = fillReply(request, reply);
  return respond(reply.status, whole.toString(), own);
}

// The people and their screens, in brief

const enterCard = (card: Card): string => {
  const id = `pm_${history.run.nextId()}`;
  history.run.cards.set(id, {number: cards[card], brand: 'visa', expiryMonth: 12, expiryYear: 2040});
  return id;
};

const declined = () => new StripeError('', StripeErrorCode.CardDeclined, StripeErrorType.CardError);

/** As the card form does it: where the bank's answer is lost, it asks how the payment stands. */
async function confirmCard(clientSecret: string, paymentMethodId: string): Promise<void> {
  const isAsking = history.run.cards.get(paymentMethodId)?.number === cards.asking;
  const choice = isAsking ? await history.ask() : 'confirm';
  if (choice === 'cancel') throw declined();
  const body = JSON.stringify({clientSecret, paymentMethodId, refused: choice === 'refuse'});
  const headers = {'Content-Type': 'application/json'};
  const isAnswered = await send(`${origin}/bank/confirm-card-payment`, {method: 'POST', headers, body}).then(
    ({ok, status}) => (ok ? 'yes' : status < 500 && 'no'),
    () => undefined,
  );
  if (isAnswered === 'yes') return;
  const payment = history.account.payments.find(each => each.clientSecret === clientSecret);
  if (payment?.status === 'SUCCESS') return;
  throw isAnswered ? declined() : new Error(ErrorType.TransactionNotFinalized);
}

const film = {productId: '14', mediaId: 'movie-010', amount: {amount: 7.99, currency: 'EUR'}};

const stepsTold: Partial<Record<PaymentWizardStep, Told>> = {
  [PaymentWizardStep.PaymentConfirmed]: 'paid',
  [PaymentWizardStep.PaymentInProgress]: 'unknown',
  [PaymentWizardStep.Error]: 'refused',
};

async function findFilm(): Promise<TitleObject | Told> {
  const title = await mw.catalog.getTitleById(film.mediaId);
  if (title.entitlementState === EntitlementState.EntitlementInProgress) return 'held';
  return title.isEntitled ? 'held' : title;
}

async function payByStripe(order: typeof film | OrderObject, card: Card): Promise<Told> {
  const media = await findFilm();
  if (typeof media === 'string') return media;
  const payment = await startOrderPayment(order, PaymentMethodId.Stripe);
  await openPayments.remember(media.id, {...payment, product: {name: 'Film'}});
  try {
    await confirmCard(payment.customProperties.stripe?.clientSecret ?? '', enterCard(card));
  } catch (error) {
    const failure = isBeingPaid(error) ? error : new RejectedPaymentError('', payment, error);
    await openPurchases.release(payment.orderId, failure);
    throw error;
  }
  const status = 'id' in order ? order.orderStatus : undefined;
  return stepsTold[(await finalizePayment(media, {...payment, orderStatus: status})).step] ?? 'refused';
}

async function resumeFilm(redirectResult: string): Promise<Told> {
  const payment = await openPayments.get(film.mediaId);
  const result = payment && (await resumePayment(new TitleObject(film.mediaId), payment, redirectResult));
  return (result && stepsTold[result.step]) ?? 'held';
}

async function payByAdyen(): Promise<Told> {
  const media = await findFilm();
  if (typeof media === 'string') return media;
  history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'RedirectShopper', 'Pending'] as const);
  return new Promise((resolve, reject) => {
    let orderId = '';
    const form = createAdyenOrderPayment(() => ({
      order: film,
      async onPaymentStarted(payment) {
        orderId = payment.orderId;
        await openPayments.remember(media.id, {...payment, product: {name: 'Film'}});
      },
      onPaymentSuccess: payment =>
        void finalizePayment(media, payment).then(({step}) => resolve(stepsTold[step] ?? 'refused')),
      onPaymentError: error => void openPurchases.release(orderId, error).then(() => reject(error)),
    }));
    const {Authorised, Pending, IdentifyShopper, RedirectShopper} = AdyenPaymentResultCode;
    const go = async (answer: ReturnType<typeof form.makePayment>): Promise<void> => {
      const {resultCode} = await answer;
      if (resultCode === Authorised || resultCode === Pending) return form.onSuccess(resultCode);
      if (resultCode === RedirectShopper) await history.leaveForBank(resumeFilm);
      if (resultCode !== IdentifyShopper) throw new AdyenResponseError('', {resultCode});
      const choice = await history.ask();
      if (choice === 'cancel') throw new Error(ErrorType.OperationCanceled);
      const details = {redirectResult: choice === 'confirm' ? 'confirmed' : 'refused'};
      return go(form.makePaymentDetails({details}));
    };
    go(form.makePayment({})).catch((error: unknown) => form.onFailure(error));
  });
}

const statusesTold: Partial<Record<SubscriptionStatus, Told>> = {
  [SubscriptionStatus.Started]: 'paid',
  [SubscriptionStatus.CreationInProgress]: 'unknown',
  [SubscriptionStatus.CreationIncomplete]: 'unknown',
};

const buyPlan =
  (productId: string, price: number) =>
  async (_: History, card: Card): Promise<Told> => {
    const displayData = {brand: 'visa', lastFourDigits: '4242', expiryMonth: 12, expiryYear: 2040};
    const method: CustomerPaymentMethod = {
      id: history.run.nextId(),
      type: 'card',
      paymentSystem: 'stripe',
      externalId: enterCard(card),
      displayData: {type: 'card', ...displayData},
    };
    history.account.paymentMethods.push(method);
    const {purchaseSubscription, confirmResumedPayment} = createSubscriptionPurchase({
      isStripe: true,
      getStripe: () => ({
        confirmCardPayment: ({clientSecret, paymentMethodId}) => confirmCard(clientSecret, paymentMethodId),
        retrieveLastPaymentError: async () => undefined,
      }),
      safeAwait: promise => promise,
    });
    const {paymentInfo} =
      (await mw.subscriptions.getUserSubscriptionsWithPaymentInfo()).find(
        own => own.productId === productId && own.order.orderStatus === OrderStatus.Unpaid,
      ) ?? {};
    const isAsked = paymentInfo?.extraParameters.paymentStatus === SubscriptionPaymentStatus.RequiresAction;
    // Who has an older page before him orders anew.
    if (isAsked && history.chance(0.8))
      return statusesTold[await confirmResumedPayment(paymentInfo)] ?? 'refused';
    const {subscriptionStatus} = await purchaseSubscription({
      productId,
      price,
      currency: 'EUR',
      paymentMethodId: PaymentMethodId.Stripe,
      customerPaymentMethod: {
        id: method.id,
        type: PaymentMethodType.Card,
        paymentSystem: PaymentSystem.Stripe,
        externalId: method.externalId ?? '',
        displayData,
      },
    });
    return statusesTold[subscriptionStatus] ?? 'refused';
  };

const [anna, ben, hana] = ['A1001', 'A1002', 'A1008'];
const hasFilm = ({orders}: Account) =>
  orders.some(({assetUid, orderStatus}) => assetUid === film.mediaId && orderStatus === 'DELIVERED');
const hasPlan =
  (...ids: number[]) =>
  ({subscriptions}: Account) =>
    subscriptions.some(({productId, status}) => ids.includes(productId) && status === 'active');
const {Stripe, Adyen} = PaymentMethodId;

const things: Record<string, Thing> = {
  'a film by Stripe': {
    account: anna,
    method: Stripe,
    isForm: true,
    buy: (_, card) => payByStripe(film, card),
    isOwned: hasFilm,
    prices: [7.99],
  },
  'an old order': {
    isForm: true,
    account: anna,
    method: Stripe,
    prepare: account =>
      account.orders.push({
        id: 77,
        productId: 14,
        productName: 'Film',
        assetUid: film.mediaId,
        paymentMethodId: 'stripe',
        currency: 'EUR',
        amount: 7.99,
        creationDate: new Date(Date.now() - 30 * 24 * 60 * minute).toISOString(),
        orderStatus: 'PAYMENT_FAILED',
      }),
    async buy(_, card) {
      const order = await mw.catalog.getOrderById('77');
      const isOffered = history.chance(0.7) && mw.payment.isOrderRepaymentAllowed(order);
      return payByStripe(isOffered ? order : film, card);
    },
    isOwned: hasFilm,
    prices: [7.99],
  },
  'a film by Adyen': {
    isForm: true,
    account: anna,
    method: Adyen,
    buy: payByAdyen,
    isOwned: hasFilm,
    prices: [7.99],
  },
  'a plan': {account: ben, method: Stripe, buy: buyPlan('31', 7.99), isOwned: hasPlan(31), prices: [7.99]},
  'a plan by Adyen': {
    account: ben,
    method: Adyen,
    isForm: true,
    async buy() {
      history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'Pending'] as const);
      const order = await mw.payment.createOrder({productId: '31', currency: 'EUR', offeredPrice: 7.99});
      const id = history.run.nextId();
      history.account.paymentMethods.push({id, type: 'maestro', paymentSystem: 'adyen', externalId: null});
      const customerPaymentMethod = {
        id,
        type: PaymentMethodType.Maestro,
        paymentSystem: PaymentSystem.Adyen,
      } as const;
      const started = await mw.subscriptions
        .startSubscription({order, customerPaymentMethod})
        .catch(async (error: unknown) => {
          if (!(error instanceof AdyenPaymentConfirmationRequiredError)) throw error;
          const choice = await history.ask();
          if (choice === 'cancel') throw new Error(ErrorType.OperationCanceled);
          const redirectResult = choice === 'confirm' ? 'confirmed' : 'refused';
          return confirmMaestroPurchase(order.id, {redirectResult});
        });
      return (started && statusesTold[started.subscriptionStatus]) ?? 'refused';
    },
    isOwned: hasPlan(31),
    prices: [7.99],
  },
  'an add-on': {
    account: anna,
    method: Stripe,
    buy: buyPlan('41', 9.99),
    isOwned: hasPlan(41),
    prices: [9.99],
  },
  'a change of plan': {
    account: anna,
    method: Stripe,
    async buy() {
      const userSubscriptionId = history.account.subscriptions[0]?.id ?? '';
      const change = {productId: '33', userSubscriptionId, currency: 'EUR'};
      const {prorationPreviewToken} = await mw.subscriptions.getProration({...change, amount: 15.99});
      const update = {...change, offeredPrice: 15.99, immediateUpgrade: true, prorationPreviewToken};
      await mw.subscriptions.updateSubscription(update);
      return 'paid';
    },
    isOwned: hasPlan(33),
    prices: undefined,
  },
  'a bill': {
    account: hana,
    method: Adyen,
    async buy() {
      const bill = mw.subscriptions.getPendingPayment(await mw.subscriptions.getPayments({}));
      if (!bill) return 'held';
      history.bankAnswers(['Authorised', 'Refused', 'IdentifyShopper', 'Pending'] as const);
      const paid = await mw.subscriptions.payForBilling({paymentId: bill.id, externalData: {}});
      let {adyenResponse} = paid;
      if (judge(adyenResponse?.resultCode) === 'open') {
        const choice = await history.ask();
        if (choice === 'cancel') return 'refused';
        const details = {redirectResult: choice === 'confirm' ? 'confirmed' : 'refused'};
        const orderId = paid.payment?.orderId ?? '';
        adyenResponse = await mw.payment.confirmAdyenPayment({orderId, details});
      }
      const outcome = judge(adyenResponse?.resultCode);
      return outcome === 'paid' || outcome === 'refused' ? outcome : 'unknown';
    },
    isOwned: ({payments}) => payments.every(({status}) => status === 'SUCCESS'),
    prices: [7.99],
  },
  // The query back office, in brief: what goes on the bill is there at once.
  'a film on the bill': {
    account: anna,
    method: PaymentMethodId.Billing,
    isForm: true,
    async buy() {
      if ((await readBilled()).isEntitled) return 'held';
      await mw.catalog.purchase(PurchaseMethod.Billing, {productId: '14', offerId: '1'});
      return 'paid';
    },
    isOwned: hasFilm,
    prices: [7.99],
  },
  'a gift': {
    account: ben,
    method: Stripe,
    async buy() {
      await mw.catalog.purchase(PurchaseMethod.Voucher, {voucher: 'GIFT3', load: false});
      return 'paid';
    },
    isOwned: hasPlan(32),
    prices: [],
  },
  'a discount': {
    account: anna,
    method: Stripe,
    async buy() {
      const userSubscriptionId = history.account.subscriptions[0]?.id ?? '';
      await mw.subscriptions.redeemUserSubscriptionVoucher({userSubscriptionId, voucherCode: 'WELCOME20'});
      return 'paid';
    },
    isOwned: ({subscriptions}) => subscriptions[0]?.voucher?.code === 'WELCOME20',
    prices: [],
  },
};

const call = async (path: string, init: RequestInit) => {
  const response = await send(`${origin}/${path}`, init);
  if (response.ok) return;
  const {status} = response;
  throw status < 500
    ? new Error(ErrorType.BOBadResponse, '', 'Refused')
    : new Error(ErrorType.BOServerError, `${status}`);
};

async function readBilled() {
  await call('geo', {});
  return Object.assign(new ProductObject('14'), {
    entitlementState: hasFilm(history.account) ? EntitlementState.Entitled : EntitlementState.NotEntitled,
  });
}

const billing = {
  getProductById: readBilled,
  async purchase() {
    await call('bank/bill', {method: 'POST'});
    return {productId: '14'};
  },
};

/** Takes effect between the way there and the way back. */
function putOnBill() {
  const {account, run} = history;
  const id = run.nextId();
  const [orderStatus, amount] = ['DELIVERED', 7.99] as const;
  run.charges.push({orderId: id, amount, currency: 'EUR'});
  account.orders.push({
    id,
    productId: 14,
    productName: 'Film',
    assetUid: film.mediaId,
    paymentMethodId: 'billing',
    currency: 'EUR',
    amount,
    creationDate: new Date().toISOString(),
    orderStatus,
  });
}

// What each page has of its own

const perPage = <T extends object>(create: () => T) => {
  const made = new WeakMap<Page, T>();
  return () => {
    const page = Page.now;
    const known = made.get(page);
    if (known) return known;
    const created = create();
    made.set(page, created);
    return created;
  };
};

const getAdapter = perPage(() => {
  const adapter = new CRV8Adapter();
  void adapter.setParameters();
  return adapter;
});
const getPayment = perPage(() => {
  const payment = new DefaultPaymentModule();
  payment.paymentMethods = [createPaymentMethod(history.thing.method)];
  return payment;
});
const getSubscriptions = perPage(
  () =>
    new Subscriptions({
      configurationProvider: () => mw.configuration,
      paymentModuleProvider: () => mw.payment,
      isAnonymous: () => false,
    }),
);

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const)
    vi.spyOn(Log, level).mockImplementation(
      (...a: unknown[]) =>
        void (env['VERBOSE'] && process.stderr.write(`LOG ${a.map(String).join(' ').slice(0, 300)}\n`)),
    );
  deviceInfo.getDeviceName = () => 'Living room';
  vi.spyOn(networkInfo, 'fetch').mockResolvedValue({isConnected: true, isInternetReachable: true});
  vi.spyOn(openPurchases, 'watch').mockResolvedValue();
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date']});
  const request = {method: 'GET', address: '/zvfd-deploy-override.json', headers: {}, body: Buffer.from('')};
  const {request: asked, reply} = await operator.answer(request, origin);
  zvff.resetConfig();
  zvff.applyConfig(JSON.parse(fillReply(asked, reply).whole.toString()));
  vi.stubGlobal('fetch', send);
  const catalog = new Catalog();
  catalog.refreshCache = async () => {};
  installMw({
    configuration: new Configuration(),
    customer: {
      currentProfile: undefined,
      getProfile: () => fake<Profile>({isPCEnabled: false, showAdultContent: true}),
      on: () => {},
      off: () => {},
    },
    inactivityMonitor: {idleTimeMs: 0},
    bo: {isLoggedIn: true, isLoggedIntoAnIncompleteAccount: () => false, on: () => {}},
    catalog,
    get payment() {
      return getPayment();
    },
    get subscriptions() {
      return getSubscriptions();
    },
  });
  setBoProxy(
    fake<BOProxy>({
      sso: {
        getBoUrl: async () => `${origin}/bo`,
        getToken: async () => history.token,
        invalidateToken: () => {},
        getCountryCode: () => null,
        getUserAccountGroups: () => null,
        getIdentity: () => new CustomerIdentity(history.thing.account),
      },
      get bo() {
        const isBilled = history.thing.method === PaymentMethodId.Billing;
        return isBilled ? fake<BOProxy['bo']>(billing) : getAdapter();
      },
    }),
  );
});
afterAll(() => void vi.useRealTimers());

const settle = async () => {
  await until(Promise.all(history.openPages.map(page => page.run(openPurchases.settle))));
};

/** What one person does next. */
async function move(): Promise<void> {
  const {openPages, questions, pick, note} = history;
  const page = pick(openPages);
  const asking = [...questions.keys()].filter(({isClosed}) => !isClosed);
  const moves: Record<string, () => void | Promise<void>> = {
    press: () => void history.press(page, pick(['good', 'good', 'asking', 'refused'])),
    pressTwice: () => {
      for (const each of [page, pick(openPages)]) void history.press(each, pick(['good', 'asking']));
    },
    tab: () => void history.open(page.device),
    device: () => void history.open(new Device()),
    reload() {
      page.close();
      history.open(page.device);
    },
    signOut() {
      for (const each of openPages.filter(({device}) => device === page.device)) each.close();
      for (const key of page.device.items.keys()) if (key.startsWith('app:')) page.device.items.delete(key);
      history.open(page.device);
    },
    async wait() {
      await pass(pick([20 * second, 3 * minute, 20 * minute]));
      await settle();
    },
  };
  const names = ['press', 'press', 'press', 'pressTwice', 'wait', 'tab', 'device', 'reload', 'signOut'];
  const name = asking.length > 0 && history.chance(0.5) ? 'answer' : pick(names);
  note(`${history.pages.indexOf(page)} ${name}`);
  if (name === 'answer') {
    const asked = pick(asking);
    questions.get(asked)?.(pick(['confirm', 'confirm', 'confirm', 'refuse', 'cancel']));
    questions.delete(asked);
  } else await moves[name]?.();
  await pass(pick([10, 45, 100, second, 5 * second]));
}

/** Banks decide, and every browser is opened once more. */
async function comeToRest(): Promise<void> {
  const {run, account} = history;
  history.calmDown();
  await pass(20 * minute);
  for (const payment of account.payments.filter(({isUndecided}) => isUndecided))
    finishPayment(run, account, payment, history.chance(0.5));
  for (const device of new Set(history.pages.map(page => page.device))) history.open(device);
  for (const time of [second, 3 * minute, 20 * minute, 25 * 60 * minute, 3 * minute]) {
    await pass(time);
    await settle();
  }
}

async function play(seed: number, name: string): Promise<string[]> {
  const thing = things[name];
  if (!thing) throw new TypeError(`No ${name}`);
  // What an earlier history still waited for must not meddle with this one.
  vi.clearAllTimers();
  vi.setSystemTime(Date.UTC(2031, 4, 7, 12));
  history = new History(seed, thing);
  const {run, account, told, log} = history;
  const before = run.charges.length;
  const moves = 1 + Math.floor(history.chance(1) ? Number(history.pick([1, 2, 3, 4, 5])) : 0);
  for (let index = 0; index < moves; index++) await move();
  await comeToRest();

  const charges = run.charges.slice(before).map(({amount}) => amount);
  const isOwned = thing.isOwned(account);
  const broken: string[] = [];
  if (charges.length > 1) broken.push(`charged ${charges.join(' and ')}`);
  if (charges.length > 0 && !isOwned) broken.push('charged, and not delivered');
  if (told.includes('paid') && !isOwned) broken.push('called paid, and is not');
  const refused = told.filter(each => each === 'refused' || each === 'held');
  const isCalledRefused = refused.length === Math.max(told.length, history.presses);
  if (charges.length > 0 && isCalledRefused) broken.push('paid, and called refused');
  if (thing.prices && charges.some(amount => !thing.prices?.includes(amount))) broken.push('another price');
  if (!isOwned) {
    const page = history.open(new Device());
    note: for (const _ of [1, 2]) {
      await until(history.press(page, 'good'));
      await pass(3 * minute);
      await settle();
      if (thing.isOwned(account)) break note;
    }
    if (!thing.isOwned(account)) broken.push('cannot be bought any more');
  }
  return broken.length > 0 ? [`${name} ${seed}: ${broken.join('; ')}`, ...log, `told ${told.join()}`] : [];
}

it(`${count} histories`, {timeout: 3_600_000}, async () => {
  const names = env['THING'] ? [env['THING']] : Object.keys(things);
  const broken: string[][] = [];
  const seeds = Array.from({length: count}, (_, index) => firstSeed + index);
  for (const seed of [...remembered, ...seeds]) {
    if (broken.length === 5) break;
    const report = await play(seed, names[seed % names.length] ?? '');
    if (report.length > 0) broken.push(report);
  }
  expect(broken.map(report => report.join('\n')).join('\n\n')).toBe('');
});
