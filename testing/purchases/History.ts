import {vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {Account} from '@/operator/accounts/Account';
import {createToken} from '@/operator/accounts/tokens';
import type {Choice} from '@/operator/bank/controls';
import {dice, type Dice} from '@/operator/catalogue/dice';
import {fillReply} from '@/operator/http/sendReply';
import type {Settings} from '@/operator/run/TestRun';
import {createOperator} from '@/operator/startOperator';
import {mw} from '@/mw/mw';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isBeingPaid, isNeverSent} from '@/mw/payment/paymentOutcome';
import {Device, Page} from './pages';
import {sales} from './sales';

// One customer with his tabs and devices, the network, the operator and the bank: in one process, in time that only
// passes when somebody waits for it.

export const origin = 'http://operator';
export const second = 1000;
export const minute = 60 * second;
export const operator = createOperator();
const {setImmediate: nextTurn} = globalThis;

/** What a person hears of one press. `asked`: his bank waits for him. */
export type Told = 'paid' | 'refused' | 'unknown' | 'held' | 'asked';

export const cards = {good: '4242424242424242', refused: '4000000000000002', asking: '4000002500003155'};
export type Card = keyof typeof cards;

export interface Thing {
  /** Its form takes one press at a time. */
  isForm?: true;
  account: string;
  method: PaymentMethodId;
  prepare?: (account: Account) => void;
  buy: (history: History, card: Card) => Promise<Told>;
  isOwned: (account: Account) => boolean;
}

/** What becomes of a request: when it is done, if at all, and what its sender hears. */
interface Fault {
  isDone?: true;
  after?: number;
  hears?: 'nothing' | number;
  hearsAfter?: number;
}

export const faults = {
  refused: {hears: 403},
  'lost on the way': {hears: 'nothing'},
  'answer lost': {isDone: true, hears: 'nothing'},
  slow: {isDone: true, after: 20 * second},
  'very slow': {isDone: true, after: 40 * second},
  'slow answer': {isDone: true, hearsAfter: 20 * second},
  'turned away': {hears: 503},
  'broken down': {hears: 500},
  'done, then 500': {isDone: true, hears: 500},
  'gateway gives up (502)': {isDone: true, after: 5 * second, hears: 502},
  'gateway gives up (504)': {isDone: true, after: 5 * second, hears: 504},
} satisfies Record<string, Fault>;

export type FaultName = keyof typeof faults;
const faultNames = Object.keys(faults).filter((name): name is FaultName => name in faults);

export const wait = (ms: number) => new Promise<void>(resolve => void setTimeout(resolve, ms));

/** Lets time pass, as far as anybody waits for it. */
export async function pass(ms: number): Promise<void> {
  let isOver = false;
  setTimeout(() => (isOver = true), ms);
  await new Promise(resolve => nextTurn(resolve));
  while (!isOver) {
    vi.advanceTimersToNextTimer();
    await new Promise(resolve => nextTurn(resolve));
  }
}

type BankResult = Settings['adyenResult'];

export class History {
  static current: History;
  readonly log: string[] = [];
  readonly told: Told[] = [];
  readonly pages: Page[] = [];
  /** The bank's questions, by the page that shows them. */
  readonly questions = new Map<Page, (choice: Choice) => void>();
  readonly run;
  readonly account: Account;
  readonly token: string;
  /** All prices that he has confirmed. */
  readonly confirmed = new Set<number>();
  /** What came of each press; nothing where nobody was there any more to hear it. */
  readonly presses: {told?: Told}[] = [];
  isCalm = false;
  /** For the next requests to such an address. */
  readonly planned: {path: string; fault: FaultName}[] = [];
  /** By Adyen, of the next payments. */
  readonly results: BankResult[] = [];
  /** How the bank decides on what it has only taken in. */
  decision: boolean | undefined;
  private readonly busy = new Set<Page>();
  private lastPress: {at: number; device?: Device} = {at: 0};
  /** Until then a start may be on its way. It names a code, and no price: nobody could stop it. */
  private reductionHoldsUntil = 0;
  readonly chance: Dice['chance'];
  readonly pick: Dice['one'];

  constructor(
    seed: number,
    readonly thing: Thing,
    private readonly onOpen: () => Promise<void>,
    private faultsLeft = 4,
  ) {
    History.current = this;
    ({chance: this.chance, one: this.pick} = dice(seed));
    operator.runs.delete('');
    sales.beginAnew();
    this.run = operator.runNamed('');
    const account = this.run.accountById(thing.account);
    if (!account) throw new TypeError(`No account ${thing.account}`);
    this.account = account;
    this.token = createToken({use: 'access', accountId: account.id, session: 's', exp: Date.now()});
    thing.prepare?.(account);
    this.run.settings.paymentMethods = [thing.method];
    this.open(new Device());
  }

  note = (text: string) => void this.log.push(`${new Date().toISOString().slice(11, 19)} ${text}`);

  open(device: Device): Page {
    const page = new Page(device);
    this.pages.push(page);
    page.started = page.run(this.onOpen);
    return page;
  }

  get openPages() {
    return this.pages.filter(({isClosed}) => !isClosed);
  }

  /** Of the start of a page: how one can pay comes late, or is refused, and has to be asked for again. */
  private takeStartFault(): Fault | undefined {
    if (this.isCalm || this.faultsLeft <= 0 || !this.chance(0.3)) return undefined;
    const name = this.pick(faultNames);
    this.note(`   its payment methods [${name}]`);
    return faults[name];
  }

  private takeFault(path: string, isRead: boolean): Fault | undefined {
    const index = this.planned.findIndex(each => path.includes(each.path));
    const [plan] = index < 0 ? [] : this.planned.splice(index, 1);
    if (!plan && (this.faultsLeft <= 0 || !this.chance(isRead ? 0.02 : 0.25))) return undefined;
    this.faultsLeft--;
    const name = plan?.fault ?? this.pick(faultNames);
    this.note(`   ${path} [${name}]`);
    return faults[name];
  }

  /** The operator's day, under running applications. */
  sellOtherwise() {
    const change = this.pick([
      'changePrices',
      'changePrices',
      'lowerReduction',
      'withdraw',
      'sellAgain',
    ] as const);
    if (change === 'lowerReduction' && Date.now() < this.reductionHoldsUntil) return;
    this.note(`the operator: ${change}`);
    sales[change]();
  }

  /** From now on everything works. */
  calmDown() {
    sales.sellAgain();
    this.isCalm = true;
    this.faultsLeft = 0;
    this.planned.length = 0;
  }

  bankAnswers(results: readonly BankResult[]) {
    this.run.settings.adyenResult = this.isCalm ? 'Authorised' : (this.results.shift() ?? this.pick(results));
  }

  /** Shows the bank's question until somebody answers it, or leaves the page. */
  async ask(): Promise<Choice> {
    const page = Page.now;
    this.note('the bank asks');
    this.told.push('asked');
    if (this.isCalm) return 'confirm';
    return page.answer(new Promise(resolve => this.questions.set(page, resolve)));
  }

  answer(page: Page, choice: Choice) {
    this.note(`${this.pages.indexOf(page)} ${choice}`);
    this.questions.get(page)?.(choice);
    this.questions.delete(page);
  }

  /** The bank asks on a page of its own, which leads back to a new one of the application. */
  leaveForBank(comeBack: (redirectResult: string) => Promise<Told>): Promise<never> {
    const page = Page.now;
    this.note('the bank asks on its own page');
    this.told.push('asked');
    this.questions.set(page, choice => {
      page.close();
      const next = this.open(page.device);
      if (choice !== 'cancel')
        void this.hear(next, () => comeBack(choice === 'confirm' ? 'confirmed' : 'refused'));
    });
    return new Promise(() => {});
  }

  private hear(page: Page, press: () => Promise<Told>, heard: {told?: Told} = {}): Promise<void> {
    return page.run(async () => {
      await page.started;
      const told = await press().catch((error: unknown): Told => {
        this.note(error instanceof globalThis.Error ? `${error.name} ${error.message}` : '');
        const isThere = error instanceof Error && error.type === ErrorType.PurchaseAlreadyAcquired;
        if (isNeverSent(error) || isThere) return 'held';
        return isBeingPaid(error) ? 'unknown' : 'refused';
      });
      if (page.isClosed) return;
      this.busy.delete(page);
      this.note(`${this.pages.indexOf(page)} → ${told}`);
      this.told.push(told);
      heard.told = told;
    });
  }

  press(page: Page, card: Card): Promise<void> {
    const now = Date.now();
    // A form takes one press at a time. Of two devices that pay an old order in the same moment, neither can know.
    const isOtherDevice = now - this.lastPress.at < second && this.lastPress.device !== page.device;
    const isOldOrder = this.account.orders.some(({id}) => id === 77);
    if ((this.thing.isForm && this.busy.has(page)) || (isOldOrder && isOtherDevice)) return Promise.resolve();
    this.busy.add(page);
    this.lastPress = {at: now, device: page.device};
    const heard = {};
    this.presses.push(heard);
    this.note(`${this.pages.indexOf(page)} buys (${card})`);
    // Who can pay with nothing is offered nothing.
    const buy = async () => (mw.payment.paymentsEnabled ? this.thing.buy(this, card) : 'held');
    return this.hear(page, buy, heard);
  }

  /** Between a page and the servers: the operator and the bank. */
  send = async (address: string | URL, init: RequestInit = {}): Promise<Response> => {
    const {method = 'GET'} = init;
    const page = Page.now;
    // The bank's own kit asks where its script came from.
    const path = String(address).replace(/^file:.*(?=\/bank\/)|^http:\/\/operator/, '');
    const isRead = method === 'GET' || path.endsWith('by-ids');
    if (!isRead || process.env['VERBOSE']) this.note(`${this.pages.indexOf(page)} ${method} ${path}`);
    // Nobody presses anything before the page is there.
    const isOfStart = method === 'GET' && path.endsWith('payments/public');
    const way = isOfStart ? 0 : 30;
    await wait(way);
    return page.answer(
      page.device.reach(async () => {
        const {
          isDone,
          after = 0,
          hears,
          hearsAfter = way,
        }: Fault = (isOfStart ? this.takeStartFault() : this.takeFault(path, isRead)) ?? {isDone: true};
        // The application looks at the code just before.
        if (/vouchers|subscription\/start/.test(path))
          this.reductionHoldsUntil = Math.max(
            this.reductionHoldsUntil,
            Date.now() + after + hearsAfter + second,
          );
        const work = async () => {
          await wait(after);
          return this.serve(path, {...init, method});
        };
        const served = isDone && work();
        if (hears === 'nothing') {
          await served;
          throw new TypeError('lost');
        }
        if (hears)
          return respond(hears, hears === 403 ? JSON.stringify({errors: [{errorCode: 'Refused'}]}) : '{}');
        const answer = await served;
        await wait(hearsAfter);
        return answer || respond(500, '{}');
      }),
    );
  };

  private async serve(path: string, init: RequestInit): Promise<Response> {
    const own = this.thing.method === 'billing' ? answerBilled(this, path) : undefined;
    if (own) return own;
    const headers = Object.fromEntries(new Headers(init.headers));
    const incoming = {
      method: init.method ?? 'GET',
      address: path,
      headers,
      body: Buffer.from(String(init.body ?? '')),
    };
    const {request, reply} = await operator.answer(incoming, origin);
    const {whole, own: ownHeaders} = fillReply(request, reply);
    if (process.env['VERBOSE']) this.note(`   ${reply.status} ${whole.toString().slice(0, 300)}`);
    return respond(reply.status, whole.toString(), ownHeaders);
  }
}

function respond(status: number, body: string, headers = {}): Response {
  const response = new Response(body, {status, headers: {'Content-Type': 'application/json', ...headers}});
  // Without it nobody copies the answer to see it end.
  Object.defineProperty(response, 'body', {value: null});
  return response;
}

export const film = {productId: '14', mediaId: 'movie-010'};
export const billedPrice = 7.99;

export const hasFilm = ({orders}: Account) =>
  orders.some(({assetUid, orderStatus}) => assetUid === film.mediaId && orderStatus === 'DELIVERED');

/** The query back office, in brief: what goes on the bill is there at once, and it sells nothing twice. */
function answerBilled({account, run}: History, path: string): Response | undefined {
  if (path !== '/bank/bill') return undefined;
  if (hasFilm(account)) return respond(400, '{}');
  const id = run.nextId();
  const [orderStatus, amount] = ['DELIVERED', billedPrice] as const;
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
  return respond(200, '{}');
}
