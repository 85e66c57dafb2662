/*
 * Follows the real middleware through successive sign-ins on one device, against a local operator
 * that each test opens a new session with. `start` brings the modules to the point before a login
 * and `enter` signs in and waits for `initialized`. The tests then look at what was sent, stored
 * and told: whether one account leaves traces for the next, and how wrong passwords, stale tokens,
 * saved sessions and guests are treated.
 */
import {afterAll, afterEach, beforeAll, beforeEach, expect, it, vi} from 'vitest';
import {awaitEvent} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager, populateDeviceInfo} from '@/foundation/device';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {Operator} from '@/operator/startOperator';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';
import {OperatorSession} from '@/testing/OperatorSession';
import '@/mw';

// The real middleware, from one sign-in to the next on the same device.

const anna = {username: 'anna@kavrin.example', password: 'sunflower'};
const ben = {username: 'ben@kavrin.example', password: 'paperboat'};

/**
 * The genuine `fetch`, taken before a test spies on it; the recording spy sends through this and
 * so does not call itself.
 */
const send = globalThis.fetch;

let operator: Operator;
let session: OperatorSession;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
  await populateDeviceInfo();
});
afterAll(() => operator.close());

beforeEach(async () => {
  session = await OperatorSession.open(operator);
  const override = await (await fetch(`${session.url}/zvfd-deploy-override.json`)).json();
  // Set anew for each test, since every session has its own address and override.
  vi.spyOn(zvff, 'applyConfigOverrides').mockImplementation(async () => zvff.applyConfig(override));
});
afterEach(() => mw.uninitialize());

/** As the application stands before anybody signs in, also after one who did not sign out. */
const start = async () => {
  // Tears down what an earlier start left, without signing out. A saved session therefore stays on
  // the device, which the refresh token cases rely on.
  if (boProxy.initialized) await mw.uninitialize();
  mw.customer.on(
    CustomerEvent.ProfileChoiceRequired,
    () => void mw.customer.setProfile(mw.customer.mainProfile),
  );
  await mw.initialize();
};

const enter = async (signIn: () => Promise<void>) => {
  // Waiting starts before the sign-in, so an early event is not lost.
  const initialized = awaitEvent(MWEvent.initialized, mw);
  await signIn();
  await initialized;
};

const listen = (): string[] => {
  const {loggedIn, loginError, loginRequired, showLogoutPrompt} = BackOfficeEvent;
  const heard: string[] = [];
  // Keeps the order as well as the names, so tests can tell an error from the prompt that follows
  // it.
  for (const event of [loggedIn, loginError, loginRequired, showLogoutPrompt]) {
    mw.bo.on(event, () => heard.push(event));
  }
  return heard;
};

/**
 * Puts keys and values of both stores into one string, in which a trace can be searched for
 * wherever it was kept.
 */
const readStores = async (): Promise<string> => {
  const keys = await keyValueStore.getAllKeys();
  const secureKeys = (await secureStore.getAllItems()).flat().map(({key}) => key);
  const values = await Promise.all([
    ...keys.map(key => keyValueStore.getItem(key)),
    ...secureKeys.map(key => secureStore.getItem(key)),
  ]);
  return JSON.stringify([keys, secureKeys, values]);
};

const recordRequests = (): string[] => {
  const sent: string[] = [];
  vi.spyOn(globalThis, 'fetch').mockImplementation((address, request) => {
    // `Headers` brings the various ways of giving headers into one form, so that the text of the
    // record holds them all.
    const headers = [...new Headers(request?.headers)];
    sent.push(JSON.stringify([address, headers, String(request?.body ?? '')]));
    return send(address, request);
  });
  return sent;
};

it('a second account on the device meets nothing of the first', async () => {
  await start();
  await enter(() => mw.bo.login(anna));
  const film = await mw.catalog.getTitleById('movie-001');
  await mw.catalog.setBookmark(film, 600);
  await boProxy.bo.addMediaToWatchList(mw.customer.getProfile(), film);
  // Gathered while the first account is still signed in; afterwards identity, token and profiles
  // are no longer hers to read.
  const traces = [
    boProxy.sso.getIdentity().id,
    await boProxy.sso.getToken(),
    DeviceManager.getInstance().getId(),
    anna.username,
    ...mw.customer.profiles.map(({name}) => name),
  ];
  await mw.bo.logout();
  await start();

  // Recording starts after the first account's sign-out and the new start, so her own requests are
  // not in it.
  const sent = recordRequests();
  const loaded = awaitEvent(CustomerEvent.CustomerDataLoaded, mw.customer);
  await mw.bo.login(ben);
  await loaded;
  await mw.customer.setProfile(mw.customer.mainProfile);
  const sameFilm = await boProxy.bo.getTitleById(film.id);
  // The first account stored 600 for this film; zero or less means that the second one has no
  // position in it.
  expect(sameFilm.bookmark).toBeLessThanOrEqual(0);
  expect(await boProxy.bo.getWatchList(mw.customer.getProfile())).toEqual([]);
  expect(mw.customer.profiles.map(({name}) => name)).toEqual(['Ben']);

  expect(sent.length).toBeGreaterThan(10);
  const left = `${sent.join('\n')}\n${await readStores()}`;
  // Proves that the search works: the second account's id must be found, or the absence of the
  // first one's traces would say nothing.
  expect(left).toContain(boProxy.sso.getIdentity().id);
  expect(traces.filter(trace => left.includes(trace))).toEqual([]);
});

it('a wrong password is told, and the right one lets in', async () => {
  await start();
  const heard = listen();
  await expect(mw.bo.login({...anna, password: 'moonflower'})).rejects.toMatchObject({
    type: ErrorType.SSOUnauthorized,
  });
  expect(heard).toEqual(['loginError', 'loginRequired']);
  await enter(() => mw.bo.login(anna));
  // The same modules take the second attempt; a failed login needs no new start.
  expect(heard).toEqual(['loginError', 'loginRequired', 'loggedIn']);
});

it('a stale token is renewed once for all requests that meet it', async () => {
  await start();
  await enter(() => mw.bo.login(anna));
  // Empties the operator's record, so the token request of the sign-in is not counted below.
  await session.control('DELETE', 'requests');
  // Moves the operator's clock by 7,200,000 ms, two hours, which makes the token stale without
  // waiting.
  await session.set({clockOffset: 2 * 3_600_000});
  // Twenty different films, from `movie-010` to `movie-029`, so that no two requests can be
  // answered as one.
  const films = Array.from({length: 20}, (_, index) => `movie-0${10 + index}`);
  const titles = await Promise.all(films.map(id => boProxy.bo.getTitleById(id)));
  expect(titles.map(({id}) => id)).toEqual(films);
  // All twenty meet the stale token together, yet they have to share a single renewal.
  expect(await session.requests('/sso/token')).toHaveLength(1);
});

// Each row holds the operator's settings, an answer to force and the events expected. A token that
// has run out leads straight to the login, while a refused one leads to the logout prompt.
it.each([
  ['has run out', {refreshTokenLifetime: 0.001}, {}, ['loginRequired']],
  ['is refused', {}, {path: '/sso/token', status: 400, body: {error: 'invalid_grant'}}, ['showLogoutPrompt']],
])(
  'a saved session whose refresh token %s asks for the password',
  async (_case, settings, answer, events) => {
    await session.set(settings);
    await start();
    await enter(() => mw.bo.login(anna));
    // A second start without signing out, as after a restart of the application: the saved session
    // is what `autologin` finds.
    await start();
    const heard = listen();
    // Given after the sign-in, so that the renewal meets the refusal and not the login with the
    // password.
    if ('path' in answer) await session.nextAnswer(answer);
    await expect(mw.bo.autologin()).rejects.toThrow();
    expect(heard).toEqual(events);
  },
);

it('a guest looks around without a token, and can sign in afterwards', async () => {
  await start();
  const sent = recordRequests();
  await enter(() => mw.bo.loginAnonymously());
  expect(mw.customer.isAnonymous).toBe(true);
  expect((await mw.catalog.getAllChannels()).length).toBeGreaterThan(0);
  // Looks through address, headers and body of each recorded request, whatever the case of the
  // letters.
  expect(sent.filter(request => /xssession/i.test(request))).toEqual([]);
  await mw.bo.logout();
  await start();
  await enter(() => mw.bo.login(anna));
  expect(mw.customer.isAnonymous).toBe(false);
});
