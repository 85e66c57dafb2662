import {CRV8Adapter} from '@/mw/bo-proxy/bo/crv8/CRV8Adapter';
import {boProxy, setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {DefaultPaymentModule} from '@/mw/payment/DefaultPaymentModule';
import {Subscriptions} from '@/mw/subscriptions/Subscriptions';
import {fake} from './fake';
import type {OperatorSession} from './OperatorSession';

export const cards = {
  good: '4242 4242 4242 4242',
  refused: '4000 0000 0000 0002',
  withoutMoney: '4000 0000 0000 9995',
  toBeConfirmed: '4000 0025 0000 3155',
};

/** For tests: a customer of the local operator who is signed in where things are sold. */
export class ShopSession {
  adapter = new CRV8Adapter();
  payment = new DefaultPaymentModule();
  readonly subscriptions = new Subscriptions({
    configurationProvider: () => mw.configuration,
    paymentModuleProvider: () => this.payment,
    isAnonymous: () => false,
  });

  private constructor(private readonly session: OperatorSession) {}

  /** `username`: who signs in; all profiles are there, none is chosen. */
  static async signIn(session: OperatorSession, username: string, password: string): Promise<ShopSession> {
    await session.signIn(username, password);
    await session.customer.initialize();
    return ShopSession.open(session);
  }

  /** Anna has a plan, two cards, a bought and a rented film. */
  static async enterAsAnna(session: OperatorSession): Promise<ShopSession> {
    await session.enter();
    return ShopSession.open(session);
  }

  /** Ben has nothing yet. */
  static enterAsBen = (session: OperatorSession): Promise<ShopSession> =>
    ShopSession.signIn(session, 'ben@kavrin.example', 'paperboat');

  /** Hana pays her bills herself, and one is open. */
  static enterAsHana = (session: OperatorSession): Promise<ShopSession> =>
    ShopSession.signIn(session, 'hana@kavrin.example', 'lantern');

  private static async open(session: OperatorSession): Promise<ShopSession> {
    const shop = new ShopSession(session);
    await shop.connect();
    return shop;
  }

  private async connect(): Promise<void> {
    const {sso} = boProxy;
    const others = {initialized: true, reportingManager: null, analytics: null};
    setBoProxy(fake<BOProxy>({sso, bo: this.adapter, ...others}));
    await this.adapter.setParameters();
    await this.payment.initialize(mw.configuration);
  }

  /** As after a reload of the application: only what is stored is still known. */
  async reload(): Promise<void> {
    this.adapter = new CRV8Adapter();
    this.payment = new DefaultPaymentModule();
    await this.connect();
  }

  /** What a card form or a cash counter would send to the bank. */
  async bank<Answer>(path: string, body: object): Promise<Answer> {
    const headers = {'Content-Type': 'application/json'};
    const request = {method: 'POST', headers, body: JSON.stringify(body)};
    return (await fetch(`${this.session.url}/bank/${path}`, request)).json();
  }

  async enterCard(number: string): Promise<string> {
    const card = {number, expiryMonth: 12, expiryYear: 2040, cvc: '123'};
    return (await this.bank<{id: string}>('cards', card)).id;
  }

  async pay(clientSecret: string | undefined, card: string): Promise<void> {
    const paymentMethodId = await this.enterCard(card);
    await this.bank('confirm-card-payment', {clientSecret, paymentMethodId});
  }
}
