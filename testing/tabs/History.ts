/*
 * Makes up stories of people, tabs, failing servers and a failing store as plain lines of text,
 * and plays such lines in the simulated browser. The inventing and the playing half share only the
 * wording: a line changed in one must change in the other, or it is passed over without an error.
 * During play, requests and answers keep a record of the logins, which says who ought to be signed
 * in. At the end the troubles are lifted, time runs on, and what the tabs show is held against
 * that record. An empty list of complaints means that the story went well.
 */
import type {Script} from 'node:vm';
import {dice} from '@/operator/catalogue/dice';
import {Browser, type Exchange, type Fate} from './Browser';
import type {Tab} from './Tab';
import type {TabApplication} from './tabScript';

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

/** Ivo is asked three questions; Greta has not finished the registration, which the brand leaves to others. */
const passwords: Record<string, string> = {Anna: 'sunflower', Ivo: 'marble', Greta: 'orchard'};

const page = '<html>Back soon</html>';
/**
 * Looked up by the end of a line such as "the user info answers late", and called anew for each
 * request that it concerns. An empty fate leaves the operator's own answer as it is.
 */
const troubles: Record<string, () => Fate> = {
  well: () => ({}),
  late: () => ({delay: 4 * second}),
  401: () => ({status: 401}),
  '401 with a page': () => ({status: 401, body: page}),
  403: () => ({status: 403, body: page}),
  500: () => ({status: 500}),
  503: () => ({status: 503}),
  'with a page': () => ({status: 200, body: page}),
  'not at all': () => ({isLost: true}),
  'no request': () => ({way: 'silent'}),
  'no call': () => ({way: 'cut'}),
};

/**
 * The patterns overlap: /sso/token is both "sign-on" and "token endpoint", /sso/former both
 * "sign-on" and "former token endpoint". Which trouble then counts is settled by the order of
 * `troubles` in `History`.
 */
const servers: Record<string, RegExp> = {
  'sign-on': /sso/,
  'token endpoint': /(token|xml-sso)$/,
  'former token endpoint': /sso\/former$/,
  'user info': /userinfo$/,
  'back office': /^\/(bo\/(?!cms|analytics)|query)/,
  'page server': /^\/bo\/cms/,
  statistics: /^\/bo\/analytics/,
  'web server': /override\.json$/,
};

/**
 * The keys are whole lines. A pause of 0 would not be recognised, since `act` tests the number
 * itself.
 */
const pauses: Record<string, number> = {
  'a moment passes': 150,
  'two seconds pass': 2 * second,
  'a minute passes': minute,
  'twenty minutes pass': 20 * minute,
  'an hour passes': hour,
};

const storeFailure = 'the store fails once';
const openingFailure = 'the store cannot be opened once';
const forgetfulness = 'the browser keeps nothing';
/** Where the browser has its login from is then an address of yesterday. */
const move = 'the sign-on moves';
const unknownClient = 'the sign-on no longer knows its own client';
const wellAgain = 'all servers answer well';

const tabNames = ['A', 'B', 'C'];

/** What an operator's installation may be like. */
const installations = [
  'lets sign out quietly',
  'wants to hear of sign-outs',
  'has no login screen',
  'takes queries',
];

/**
 * Reads the middle part of a token without checking any signature. A missing token, or one that
 * cannot be parsed, gives no claims instead of an exception, so callers can pass on whatever a
 * request held.
 */
const claimsOf = (token = ''): {accountId?: string; session?: string} => {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString());
  } catch {
    return {};
  }
};

interface Grant {
  /** The refresh token that it was asked for with; none for a password. */
  given?: string | undefined;
  /** The one that it has brought. */
  brought?: string | undefined;
  isRefused: boolean;
}

/** What one of the two sign-ons was asked for, and has answered. */
const grantOf = ({path, sent, status, body}: Exchange): Grant | undefined => {
  if (/^\/sso\/(token|former)$/.test(path)) {
    const given = new URLSearchParams(sent).get('refresh_token') ?? undefined;
    // Only a no to the token itself counts. The page comes from a server out of order, and
    // `invalid_client` is about the application, so neither may end a login in the record.
    const isRefused = [400, 401].includes(status) && body !== page && !body.includes('invalid_client');
    return {given, isRefused, brought: body.startsWith('{') ? JSON.parse(body).refresh_token : undefined};
  }
  if (path !== '/xml-sso') return undefined;
  const cookieOf = (text: string) => /<persist_cookie>([^<]*)</.exec(text)?.[1];
  // Here the body alone tells of a refusal; the status is not looked at. Question and answer carry
  // the token in the same element, so one pattern serves both.
  return {given: cookieOf(sent), isRefused: body.includes('<error_code>0027'), brought: cookieOf(body)};
};

/** What people, the servers and the store do, line by line; the same seed makes the same lines. */
export const inventHistory = (seed: string): string[] => {
  // All draws come from one sequence. One draw more, or two in another order, changes every line
  // after it, and a seed noted earlier then tells a different story.
  const {one, whole, chance} = dice(seed);
  const someone = () => one(['Anna', 'Anna', 'Ivo', 'Ivo', 'Greta']);
  const signIn = (name: string): string[] => {
    const who = someone();
    // `whole(0, 2)` is drawn even if one of the threes is picked, because the list is built first.
    // Fewer than three answers leave Ivo standing in the middle of his sign-in.
    const questions = who === 'Ivo' ? one([3, 3, 3, whole(0, 2)]) : 0;
    // Each answer has a pause before it, so that the next question can appear. Two questions give
    // "a moment passes", "A answers", "a moment passes", "A answers".
    const answers = Array.from({length: questions}, () => ['a moment passes', `${name} answers`]).flat();
    return [`${name} signs in as ${who}`, ...answers];
  };
  const open = new Set(['A']);
  const lines = [`the operator ${one(installations)}`];
  if (chance(0.5)) lines.push('the operator takes each refresh token once');
  // Nothing joins the tabs of such a browser, and a reload is a new visitor.
  const isForgetful = chance(0.1);
  if (isForgetful) lines.push(forgetfulness);
  lines.push('A opens', 'two seconds pass', ...signIn('A'), 'two seconds pass');
  // Only a guess, as a sign-in may fail when it is played. That does no harm: `use` passes over a
  // deed that does not fit what the tab shows.
  let isIn = true;

  // One step in the life of a tab. It keeps `open` and `isIn` in step with the lines it returns;
  // `isIn` is one value for the whole browser, since its tabs share a login.
  const visit = (name: string): string[] => {
    if (!open.has(name)) {
      open.add(name);
      return [`${name} opens`];
    }
    if (chance(0.2) && !isForgetful) {
      // Closing and opening at once is a reload, so the name stays in `open`.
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
      return signIn(name);
    }
    if (chance(0.2)) return [`${name} falls asleep`];
    if (!isIn) return [`${name} ${one(['becomes a guest', 'gives up'])}`];
    return [one([`${name} watches a film`, `${name} renews`, `${name} praises`, 'all renew'])];
  };
  // The choices are functions so that only the chosen one draws from the dice. The trouble of a
  // server stands there twice to come up more often, and the extra 'A' keeps the choice of a tab
  // from being empty when all are closed.
  const happen = (): string[] =>
    one([
      () => [`the ${one(Object.keys(servers))} answers ${one(Object.keys(troubles))}`],
      () => [`the ${one(Object.keys(servers))} answers ${one(Object.keys(troubles))}`],
      () => [unknownClient],
      () => [move, `the former token endpoint answers ${one(Object.keys(troubles))}`],
      () => [storeFailure],
      () => [openingFailure],
      () => [`all sleep for ${one(['an hour', 'an hour', 'a month'])}`],
      () => [`${one([...open, 'A'])} presses the button`],
      () => [wellAgain],
    ])();
  for (let left = whole(3, 10); left > 0; left--) {
    lines.push(...(chance(0.7) ? visit(isForgetful ? 'A' : one(tabNames)) : happen()));
    if (chance(0.5)) lines.push(one(Object.keys(pauses)));
  }
  // Each operation is tried twice: a store that fails twice in a row is broken.
  const failure = lines.indexOf(storeFailure);
  // Keeps the first store failure and drops later ones; other lines may repeat. Without any
  // failure `failure` is -1 and nothing is dropped.
  return lines.filter((line, place) => line !== storeFailure || place === failure);
};

/** A sign-in with a password, and all that comes of it. The operator knows it by its session. */
interface Login {
  account: string;
  /** The only one that an operator takes who takes each once. */
  newestToken: string;
  /**
   * False from the moment the operator hands out a token until a tab receives it. If the answer is
   * lost, it stays false.
   */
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
  /**
   * The login from which a tab last received a token, and when. Closed tabs keep their entry, so
   * readers must ask whether the tab is open.
   */
  private readonly loginOf = new Map<Tab, {login: Login; since: number}>();
  private readonly complaints = new Set<string>();
  private lastStart = 0;
  /**
   * The first entry that fits a path wins, and setting a server again keeps its old place. If
   * "sign-on" was set before "token endpoint", a request to /sso/token meets the trouble of
   * "sign-on", even if that is "well".
   */
  private readonly troubles = new Map<string, () => Fate>();

  constructor(script: Script, seed: string) {
    // A sequence of its own: what the application draws while it runs does not disturb the lines
    // made from the same seed.
    this.browser = new Browser(script, dice(`${seed} time`).next);
    this.browser.run.settings.stations = 2;
    const account = (name: string) => this.browser.run.accountByLogin(`${name}@kavrin.example`);
    const [anna, ivo, emil, greta] = ['anna', 'ivo', 'emil', 'greta'].map(account);
    // Ivo's questions are those of Emil's account.
    if (ivo && emil) ivo.signOnSteps = emil.signOnSteps;
    for (const profile of greta?.profiles ?? []) profile.consents = anna?.profiles[0]?.consents ?? new Map();
    this.browser.judge = path => {
      for (const [server, trouble] of this.troubles) if (servers[server]?.test(path)) return trouble();
      return {};
    };
    // Bound before it is replaced: the new function would otherwise call itself without end. The
    // operator has no former address, so it gets such requests under the present one.
    const answer = this.browser.answer.bind(this.browser);
    this.browser.answer = (method, path, ...request) =>
      answer(method, path.replace('/sso/former', '/sso/token'), ...request);
    this.browser.onRequest = exchange => this.onRequest(exchange);
    this.browser.onAnswer = exchange => this.onAnswer(exchange);
  }

  /**
   * The order at the end matters: `check` needs tabs that have come to rest, and `signInAgain`
   * must follow it because a new login would change what is checked.
   */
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
    await this.signInAgain();
    for (const tab of this.browser.tabs) tab.close();
    return [...this.complaints];
  }

  /**
   * The slice drops the year and the closing Z, and leaves month to millisecond by the simulated
   * clock.
   */
  private write(text: string): void {
    this.log.push(`${new Date(this.browser.clock.now).toISOString().slice(5, 23)} ${text}`);
  }

  private async act(line: string): Promise<void> {
    const {browser, tabs} = this;
    const {clock, run} = browser;
    const pause = pauses[line];
    if (pause) return clock.run(pause);
    // "the former token endpoint answers 401 with a page" gives that server and "401 with a page".
    // Both must be known names, or the line goes on to the cases below.
    const [, server = '', kind = ''] = /^the (.*) answers? (.*)$/.exec(line) ?? [];
    const trouble = troubles[kind];
    if (trouble && server in servers) {
      this.troubles.set(server, trouble);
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
      case 'the operator takes queries':
        run.settings.backOffice = 'query';
        return undefined;
      case storeFailure:
        browser.storeFailures = 1;
        return undefined;
      case openingFailure:
        browser.openingFailures = 1;
        return undefined;
      case forgetfulness:
        browser.isForgetful = true;
        return undefined;
      case unknownClient:
        this.troubles.set('token endpoint', () => ({status: 401, body: '{"error":"invalid_client"}'}));
        return undefined;
      case move:
        // Rewrites what the browser has stored, not what a running tab holds in memory; a tab
        // meets the former address once it reads the store.
        for (const [key, value] of browser.secrets)
          browser.secrets.set(key, value.replace('/sso/token', '/sso/former'));
        return undefined;
      case wellAgain:
        this.troubles.clear();
        return undefined;
      case 'all renew':
        for (const tab of browser.tabs) this.renew(tab);
        return undefined;
      case 'all sign out':
        for (const tab of browser.tabs) if (tab.app) this.use(tab, tab.app, 'signs out');
        return undefined;
      case 'all sleep for an hour':
        // Timers do not fire during the sleep. Those that fell due come together in the next run
        // of the clock.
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
    // A token received at 1000 is taken as unsaved if the tab closes at 1020, but not at 1030.
    // With tokens that work once, `check` then forgives the loss of the login.
    const own = this.loginOf.get(tab);
    // It may not have come to storing what it has just been given.
    if (own && own.since > this.browser.clock.now - 30) own.login.isNewestKnown = false;
    tab.close();
  }

  private use(tab: Tab, app: TabApplication, deed: string): void {
    // Nobody can use a page without looking at it.
    tab.wake();
    // Read once, before the deed, so a line does one thing at most, even if the state changes at
    // once.
    const {state, button} = app.see();
    const [, who = ''] = /^signs in as (.*)$/.exec(deed) ?? [];
    if (state === 'loginScreen' && who)
      void app.signIn(`${who.toLowerCase()}@kavrin.example`, passwords[who] ?? '');
    if (state === 'loginScreen' && deed === 'becomes a guest') void app.becomeGuest();
    if (state === 'appError' && button && deed === 'presses the button') app.press();
    if (state === 'loginCustomStep' && deed === 'answers') app.answer();
    if (state === 'loginCustomStep' && deed === 'gives up') app.giveUp();
    if (state !== 'ready') return;
    if (deed === 'signs out') {
      const own = this.loginOf.get(tab);
      // Must come before `signOut`: the request to end the session would otherwise look like leave
      // taken for somebody who stays. A guest has no login to end.
      if (own && app.see().customer !== 'guest') own.login.isSignedOut = true;
      app.signOut();
    }
    if (deed === 'watches a film') app.watch();
    if (deed === 'praises') app.praise();
    if (deed === 'renews') this.renew(tab);
  }

  private renew(tab: Tab): void {
    // A renewal may well fail amid the troubles. Uncaught, its rejection would fail the test run
    // instead of the story.
    if (!tab.isAsleep) tab.app?.renew().catch(() => {});
  }

  private onRequest(exchange: Exchange): void {
    const {tab, path, sent, headers} = exchange;
    if (path.endsWith('override.json')) this.lastStart = this.browser.clock.now;
    if (!path.startsWith('/')) this.complaints.add('asks another operator');
    const {accountId} = claimsOf(
      headers.xssession ?? /token="([^"]*)/.exec(headers.authorization ?? '')?.[1],
    );
    const seen = tab.isOpen ? tab.app?.see() : undefined;
    if (accountId && seen?.state === 'ready' && seen.customer !== accountId)
      this.complaints.add(`shows ${seen.customer}, asks as ${accountId}`);
    if (path === '/sso/end-session') {
      const left = this.logins.get(
        claimsOf(new URLSearchParams(sent).get('refresh_token') ?? '').session ?? '',
      );
      if (left && !left.isSignedOut && !left.isOver)
        this.complaints.add('takes leave for somebody who stays');
    }
    const grant = grantOf(exchange);
    if (!grant) return;
    const {given, brought, isRefused} = grant;
    this.write(`  ${given ? 'renewal' : 'password'} ${exchange.status}`);
    // A password brings no older token and so finds no login here; `onAnswer` enters it when the
    // tab hears of it.
    const login = this.logins.get(claimsOf(given).session ?? '');
    if (!login) return;
    // Where older ones are taken as well, only their age speaks against them.
    const isTooOld = !login.isNewestKnown && !this.browser.run.settings.refreshTokenUses;
    // Suppose tokens work once and the first was traded for a second. If a tab sends the first
    // again and gets a 400, the login is not over: the tab used a spent token, and losing the
    // login counts against the application.
    if (isRefused && (exchange.status === 401 || given === login.newestToken || isTooOld))
      login.isOver = true;
    if (brought) {
      login.newestToken = brought;
      login.isNewestKnown = false;
    }
  }

  private onAnswer(exchange: Exchange): void {
    const newestToken = grantOf(exchange)?.brought;
    if (!newestToken) return;
    const {session = '', accountId: account = ''} = claimsOf(newestToken);
    const login = this.logins.get(session) ?? {
      account,
      newestToken,
      isNewestKnown: true,
      isIn: false,
      isSignedOut: false,
      isOver: false,
    };
    // An answer may arrive late. If the operator has handed out a third token meanwhile, the
    // arrival of the second does not make the newest known.
    if (login.newestToken === newestToken) login.isNewestKnown = true;
    // Setting a session again keeps its place in the map, so the last entry is the login that
    // began last, not the one renewed last.
    this.logins.set(session, login);
    this.loginOf.set(exchange.tab, {login, since: this.browser.clock.now});
  }

  /** Time may mend everything but a no: for that the viewer has a button. */
  private async settle(): Promise<void> {
    const {browser} = this;
    this.troubles.clear();
    browser.storeFailures = 0;
    browser.openingFailures = 0;
    for (const tab of browser.tabs) tab.wake();
    this.write('all is well again');
    await browser.clock.run(5 * minute);
    for (const tab of browser.tabs) this.renew(tab);
    // Pressing the button may lead to a further screen, so each tab is looked at three times.
    for (let round = 0; round < 3; round++) {
      await browser.clock.run(2 * minute);
      for (const {app} of browser.tabs) {
        const seen = app?.see();
        // What is asked of a viewer waits for him.
        app?.chooseProfile();
        if (seen?.state === 'loginCustomStep') app?.giveUp();
        // The button is pressed only for errors that mean a refusal. Any other error has to pass
        // by itself, or `check` complains that the tab waits there.
        if (seen?.state !== 'appError' || !/^SSO\w*(Unauthorized|Expired)$/.test(seen.error ?? '')) continue;
        this.write(`  ${JSON.stringify(seen)}`);
        app?.press();
      }
    }
    // Nobody touches the tabs in these ten minutes, so a start within the last five, which `check`
    // looks for, is one that the application made by itself.
    await browser.clock.run(10 * minute);
  }

  /** Whatever has happened: who knows his password gets in. */
  private async signInAgain(): Promise<void> {
    const [tab] = this.browser.tabs;
    if (tab?.app?.see().state !== 'loginScreen') return;
    // Anna is asked no questions, so the password alone must lead to "ready" within the minute.
    await this.act(`${[...this.tabs].find(([, other]) => other === tab)?.[0]} signs in as Anna`);
    await this.browser.clock.run(minute);
    const seen = tab.app.see();
    this.write(`signed in again: ${JSON.stringify(seen)}`);
    if (seen.state !== 'ready') this.complaints.add('lets nobody in');
  }

  private check(): void {
    const {browser, complaints} = this;
    const latest = [...this.logins.values()].at(-1);
    // A login can be expected to last only if a tab has shown it, the operator still takes it, and
    // the browser has a usable token. Where older tokens work too, having missed the newest is no
    // excuse.
    const isKnown =
      latest &&
      latest.isIn &&
      !latest.isOver &&
      (latest.isNewestKnown || !browser.run.settings.refreshTokenUses);
    // Guests and tabs at the login screen both count as undefined. Anna in one tab and a guest in
    // another make two entries, and so a complaint.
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
