/*
 * Measures, on a simulated clock, how long a viewer waits when servers are silent, refuse, answer
 * slowly or have moved. `Visitor` signs in once and then repeats starts, profile switches and
 * language switches in the same browser, while `browser.judge` decides the fate of each request.
 * Most waits are compared with an undisturbed reload or with a fixed limit. Time passes through
 * `clock.run`, so whatever waits for a state has to drive the clock as well.
 */
import type {Script} from 'node:vm';
import {beforeAll, expect, it} from 'vitest';
import {Browser, type Fate} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';
import type {Tab} from '@/testing/tabs/Tab';
import type {TabApplication} from '@/testing/tabs/tabScript';

/**
 * Built once for all tests. `Visitor` reads it when it is constructed, so one can be created only
 * after `beforeAll`.
 */
let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

type BackOffice = 'rest' | 'query';

/** The back offices that it belongs to, and how its requests are told from others. */
const servers: Record<string, Partial<Record<BackOffice, RegExp>>> = {
  location: {rest: /^.geo/, query: /^.geo/},
  CMS: {rest: /cms/, query: /cms/},
  guide: {rest: /epg.grid/, query: /resourceType="Channel"/},
  lineup: {rest: /epg.stations/, query: /"Channels"/},
  'content search': {rest: /catalogue-search/},
  products: {query: /"Purchased/},
  devices: {rest: /device-manager/, query: /"Cpes"/},
  consents: {rest: /consent/, query: /"Customer"/},
  'watch list': {rest: /favourites/, query: /"WishList/},
  'continue watching': {rest: /recently-watched/, query: /"Viewed/},
  recordings: {query: /"Recordings"/},
  'favourite channels': {query: /"Favorites"/},
  payments: {rest: /bo.payments/},
  plans: {rest: /bo.shop/},
  statistics: {rest: /analytics/, query: /analytics/},
};

/** Somebody has signed in here before. */
class Visitor {
  readonly browser = new Browser(script, () => 0.5);
  tab: Tab = this.browser.open();

  private constructor(backOffice: BackOffice) {
    Object.assign(this.browser.run.settings, {stations: 20, backOffice});
    this.browser.run.configuration = {Subscriptions: {EnabledCheckSubscriptionState: true}};
  }

  static async signIn(backOffice: BackOffice): Promise<Visitor> {
    const visitor = new Visitor(backOffice);
    await visitor.reach('loginScreen');
    // Not awaited, because `reach` has to move the clock on while the login is under way.
    void visitor.tab.app?.signIn('anna@kavrin.example', 'sunflower');
    await visitor.reach('ready');
    // Five more seconds let work that goes on after `ready` run before anything is measured.
    await visitor.browser.clock.run(5000);
    return visitor;
  }

  /** Seconds; endless for where nobody waits so long. */
  private async waitWhile(isSo: (state: string | undefined) => boolean): Promise<number> {
    const {clock} = this.browser;
    const began = clock.now;
    while (isSo(this.tab.app?.see().state)) {
      // After two simulated minutes the wait counts as endless. `Infinity` minus the usual time is
      // still `Infinity`, so such a wait fails each upper limit below.
      if (clock.now - began > 120_000) return Infinity;
      // The state is looked at every 50 ms, which is also how exact the measured times are.
      await clock.run(50);
    }
    return (clock.now - began) / 1000;
  }

  /**
   * A tab whose application is not there yet has no state, which counts as not having reached the
   * goal.
   */
  reach = (goal: string) => this.waitWhile(state => state !== goal);

  /** From the moment when the screen is taken away until it is back. */
  async sitOut(change: (app: TabApplication) => unknown): Promise<number> {
    if (this.tab.app) void change(this.tab.app);
    // The old `ready` has to end first; otherwise `reach` would find it at once and report 0.
    // Where the state is not `ready` to begin with, as on the login screen, this wait is over
    // immediately.
    await this.waitWhile(state => state === 'ready');
    return this.reach('ready');
  }

  reload(): Promise<number> {
    // Only the tab is replaced. The browser stays, and with it the secrets that a later start
    // uses.
    this.tab.close();
    this.tab = this.browser.open();
    return this.reach('ready');
  }
}

const cases = Object.entries(servers).flatMap(([name, patterns]) =>
  (['rest', 'query'] as const).flatMap(backOffice => {
    // A server without a pattern for a back office gives no case there: `recordings` yields one
    // for `query`, `guide` one for each. The table comes to 24 cases.
    const pattern = patterns[backOffice];
    return pattern ? [{name, backOffice, pattern}] : [];
  }),
);

const page = '<html>Please sign in to this network</html>';
/**
 * The fates of one kind are tried one after another on the same visitor. The last is a 401 whose
 * body is a web page.
 */
const troubles: Record<string, Fate[]> = {
  silent: [{way: 'silent'}],
  refusing: [{status: 503}, {status: 500}, {status: 403}, {status: 404}, {status: 401, body: page}],
};

// Two kinds of trouble for 24 cases make 48 tests.
it.each(Object.keys(troubles).flatMap(trouble => cases.map(each => ({...each, trouble}))))(
  'a $trouble server ($name, $backOffice) holds up no start, profile or language for more than 4 s',
  async ({backOffice, pattern, trouble}) => {
    const visitor = await Visitor.signIn(backOffice);
    // Measured before any trouble, so that only the delay which the trouble adds to a start is
    // judged.
    const usual = await visitor.reload();
    const delays = [];
    for (const fate of troubles[trouble] ?? []) {
      // Path and body are joined because many `query` patterns, such as that for `"Recordings"`,
      // match what a request contains rather than where it goes. An empty fate leaves the other
      // requests undisturbed.
      visitor.browser.judge = (path, body) => (pattern.test(path + body) ? fate : {});
      // The three are awaited in this order, never side by side. The start has the usual time
      // taken off; the switches count in full.
      const waits = {
        start: (await visitor.reload()) - usual,
        profile: await visitor.sitOut(app => app.switchProfile()),
        language: await visitor.sitOut(app => app.switchLanguage('de')),
      };
      // Collected rather than asserted at once, so that a failure shows every fate that was too
      // slow, with all three waits.
      if (Object.values(waits).some(wait => wait >= 4)) delays.push({fate, waits});
    }
    expect(delays).toEqual([]);
  },
);

/** The address that the browser keeps is the sign-on's former one. */
const move = ({secrets}: Browser): void => {
  // Writing to a key that is already there adds no entry, so the loop over the same map ends.
  // Values without the address are written back unchanged.
  for (const [key, value] of secrets) secrets.set(key, value.replace('/sso/token', '/sso/old'));
};

it.each(['silent', 'cut'] as const)(
  'after the sign-on has moved, its old address (%s) holds up one start for less than 4 s, and no other',
  async way => {
    const visitor = await Visitor.signIn('rest');
    const usual = await visitor.reload();
    const {browser} = visitor;
    move(browser);
    browser.judge = path => (path === '/sso/old' ? {way} : {});
    // Bound, because the property is replaced in the next statement and the original still needs
    // its browser as `this`.
    const answer = browser.answer.bind(browser);
    browser.answer = async (...request) => {
      const reply = await answer(...request);
      // The refresh token stays the same.
      return {...reply, body: reply.body.replace(/"refresh_token":"[^"]*",/, '')};
    };
    expect((await visitor.reload()) - usual).toBeLessThan(4);
    // The new address is stored again, which is why the next start may take hardly longer than
    // usual.
    expect([...browser.secrets.values()].join()).toContain('/sso/token');
    expect((await visitor.reload()) - usual).toBeLessThan(0.2);
  },
);

it('who is asked for his refresh token at the old address, and late, is not signed out at the new one', async () => {
  const visitor = await Visitor.signIn('rest');
  const {browser} = visitor;
  // The token is good for one use. The old address passes the request on to the new one and so
  // spends it, but holds the reply back for 6 seconds.
  browser.run.settings.refreshTokenUses = 1;
  move(browser);
  const answer = browser.answer.bind(browser);
  browser.answer = async (method, path, ...rest) => {
    const reply = await answer(method, path.replace('/sso/old', '/sso/token'), ...rest);
    if (path === '/sso/old') await new Promise<void>(resolve => void browser.clock.after(6000, resolve));
    return reply;
  };
  // Reaching `ready` at all shows that the visitor is still signed in; a start stuck at the login
  // screen would give `Infinity`.
  expect(await visitor.reload()).toBeLessThan(10);
  expect(await visitor.reload()).toBeLessThan(2);
});

it.each([
  {backOffice: 'rest', answers: {start: 5, profile: 2, language: 2, password: 5}},
  {backOffice: 'query', answers: {start: 4, profile: 1, language: 1, password: 5}},
] as const)(
  'a viewer waits for so many answers in a row, and no more ($backOffice)',
  async ({backOffice, answers}) => {
    const visitor = await Visitor.signIn(backOffice);
    // Every answer takes a second, so whole seconds count the answers that wait for one another:
    // 5.35 s means five in a row. Requests made side by side count once.
    visitor.browser.judge = () => ({delay: 1000});
    const waits = {
      start: await visitor.reload(),
      profile: await visitor.sitOut(app => app.switchProfile()),
      language: await visitor.sitOut(app => app.switchLanguage('de')),
      password: 0,
    };
    // The password comes last, since the visitor has to be signed out before he can type it.
    visitor.tab.app?.signOut();
    await visitor.reach('loginScreen');
    waits.password = await visitor.sitOut(app => app.signIn('anna@kavrin.example', 'sunflower'));
    expect(Object.fromEntries(Object.entries(waits).map(([what, wait]) => [what, Math.floor(wait)]))).toEqual(
      answers,
    );
  },
);

it('a guest sees what his country gets, however far the location service, and is refused nothing', async () => {
  const browser = new Browser(script, () => 0.5);
  browser.run.configuration = {
    GuestBrowsing: {GuestBrowsingEnabled: true, LoginScreenEnabled: false},
    Subscriptions: {EnabledCheckSubscriptionState: true},
  };
  // The location takes ten times as long as the rest, so a request that did not wait for it would
  // go out without the country.
  browser.judge = path => ({delay: path === '/geo' ? 1000 : 100});
  const answers: {path: string; status: number; country: string | undefined}[] = [];
  browser.onAnswer = ({path, status, headers}) => {
    // Brands, translations and languages from the CMS are left out; other answers under this path
    // must carry the country.
    if (/^.bo.(?!cms.*(brands|translation|languages))/.test(path))
      answers.push({path, status, country: headers['x-user-domain']});
  };
  const tab = browser.open();
  while (tab.app?.see().customer !== 'guest') await browser.clock.run(50);
  await browser.clock.run(5000);
  // Guards the next check, which an empty list would pass.
  expect(answers.length).toBeGreaterThan(3);
  expect(answers.filter(({status, country}) => status >= 400 || country !== 'PL')).toEqual([]);
});
