import type {Script} from 'node:vm';
import {dice} from '@/operator/catalogue/dice';
import {Browser, type Exchange, type Fate} from './Browser';
import type {Tab} from './Tab';
import type {TabApplication} from './tabScript';

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

/** The last one has not finished the registration, which the brand leaves to others. */
const passwords: Record<string, string> = {Anna: 'sunflower', Ivo: 'marble', Greta: 'orchard'};

const page = '<html>Back soon</html>';
const troubles: Record<string, () => Fate> = {
  well: () => ({}),
  late: () => ({delay: 4 * second}),
  401: () => ({status: 401}),
  403: () => ({status: 403, body: page}),
  500: () => ({status: 500}),
  503: () => ({status: 503}),
  'with a page': () => ({status: 200, body: page}),
  'not at all': () => ({isLost: true}),
};

const paths: Record<string, string> = {'sign-on': '', 'token endpoint': '/token', 'user info': '/userinfo'};

const pauses: Record<string, number> = {
  'a moment passes': 150,
  'two seconds pass': 2 * second,
  'a minute passes': minute,
  'an hour passes': hour,
};

const storeFailure = 'the store fails once';

const tabNames = ['A', 'B', 'C'];

/** What an operator's installation may be like. */
const installations = ['lets sign out quietly', 'wants to hear of sign-outs', 'has no login screen'];

const claimsOf = (token: string): {accountId?: string; session?: string} => {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString());
  } catch {
    return {};
  }
};

/** What people, the sign-on and the store do, line by line; the same seed makes the same lines. */
export const inventHistory = (seed: string): string[] => {
  const {one, whole, chance} = dice(seed);
  const someone = () => one(['Anna', 'Anna', 'Ivo', 'Ivo', 'Greta']);
  const open = new Set(['A']);
  const lines = [`the operator ${one(installations)}`];
  if (chance(0.5)) lines.push('the operator takes each refresh token once');
  lines.push('A opens', 'two seconds pass', `A signs in as ${someone()}`, 'two seconds pass');
  let isIn = true;

  const visit = (name: string): string[] => {
    if (!open.has(name)) {
      open.add(name);
      return [`${name} opens`];
    }
    if (chance(0.2)) {
      if (chance(0.7)) return [`${name} closes`, `${name} opens`];
      open.delete(name);
      return [`${name} closes`];
    }
    if (isIn && chance(0.3)) {
      isIn = false;
      return [chance(0.2) ? 'all sign out' : `${name} signs out`];
    }
    if (!isIn && chance(0.6)) {
      isIn = true;
      return [`${name} signs in as ${someone()}`];
    }
    if (chance(0.2)) return [`${name} falls asleep`];
    return [
      isIn ? one([`${name} watches a film`, `${name} renews`, 'all renew']) : `${name} becomes a guest`,
    ];
  };
  const happen = (): string[] =>
    one([
      () => [`the ${one(Object.keys(paths))} answers ${one(Object.keys(troubles))}`],
      () => [storeFailure],
      () => [`all sleep for ${one(['an hour', 'an hour', 'a month'])}`],
      () => [`${one([...open, 'A'])} presses the button`],
      () => ['the sign-on answers well'],
    ])();
  for (let left = whole(3, 10); left > 0; left--) {
    lines.push(...(chance(0.7) ? visit(one(tabNames)) : happen()));
    if (chance(0.5)) lines.push(one(Object.keys(pauses)));
  }
  // Each operation is tried twice: a store that fails twice in a row is broken.
  const failure = lines.indexOf(storeFailure);
  return lines.filter((line, place) => line !== storeFailure || place === failure);
};

/** A sign-in with a password, and all that comes of it. The operator knows it by its session. */
interface Login {
  account: string;
  /** The only one that an operator takes who takes each once. */
  newestToken: string;
  isNewestKnown: boolean;
  /** A tab has shown the customer. */
  isIn: boolean;
  isSignedOut: boolean;
  /** The operator takes it no more, by no fault of the application. */
  isOver: boolean;
}

/** Plays the lines, waits until nothing moves any more, and says which sentences do not hold. */
export class History {
  readonly log: string[] = [];
  private readonly browser: Browser;
  private readonly tabs = new Map<string, Tab>();
  /** In the order in which they began. */
  private readonly logins = new Map<string, Login>();
  private readonly loginOf = new Map<Tab, {login: Login; since: number}>();
  private readonly complaints = new Set<string>();
  private lastStart = 0;

  constructor(script: Script, seed: string) {
    this.browser = new Browser(script, dice(`${seed} time`).next);
    this.browser.run.settings.stations = 2;
    this.browser.onRequest = exchange => this.onRequest(exchange);
    this.browser.onAnswer = exchange => this.onAnswer(exchange);
  }

  async play(lines: readonly string[]): Promise<string[]> {
    for (const line of lines) {
      this.write(line);
      await this.act(line);
      await this.browser.clock.run(30);
      for (const [tab, {login}] of this.loginOf) {
        const customer = tab.isOpen ? tab.app?.see().customer : undefined;
        if (customer === login.account) login.isIn = true;
        if (customer === 'nobody') this.complaints.add('shows what nobody has asked for');
      }
    }
    await this.settle();
    this.check();
    for (const tab of this.browser.tabs) tab.close();
    return [...this.complaints];
  }

  private write(text: string): void {
    this.log.push(`${new Date(this.browser.clock.now).toISOString().slice(5, 23)} ${text}`);
  }

  private async act(line: string): Promise<void> {
    const {browser, tabs} = this;
    const {clock, run} = browser;
    const pause = pauses[line];
    if (pause) return clock.run(pause);
    const [, place = '', kind = ''] =
      /^the (sign-on|token endpoint|user info) answers (.*)$/.exec(line) ?? [];
    const trouble = troubles[kind];
    if (trouble) {
      browser.judge = path => (path.endsWith(paths[place] ?? '') ? trouble() : {});
      return undefined;
    }
    switch (line) {
      case 'the operator lets sign out quietly':
        return undefined;
      case 'the operator wants to hear of sign-outs':
        run.configuration = {SSO: {LogoutRequestRequired: true}};
        return undefined;
      case 'the operator has no login screen':
        run.configuration = {GuestBrowsing: {GuestBrowsingEnabled: true, LoginScreenEnabled: false}};
        return undefined;
      case 'the operator takes each refresh token once':
        run.settings.refreshTokenUses = 1;
        return undefined;
      case storeFailure:
        browser.storeFailures = 1;
        return undefined;
      case 'all renew':
        for (const tab of browser.tabs) this.renew(tab);
        return undefined;
      case 'all sign out':
        for (const tab of browser.tabs) if (tab.app) this.use(tab, tab.app, 'signs out');
        return undefined;
      case 'all sleep for an hour':
        return browser.sleep(hour);
      case 'all sleep for a month':
        return browser.sleep(31 * day);
    }
    const [, name = '', deed = ''] = /^(\w) (.*)$/.exec(line) ?? [];
    const tab = tabs.get(name);
    if (deed === 'opens' && !tab) tabs.set(name, browser.open());
    else if (deed === 'closes' && tab) {
      this.close(tab);
      tabs.delete(name);
    } else if (deed === 'falls asleep') tab?.freeze();
    else if (deed === 'wakes') tab?.wake();
    else if (tab?.app) this.use(tab, tab.app, deed);
    return undefined;
  }

  private close(tab: Tab): void {
    const own = this.loginOf.get(tab);
    // It may not have come to storing what it has just been given.
    if (own && own.since > this.browser.clock.now - 30) own.login.isNewestKnown = false;
    tab.close();
  }

  private use(tab: Tab, app: TabApplication, deed: string): void {
    // Nobody can use a page without looking at it.
    tab.wake();
    const {state, button} = app.see();
    const [, who = ''] = /^signs in as (.*)$/.exec(deed) ?? [];
    if (state === 'loginScreen' && who)
      void app.signIn(`${who.toLowerCase()}@kavrin.example`, passwords[who] ?? '');
    if (state === 'loginScreen' && deed === 'becomes a guest') void app.becomeGuest();
    if (state === 'appError' && button && deed === 'presses the button') app.press();
    if (state !== 'ready') return;
    if (deed === 'signs out') {
      const own = this.loginOf.get(tab);
      if (own && app.see().customer !== 'guest') own.login.isSignedOut = true;
      app.signOut();
    }
    if (deed === 'watches a film') app.watch();
    if (deed === 'renews') this.renew(tab);
  }

  private renew(tab: Tab): void {
    if (!tab.isAsleep) tab.app?.renew().catch(() => {});
  }

  private onRequest({tab, path, form, headers, status, body}: Exchange): void {
    if (path.endsWith('zvfd-deploy-override.json')) this.lastStart = this.browser.clock.now;
    const {accountId} = claimsOf(headers.xssession ?? '');
    const seen = tab.isOpen ? tab.app?.see() : undefined;
    if (accountId && seen?.state === 'ready' && seen.customer !== accountId)
      this.complaints.add(`shows ${seen.customer}, asks as ${accountId}`);
    const token = form.get('refresh_token') ?? '';
    const login = this.logins.get(claimsOf(token).session ?? '');
    if (path.endsWith('/sso/end-session') && login && !login.isSignedOut && !login.isOver)
      this.complaints.add('takes leave for somebody who stays');
    if (!path.endsWith('/sso/token')) return;
    this.write(`  ${token ? 'renewal' : 'password'} ${status}`);
    if (!login) return;
    // Where older ones are taken as well, only their age speaks against them.
    const isTooOld = !login.isNewestKnown && !this.browser.run.settings.refreshTokenUses;
    if (status === 401 || (status === 400 && (token === login.newestToken || isTooOld))) login.isOver = true;
    if (status === 200 && body.startsWith('{')) {
      login.newestToken = JSON.parse(body).refresh_token;
      login.isNewestKnown = false;
    }
  }

  private onAnswer({tab, path, status, body}: Exchange): void {
    if (!path.endsWith('/sso/token') || status !== 200 || !body.startsWith('{')) return;
    const {refresh_token: newestToken, access_token: token} = JSON.parse(body);
    const {session = '', accountId: account = ''} = claimsOf(token);
    const login = this.logins.get(session) ?? {
      account,
      newestToken,
      isNewestKnown: true,
      isIn: false,
      isSignedOut: false,
      isOver: false,
    };
    if (login.newestToken === newestToken) login.isNewestKnown = true;
    this.logins.set(session, login);
    this.loginOf.set(tab, {login, since: this.browser.clock.now});
  }

  /** Time may mend everything but a no: for that the viewer has a button. */
  private async settle(): Promise<void> {
    const {browser} = this;
    browser.judge = () => ({});
    browser.storeFailures = 0;
    for (const tab of browser.tabs) tab.wake();
    this.write('all is well again');
    await browser.clock.run(5 * minute);
    for (const tab of browser.tabs) this.renew(tab);
    for (let round = 0; round < 3; round++) {
      await browser.clock.run(2 * minute);
      for (const {app} of browser.tabs) {
        const seen = app?.see();
        if (seen?.state !== 'appError' || !/^SSO\w*(Unauthorized|Expired)$/.test(seen.error ?? '')) continue;
        this.write(`  ${JSON.stringify(seen)}`);
        app?.press();
      }
    }
    await browser.clock.run(10 * minute);
  }

  private check(): void {
    const {browser, complaints} = this;
    const latest = [...this.logins.values()].at(-1);
    const isKnown =
      latest &&
      latest.isIn &&
      !latest.isOver &&
      (latest.isNewestKnown || !browser.run.settings.refreshTokenUses);
    const customers = new Set<string | undefined>();
    for (const [name, tab] of this.tabs) {
      const seen = tab.app?.see();
      this.write(`${name} ${JSON.stringify(seen)}`);
      if (seen?.state !== 'ready' && seen?.state !== 'loginScreen') complaints.add(`waits at ${seen?.state}`);
      const customer = seen?.customer === 'guest' ? undefined : seen?.customer;
      customers.add(customer);
      if (customer && this.loginOf.get(tab)?.login.isSignedOut) complaints.add('is in after a sign-out');
      if (isKnown && !latest.isSignedOut && customer !== latest.account) complaints.add('has lost the login');
    }
    if (customers.size > 1) complaints.add('the tabs have different customers');
    if (this.lastStart > browser.clock.now - 5 * minute) complaints.add('restarts for ever');
  }
}
