/*
 * Plays purchases against a simulated operator on a fake clock, some from a fixed table and some
 * drawn at random from a seed. For each, play resets the clock and the shared state, lets the
 * steps act on a History, brings everything to rest and has judgeEnd list the rules that were
 * broken. Many pages live in one process: whatever belongs to a page is looked up by Page.now, and
 * the current history by History.current, at the moment of use. Histories must therefore run one
 * after another, and the setup in beforeAll must come first.
 */
import {AsyncResource} from 'node:async_hooks';
import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device';
import {networkInfo} from '@/foundation/device/networkInfo';
import {EntitlementState} from '@/foundation/domain';
import {outages} from '@/foundation/http/outages';
import type {Reattempts} from '@/foundation/http/Reattempts';
import {CRV8Adapter} from '@/mw/bo-proxy/bo/crv8/CRV8Adapter';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Catalog} from '@/mw/catalog/Catalog';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import type {Profile} from '@/mw/customer/Profile';
import type {Middleware} from '@/mw/Middleware';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {setUpPayments} from '@/mw/startup/setUpPayments';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import {finishPayment} from '@/operator/accounts/billing';
import type {Choice} from '@/operator/bank/controls';
import {fillReply} from '@/operator/http/sendReply';
import {brandBuildConfig} from '@/packages/brand/current';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {DefaultPaymentModule} from './DefaultPaymentModule';
import {openPurchases, settleAll} from './openPurchases';
import {PaymentMethodId} from './PaymentMethod';
import type {PaymentModule} from './PaymentModule';
import {UnauthenticatedPaymentModule} from './UnauthenticatedPaymentModule';
import {
  hasFilm,
  History,
  minute,
  operator,
  origin,
  pass,
  second,
  wait,
  type Card,
  type FaultName,
  type Thing,
} from '@/testing/purchases/History';
import {Device, Page} from '@/testing/purchases/pages';
import {things} from '@/testing/purchases/things';
// What the product loads when it is needed must be there: no time passes for it.
import './redeemCode';
import './title/payTitleOrder';
import '../bo-proxy/bo/crv8/billingOperations';
import '../subscriptions/paidOperations';

// vi.mock is lifted above the imports, so each factory imports what it needs by itself instead of
// using a name from the top of the module.
vi.mock('@/platform/keyValueStore/openKeyValueStore', async () => {
  const {openKeyValueStore} = await import('@/testing/purchases/pages');
  return {openKeyValueStore};
});
vi.mock('@/platform/otherTabs/inTurn', async () => {
  const {inTurn} = await import('@/testing/purchases/pages');
  return {inTurn};
});
vi.mock('./pageMemory', async () => {
  const {pageMemory} = await import('@/testing/purchases/pages');
  return {pageMemory};
});
vi.mock('@/foundation/http/Reattempts', async importOriginal => {
  const original = await importOriginal<{Reattempts: typeof Reattempts}>();
  return {
    // What a page asks again, it asks for itself.
    Reattempts: class extends original.Reattempts {
      /**
       * bind keeps the async context of the caller. Otherwise the read could later run as
       * whichever page happens to set it off, and use that page's adapter and payment module.
       */
      override schedule(read: () => void) {
        super.schedule(AsyncResource.bind(read));
      }
    },
  };
});
vi.mock('@/operator/bank/controls', () => ({
  // Looked up at each call, since no history exists yet when the mock is set up.
  askCardHolder: () => History.current.ask(),
  cardFields: () => {},
}));

// Short histories of what customers do in their tabs and on their devices while servers, banks and networks fail. After
// each, when all has worked again for an hour, a few sentences must hold. HISTORIES says how many are played, SEED which
// is the first.

const {env} = process;
const count = Number(env['HISTORIES'] ?? 300);
const firstSeed = Number(env['SEED'] ?? 1);

/**
 * Not among the faked timers below, so a turn of the event loop really passes and pending promises
 * can go on while the fake clock stands still.
 */
const {setImmediate: nextTurn} = globalThis;

/**
 * Drives the fake clock until the promise is settled. Each turn first lets promises run and then
 * jumps to the next timer, so no time passes once the result is there. A rejection ends the loop
 * as well and reaches the caller through the returned promise. After 20,000 turns it counts as
 * hanging, and the log of the history is thrown.
 */
async function until<T>(promise: Promise<T>): Promise<T> {
  let isDone = false;
  const mark = () => void (isDone = true);
  promise.then(mark, mark);
  for (let turn = 0; turn < 20_000; turn++) {
    await new Promise(resolve => nextTurn(resolve));
    if (isDone) return promise;
    if (vi.getTimerCount() > 0) vi.advanceTimersToNextTimer();
  }
  throw new TypeError(`It never ends:\n${History.current.log.join('\n')}`);
}

// What each page has of its own

const perPage = <T extends object>(create: () => T) => {
  // Creates the object when a page first asks for it and returns the same one from then on. Page
  // is the key, so a reloaded page starts with new objects, and a page that is gone can be
  // collected with its own.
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
  // Not awaited, because perPage hands out its objects synchronously.
  void adapter.setParameters();
  return adapter;
});
/**
 * The payment side of one page. It begins with the module for somebody not signed in, and
 * setUpPayments replaces that through initializePaymentModule.
 */
const getStart = perPage(() => {
  const start = {
    payment: new UnauthenticatedPaymentModule() as PaymentModule,
    middleware: fake<Middleware>({
      start: {signal: new AbortController().signal},
      parts: {modules: {payment: async () => new DefaultPaymentModule()}},
      async initializePaymentModule(payment: PaymentModule) {
        // Set before initialize is awaited, so that getPayment already returns the new module
        // while it is still learning the payment methods.
        start.payment = payment;
        await payment.initialize(configuration);
      },
      subscriptions: {initialize: async () => {}},
    }),
  };
  return start;
});
const getPayment = () => getStart().payment;
const getSubscriptions = perPage(
  () =>
    new Subscriptions({
      // Functions rather than values: the configuration is made in beforeAll, and the payment
      // module of a page changes during its start.
      configurationProvider: () => getConfiguration(),
      paymentModuleProvider: () => getPayment(),
      isAnonymous: () => false,
    }),
);
let configuration: Configuration;
const getConfiguration = () => configuration;

const watching = new WeakSet<Page>();

/** Each page has its own record. */
async function watch(): Promise<void> {
  // Kept in a constant so that the page marked at the start is the one released at the end. A
  // second call in between returns at once, and a call after the end settles anew.
  const page = Page.now;
  if (watching.has(page)) return;
  watching.add(page);
  await settleAll(wait);
  watching.delete(page);
}

/**
 * Turns a bad status into the errors of the back office: 403 becomes a refusal, a BOBadResponse,
 * while 502 becomes a BOServerError with '502' as its message. A request that fails without any
 * response rejects with its own error.
 */
const call = async (path: string, init: RequestInit) => {
  const response = await fetch(`${origin}/${path}`, init);
  if (response.ok) return;
  const {status} = response;
  throw status < 500
    ? new Error(ErrorType.BOBadResponse, '', 'Refused')
    : new Error(ErrorType.BOServerError, `${status}`);
};

/** As after a sign-in: a page is there soon, and sells as soon as it knows how he can pay. */
async function startPage(): Promise<void> {
  // Not awaited: settling what an earlier page left open can take long, and the page should be
  // able to sell meanwhile.
  void openPurchases.watch();
  await setUpPayments(getStart().middleware);
  await getPayment().whenMethodsKnown();
}

/** The query back office, in brief. */
const billing = {
  getPaymentMethods: () => getAdapter().getPaymentMethods(),
  async getProductById() {
    // The answer is not used. The request is there so that reading the product takes time and can
    // fail like any other request.
    await call('geo', {});
    return Object.assign(new ProductObject('14'), {
      entitlementState: hasFilm(History.current.account)
        ? EntitlementState.Entitled
        : EntitlementState.NotEntitled,
    });
  },
  async purchase() {
    await call('bank/bill', {method: 'POST'});
    return {productId: '14'};
  },
};

beforeAll(async () => {
  // Logs go into the history when VERBOSE is set, cut to 300 characters. The optional call covers
  // what is logged before the first history exists.
  for (const level of ['debug', 'info', 'warn', 'error'] as const)
    vi.spyOn(Log, level).mockImplementation(
      (...a: unknown[]) =>
        void (env['VERBOSE'] && History.current?.note(`LOG ${a.map(String).join(' ').slice(0, 300)}`)),
    );
  deviceInfo.getDeviceName = () => 'Living room';
  // Being online depends on the device of the page that asks, so one device can be cut off while
  // another goes on buying.
  vi.spyOn(networkInfo, 'fetch').mockImplementation(async () => {
    const isConnected = !Page.now.device.isOffline;
    return {isConnected, isInternetReachable: isConnected};
  });
  vi.spyOn(openPurchases, 'watch').mockImplementation(watch);
  // Date is faked together with the timers: the code under test compares ages of orders with the
  // clock, and both have to move together.
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date']});
  const request = {method: 'GET', address: '/zvfd-deploy-override.json', headers: {}, body: Buffer.from('')};
  const {request: asked, reply} = await operator.answer(request, origin);
  // Emptied first, so that the settings which apply are those the simulated operator serves for
  // this origin.
  zvff.resetConfig();
  zvff.applyConfig(JSON.parse(fillReply(asked, reply).whole.toString()));
  // The history is looked up for each request, so one stub serves them all.
  vi.stubGlobal('fetch', (address: string | URL, init?: RequestInit) => History.current.send(address, init));
  const catalog = new Catalog();
  catalog.refreshCache = async () => {};
  configuration = new Configuration();
  installMw({
    configuration,
    customer: {
      currentProfile: undefined,
      getProfile: () => fake<Profile>({isPCEnabled: false, showAdultContent: true}),
      on: () => {},
      off: () => {},
    },
    inactivityMonitor: {idleTimeMs: 0},
    bo: {isLoggedIn: true, isLoggedIntoAnIncompleteAccount: () => false, on: () => {}},
    catalog,
    // Getters, because the answer depends on the page that asks. A plain value would give every
    // page the module of the first one.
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
        getToken: async () => History.current.token,
        invalidateToken: () => true,
        getCountryCode: () => null,
        getUserAccountGroups: () => null,
        // The id of the customer is part of the key of his record of open purchases, so it has to
        // follow the account of the current history.
        getIdentity: () => new CustomerIdentity(History.current.thing.account),
      },
      get bo() {
        // Decided at each access: what is paid on the bill goes to the brief back office above,
        // everything else to the adapter of the page.
        const isBilled = History.current.thing.method === PaymentMethodId.Billing;
        return isBilled ? fake<BOProxy['bo']>(billing) : getAdapter();
      },
    }),
  );
});
afterAll(() => void vi.useRealTimers());

/**
 * The device and what it stores stay, while the objects from perPage are made anew.
 */
function reload(history: History, page: Page): Page {
  page.close();
  return history.open(page.device);
}

/** What one person does next, at whichever moment of what he has begun. */
async function move(history: History): Promise<void> {
  const {openPages, questions, pick, note, chance} = history;
  const page = pick(openPages);
  // A question on a closed page can no longer be answered.
  const asking = [...questions.keys()].filter(({isClosed}) => !isClosed);
  const moves: Record<string, () => void | Promise<void>> = {
    // Started and not awaited, so that the next move can fall into the middle of the payment.
    // 'good' stands twice and comes up in half of the presses.
    press: () => void history.press(page, pick<Card>(['good', 'good', 'asking', 'refused'])),
    pressTwice() {
      // The second press may hit the same page or another one, which covers both a double click
      // and two tabs or devices.
      for (const each of [page, pick(openPages)]) void history.press(each, pick<Card>(['good', 'asking']));
    },
    tab: () => void history.open(page.device),
    device: () => void history.open(new Device()),
    reload: () => void reload(history, page),
    close() {
      // The last page stays open, as the next move has to pick one.
      if (openPages.length > 1) page.close();
    },
    noNetwork: () => page.device.disconnect(pick([10 * second, 3 * minute])),
    // Drawn anew each time, so the same move can also make room again.
    fullStore: () => void (page.device.isFull = chance(0.3)),
    signOut() {
      // All tabs of the device close before the keys go, so that no open page is left with a
      // sign-in that has been removed. Items under other keys stay on the device.
      for (const each of openPages.filter(({device}) => device === page.device)) each.close();
      for (const key of page.device.items.keys()) if (key.startsWith('app:')) page.device.items.delete(key);
      history.open(page.device);
    },
    wait: () => pass(pick([20 * second, 3 * minute, 20 * minute])),
    operator: () => history.sellOtherwise(),
  };
  const interruptions = [
    'wait',
    'operator',
    'operator',
    'tab',
    'device',
    'reload',
    'close',
    'noNetwork',
    'fullStore',
    'signOut',
  ];
  // While the bank asks, 40% of the moves are answers. The remaining 60% are split evenly, giving
  // 30% presses and 30% interruptions. Before the first press there is nothing to interrupt, so it
  // must be a press.
  const name =
    asking.length > 0 && chance(0.4)
      ? 'answer'
      : chance(0.5) || history.presses.length === 0
        ? pick(['press', 'press', 'press', 'pressTwice'])
        : pick(interruptions);
  if (name === 'answer')
    history.answer(pick(asking), pick<Choice>(['confirm', 'confirm', 'confirm', 'refuse', 'cancel']));
  else {
    if (!name.startsWith('press')) note(`${history.pages.indexOf(page)} ${name}`);
    await moves[name]?.();
  }
  // Three of the six choices are 100 ms or less, so that the next move often lands within a
  // running request. The longest, 4 to 20 s, share one choice and come up in a sixth of the cases.
  await pass(pick([10, 45, 100, second, 5 * second, pick([4, 8, 14, 20]) * second]));
}

/** Banks decide within some minutes, and every browser is open for an hour. */
async function comeToRest(history: History): Promise<void> {
  // The order matters: the faults stop first, then the payments still open get their decision, and
  // then each device gets a fresh page that can find out about it within the hour.
  const {run, account} = history;
  history.calmDown();
  await pass(3 * minute);
  // A decision of false set by a step is kept, since ?? falls back to chance just for null and
  // undefined.
  for (const payment of account.payments.filter(({isUndecided}) => isUndecided))
    finishPayment(run, account, payment, history.decision ?? history.chance(0.5));
  for (const device of new Set(history.pages.map(page => page.device))) history.open(device);
  await pass(60 * minute);
}

/**
 * Returns one sentence for each broken rule, and an empty list if all hold. `before` is the number
 * of charges at the start, so that earlier ones are not held against this history.
 */
async function judgeEnd(history: History, before: number): Promise<string[]> {
  const {thing, account, run, told, presses} = history;
  const charges = run.charges.slice(before).map(({amount}) => amount);
  const isOwned = thing.isOwned(account);
  const broken: string[] = [];
  if (charges.length > 1) broken.push(`charged ${charges.join(' and ')}`);
  // What no page knows any more is delivered as soon as he wants to buy it again.
  const isForgotten = history.pages.some(({device}) => device.hasForgotten);
  if (charges.length > 0 && !isOwned && !isForgotten) broken.push('charged, and not delivered');
  if (told.includes('paid') && !isOwned) broken.push('called paid, and is not');
  // Being held back counts like a refusal: whoever heard nothing but these two must not have been
  // charged.
  const areAllRefused = presses.every(press => press.told === 'refused' || press.told === 'held');
  if (charges.length > 0 && areAllRefused) broken.push('paid, and called refused');
  // Each price is asked for once only.
  const isConfirmed = (amount: number) => history.confirmed.has(amount);
  if (!charges.every(isConfirmed))
    broken.push(`charged ${charges.join()}, and confirmed ${[...history.confirmed].join()}`);
  // Asked within each page, because getPayment answers for the page it runs in.
  if (!history.openPages.every(page => page.run(() => getPayment().methodsKnown)))
    broken.push('a page never learns how he can pay');
  const here = history.openPages.at(-1) ?? history.open(new Device());
  const open = await until(here.run(openPurchases.list));
  if (open.length > 0) broken.push(`in progress for ever: ${JSON.stringify(open)}`);
  if (isOwned) return broken;
  history.note('buys at last');
  // Whoever does not own it yet must be able to buy it with a good card. The reload gives him a
  // page that remembers nothing from before.
  await until(history.press(reload(history, here), 'good'));
  await pass(3 * minute);
  if (!thing.isOwned(account)) broken.push('cannot be bought any more');
  // Counted from the start again: if an earlier charge was forgotten, this last press has to
  // deliver what was paid, and a second charge is an error.
  const all = run.charges.slice(before).map(({amount}) => amount);
  if (all.length > 1 || !all.every(isConfirmed)) broken.push(`charged ${all.join(' and ')} at last`);
  return broken;
}

/**
 * Plays one history and returns an empty string if all rules held, otherwise a report with the
 * name, the seed and the log, from which it can be repeated.
 */
async function play(
  name: string,
  thing: Thing,
  seed: number,
  go: (history: History) => Promise<void>,
  faults?: number,
) {
  // What an earlier history still waited for must not meddle with this one.
  vi.clearAllTimers();
  // The same start for each history, so that a seed does not depend on the day or on what was
  // played before it.
  vi.setSystemTime(Date.UTC(2031, 4, 7, 12));
  // The record of outages belongs to the module and would carry over from the history before.
  outages.note(true);
  outages.clear();
  // The method by which the thing is paid is the one method this build offers.
  brandBuildConfig.platforms.web = {features: {PaymentMethods: [thing.method]}};
  const history = new History(seed, thing, startPage, faults);
  const before = history.run.charges.length;
  await go(history);
  await comeToRest(history);
  const broken = await judgeEnd(history, before);
  return broken.length > 0
    ? `${name} ${seed}: ${broken.join('; ')}\n${history.log.join('\n')}\ntold ${history.told.join()}`
    : '';
}

type Step = (history: History) => unknown;

/**
 * The first page ever opened, even if it is closed by now.
 */
const first = ({pages}: History) => pages[0] ?? new Page(new Device());
/**
 * Does not wait for the payment, so the next step acts while it runs. `where` is evaluated when
 * the step is played, which is when inOtherTab or onOtherDevice opens its page.
 */
const buy =
  (card: Card = 'good', where = first): Step =>
  history =>
    void history.press(where(history), card);
const inOtherTab = (history: History) => history.open(first(history).device);
const onOtherDevice = (history: History) => history.open(new Device());
const after =
  (ms: number): Step =>
  () =>
    pass(ms);
/**
 * Answers the questions of all pages in the same way, a second apart.
 */
const answer =
  (choice: Choice): Step =>
  async history => {
    for (const page of history.questions.keys()) {
      history.answer(page, choice);
      await pass(second);
    }
  };
/**
 * Must stand before the step whose request it is meant to hit.
 */
const next =
  (path: string, fault: FaultName): Step =>
  ({planned}) =>
    void planned.push({path, fault});
const noNetwork =
  (ms: number): Step =>
  history =>
    first(history).device.disconnect(ms);

const sellOtherwise: Step = history => history.sellOtherwise();

/** Presses whatever leads on, until he has it. */
const insist =
  (ms: number): Step =>
  async history => {
    const isThere = () => history.thing.isOwned(history.account);
    // Each round presses, waits, confirms what the bank asks and waits again. Without a question
    // it takes 2 s, so a limit of 5 s gives three rounds, begun at 0, 2 and 4 s.
    for (const end = Date.now() + ms; Date.now() < end && !isThere(); await pass(second)) {
      await buy()(history);
      await pass(second);
      await answer('confirm')(history);
    }
    expect(isThere(), history.log.join('\n')).toBe(true);
  };

const [start, confirmation] = ['subscription/start', 'bank/confirm-card-payment'];
/**
 * The bank asks at the first try and takes the next 99, so that pressing again and again does not
 * use up the planned results.
 */
const askThenTake: Step = ({results}) =>
  void results.push('IdentifyShopper', ...Array<'Authorised'>(99).fill('Authorised'));
/**
 * Twenty moments from 0 to 760 ms after the press, 40 ms apart. The seed picks one, so the cut
 * falls on different steps of the payment.
 */
const cuts = Array.from({length: 20}, (_, index) => 40 * index);
const plans = ['a plan', 'a plan with a code', 'an add-on'] as const;
const gateways = ['gateway gives up (502)', 'gateway gives up (504)'] as const;

const isThere: Step = history =>
  expect(history.thing.isOwned(history.account), history.log.join('\n')).toBe(true);

/** Each has ended badly once, in one of the ways in which it can go on. */
const known: [string, readonly (keyof typeof things)[], Step[]][] = [
  [
    'he pays in both ways while the bank asks',
    ['what is owed'],
    [buy('asking'), after(second), buy('asking', inOtherTab), after(second), answer('confirm')],
  ],
  [
    'the bank asks about the new card of a running plan',
    ['another card'],
    [buy('asking'), after(second), answer('confirm'), after(second), isThere],
  ],
  [
    'the network is gone when he refuses at the bank',
    ['what is owed', ...plans],
    [buy('asking'), after(4 * second), noNetwork(3 * minute), answer('refuse')],
  ],
  [
    'three tabs ask, and he refuses in all',
    ['what is owed', ...plans],
    [
      buy('asking'),
      ...[1, 2].flatMap(() => [after(second), buy('asking', inOtherTab)]),
      after(second),
      answer('refuse'),
    ],
  ],
  ...gateways.map((fault): (typeof known)[number] => [
    `the bank has the money, though its ${fault}`,
    ['an old order', 'a film by Stripe', 'what is owed', ...plans],
    [next(confirmation, fault), buy('asking'), after(second), answer('confirm')],
  ]),
  [
    'another device buys while the bank asks',
    [...plans, 'a plan by Adyen', 'a film by Stripe'],
    [buy('asking'), after(second), buy('asking', onOtherDevice)],
  ],
  ...[10 * second, 3 * minute].map((ms): (typeof known)[number] => [
    `the network is gone for ${ms / second} s while the bank asks`,
    ['what is owed', ...plans],
    [buy('asking'), after(6 * second), noNetwork(ms), answer('confirm')],
  ]),
  ...(['turned away', 'lost on the way', 'broken down'] as const).map((fault): (typeof known)[number] => [
    `its start is ${fault}, and he leaves`,
    [...plans, 'a plan by Adyen'],
    [
      next(start, fault),
      buy(),
      after(3 * second),
      history => first(history).close(),
      after(20 * minute),
      buy('good', onOtherDevice),
    ],
  ]),
  ...(['turned away', 'lost on the way', 'broken down'] as const).map((fault): (typeof known)[number] => [
    `its start is ${fault}`,
    [...plans, 'a plan by Adyen'],
    [next(start, fault), buy()],
  ]),
  [
    'another tab pays while the bank asks',
    ['a bill', 'a plan by Adyen', 'a film by Adyen', ...plans],
    [buy('asking'), after(4 * second), buy('good', inOtherTab)],
  ],
  [
    'the store is full, and the payment takes long',
    ['a film by Adyen', 'a film by Stripe'],
    [history => void (first(history).device.isFull = true), next('payments/public', 'very slow'), buy()],
  ],
  [
    'the store is full, and he reloads before he hears of his payment',
    ['a film by Stripe', 'a film by Adyen'],
    [
      history => void (first(history).device.isFull = true),
      next(confirmation, 'gateway gives up (504)'),
      next('payments/public', 'slow'),
      buy(),
      after(5 * second),
      history => void reload(history, first(history)),
    ],
  ],
  [
    'he confirms late, and the gateway gives up',
    ['what is owed', ...plans],
    [buy('asking'), after(13 * minute), next(confirmation, 'gateway gives up (504)'), answer('confirm')],
  ],
  [
    'two tabs pay in the same moment',
    ['an old order', 'a film by Stripe', 'a film by Adyen', ...plans],
    [buy(), after(45), buy('good', inOtherTab), after(100), buy('good', inOtherTab)],
  ],
  [
    'the network is gone for 10 s at any step, and he goes on pressing',
    ['a film by Stripe', 'a film by Adyen', 'a plan', 'a plan by Adyen'],
    [
      askThenTake,
      buy('asking'),
      history => pass(history.pick(cuts)),
      noNetwork(10 * second),
      insist(2 * minute + 10 * second),
    ],
  ],
  [
    'the network is gone when he answers his bank, which never hears of it',
    ['a film by Adyen', 'a plan by Adyen'],
    [askThenTake, buy(), after(second), noNetwork(10 * second), answer('confirm'), insist(20 * second)],
  ],
  [
    'the second try of a form is answered late',
    ['a plan by Adyen'],
    [
      ({results}) => void results.push('IdentifyShopper', 'Authorised'),
      buy(),
      after(second),
      answer('refuse'),
      after(second),
      next(start, 'slow'),
      buy(),
    ],
  ],
  [
    'he refuses, tries again, and the bank refuses later',
    ['a plan by Adyen'],
    [
      history => {
        // The first try makes the bank ask, the second is left pending.
        history.results.push('IdentifyShopper', 'Pending');
        // Read in comeToRest, where the pending payment is then refused for certain instead of by
        // chance.
        history.decision = false;
      },
      buy(),
      after(second),
      answer('refuse'),
      after(second),
      buy(),
    ],
  ],
  [
    'it is refused, taken in by the bank, and refused again',
    ['a bill', 'a film by Adyen', 'a plan by Adyen'],
    [
      history => {
        // The first try is refused at once, and the second is pending until comeToRest refuses it
        // as well.
        history.results.push('Refused', 'Pending');
        history.decision = false;
      },
      buy(),
      after(second),
      buy(),
    ],
  ],
  [
    'its order is made, and its answer fails',
    [...plans, 'a plan by Adyen'],
    [
      next('order/public', 'done, then 500'),
      buy(),
      after(3 * minute),
      next(start, 'done, then 500'),
      buy('asking'),
    ],
  ],
  ...(['turned away', 'lost on the way', 'gateway gives up (504)'] as const).map(
    (fault): (typeof known)[number] => [
      `its payment cannot be begun (${fault}), and he tries again at once`,
      ['a film by Stripe'],
      [next('payments/public', fault), buy(), after(second), insist(5 * second)],
    ],
  ),
  [
    'the operator sells it otherwise between two tries, and while he pays',
    ['a film by Stripe', 'a film by Adyen', ...plans, 'a plan by Adyen'],
    [buy('refused'), after(second), sellOtherwise, after(10 * second), buy(), after(second), sellOtherwise],
  ],
  ...(['user/revoke', 'order/public/cancel'] as const).map((path): (typeof known)[number] => [
    `its order is given up late (${path}), while he pays it in another tab`,
    ['a plan by Adyen'],
    [
      askThenTake,
      next('order/public/for-account', 'broken down'),
      next(path, 'gateway gives up (504)'),
      buy(),
      after(second),
      buy('good', inOtherTab),
      after(10 * second),
      answer('confirm'),
    ],
  ]),
];

it.each(known)('%s', async (_, names, steps) => {
  const broken: string[] = [];
  // Every thing is played with twelve seeds, because the same steps can meet other choices of the
  // history. The fault argument is 0, which leaves the faults to the steps.
  for (const name of names)
    for (let seed = 1; seed <= 12; seed++)
      broken.push(
        await play(
          name,
          things[name],
          seed,
          async history => {
            for (const step of steps) await step(history);
            // Gives the last step time to take effect before calmDown ends the troubles.
            await pass(50 * second);
          },
          0,
        ),
      );
  // Shows the first report that is not empty; the others have been played too.
  expect(broken.find(Boolean) ?? '').toBe('');
});

it(`${count} histories`, {timeout: 3_600_000}, async () => {
  // THING narrows the run to one thing. A seed then no longer chooses among all, so a failure has
  // to be repeated with the same THING.
  const all = Object.entries<Thing>(things).filter(([name]) => !env['THING'] || name === env['THING']);
  const broken: string[] = [];
  const seeds = Array.from({length: count}, (_, index) => firstSeed + index);
  for (const seed of seeds) {
    // Five reports are enough to work with, and a common cause would otherwise fill the output.
    if (broken.length === 5) break;
    // The seed also chooses the thing: with ten of them, seed 23 takes the one at index 3. SEED=23
    // with HISTORIES=1 therefore repeats that history alone.
    const [name = '', thing] = all[seed % all.length] ?? [];
    if (!thing) throw new TypeError('Nothing is for sale');
    const report = await play(name, thing, seed, async history => {
      // One to six moves, few enough for the log of a failure to be read.
      const moves = history.pick([1, 2, 3, 4, 5, 6]);
      for (let index = 0; index < moves; index++) await move(history);
    });
    if (report) broken.push(report);
  }
  expect(broken.join('\n\n')).toBe('');
});
