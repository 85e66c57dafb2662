/*
 * Drives the whole adapter through a stubbed fetch and checks what it sends, which errors and
 * events come out, and what reaches the log. Requests for the description of the resources are
 * answered by the stub itself, the others by the function that a test puts in answer. Before each
 * test the storage is emptied and a description is loaded with real timers; only then are the
 * records reset and the timers faked. Tests that need a stored description call setParameters a
 * second time.
 */
import {inspect} from 'node:util';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Picture, PictureMode} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {Profile} from '@/mw/customer/Profile';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {BOEvent} from '../BOEvent';
import {isAnswerLost} from '../isAnswerLost';
import {description, installAdapter} from './testing/standIns';

/**
 * A string is sent as it is, which allows empty and broken bodies. Other values are turned into
 * JSON.
 */
const json = (body: unknown, status = 200, headers = {}) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), {
    status,
    headers: {'Content-Type': 'application/json', ...headers},
  });
const failure = (InternalError: string, Message = '') => ({Error: {InternalError, Message}});

let world: ReturnType<typeof installAdapter>;
/**
 * It is not reset between tests, so a test that expects a request to be answered has to set it
 * first.
 */
let answer: (body: string) => Response | Promise<Response>;
let sent: {url: string; body: string; headers: Headers}[];
let events: BOEvent[];
/**
 * The properties with which the stub describes Title. Changing it in the middle of a test makes
 * the next description differ from the loaded one.
 */
let titleProps: string;

/** Lets the waits between the attempts pass. */
async function outcome(operation: Promise<unknown>): Promise<unknown> {
  // The catch has to be attached before the timers run, or a rejection during the waits would
  // count as unhandled. The error comes back as a plain value, so tests match it without rejects.
  const settled = operation.catch((error: unknown) => error);
  await vi.runAllTimersAsync();
  return settled;
}

beforeEach(async () => {
  await asyncStorage.clear();
  world = installAdapter();
  titleProps = 'Name ShortName';
  sent = [];
  vi.stubGlobal('fetch', async (url: string, {body = '', headers}: {body?: string; headers: Headers}) => {
    // Descriptions are recorded too, so a test can count how often one was fetched.
    sent.push({url, body, headers});
    if (!url.endsWith('/Resources')) return answer(body);
    return json(description({Title: {props: titleProps, actions: 'SetBookmark'}, Profile: {props: 'Pin'}}));
  });
  await world.adapter.setParameters();
  // Drops the request for the description, so that the counts in the tests cover only their own
  // requests.
  sent = [];
  events = [];
  // The listeners are added after setParameters, so events from loading are not in the list.
  for (const event of Object.values(BOEvent)) world.adapter.on(event, () => events.push(event));
  // Only the two timeout functions are faked. Promises go on as usual, and the advance calls
  // decide when a wait ends.
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']});
});
afterEach(() => void vi.useRealTimers());

describe('a request', () => {
  // The columns are the answer, the expected error type, the number of requests and the events.
  // The two rows with status 404 show the order of the checks: an invalid alias in the block wins
  // over the status, whereas ELocation.General loses to it.
  it.each([
    [
      'a refused token',
      () => json('', 401, {'WWW-Authenticate': 'OstvToken realm="x"'}),
      ErrorType.BOInvalidAuthentication,
      4,
      [BOEvent.BOUnauthorized],
    ],
    ['no answer', () => new Promise<never>(() => {}), ErrorType.HttpTimeout, 2, [BOEvent.BOUnavailable]],
    [
      'an unknown customer',
      () => json(failure('ECommon.InvalidAlias'), 404),
      ErrorType.BOInvalidCustomerID,
      1,
      [BOEvent.BOUnauthorized],
    ],
    [
      'an unknown device',
      () => json(failure('EInvalidSTBId'), 400),
      ErrorType.DeviceUnregistered,
      1,
      [BOEvent.DeviceUnregistered],
    ],
    ['an error block with status 200', () => json(failure('ESsoError')), ErrorType.BOBadResponse, 1, []],
    [
      'another challenge',
      () => json('', 401, {'WWW-Authenticate': 'Bearer'}),
      ErrorType.BOBadResponse,
      1,
      [],
    ],
    ['status 404', () => json(failure('ELocation.General'), 404), ErrorType.HttpNotFound, 1, []],
    ['status 503', () => json('', 503), ErrorType.BOServerError, 1, []],
    ['broken JSON', () => json('{"Title":'), ErrorType.ParsingError, 1, []],
    [
      'an unknown property, by a fresh description',
      () => json(failure('ERestServiceError', 'Builder for resource'), 400),
      ErrorType.BONotSupportedProperty,
      1,
      [],
    ],
  ])('that meets %s fails', async (_, respond, type, attempts, heard) => {
    answer = respond;
    expect(await outcome(world.adapter.setBookmark(new TitleObject('t'), 1))).toMatchObject({type});
    expect([sent.length, events]).toEqual([attempts, heard]);
    // The token is dropped once for each of the four refused attempts, and not at all for other
    // failures.
    expect(world.sso.invalidateToken).toHaveBeenCalledTimes(
      type === ErrorType.BOInvalidAuthentication ? 4 : 0,
    );
    expect(sent[0]?.url).toBe('http://bo/');
    expect(sent[0]?.headers.get('Authorization')).toBe('OstvToken token="secret-token" class="personal"');
  });

  it('is built anew after a stored description has proved out of date', async () => {
    // The first call, in beforeEach, fetched the description; this one finds it in storage. Only a
    // stored description may be out of date, which is what lets the adapter fetch it again and
    // repeat the query.
    await world.adapter.setParameters();
    titleProps = 'Name';
    // Queries that still ask for ShortName are refused, so the titles can arrive only if both
    // queries were rebuilt from the new description.
    answer = body =>
      body.includes('ShortName')
        ? json(failure('ERestServiceError', 'Builder for resource Title'), 400)
        : json({Title: {id: 't'}});
    const titles = Promise.all([world.adapter.getTitleById('t'), world.adapter.getTitleById('t')]);
    // Two seconds leave time for the repeat but stay below the 30 seconds after which a stored
    // description is reloaded anyway, which would spoil the count.
    await vi.advanceTimersByTimeAsync(2000);
    expect(await titles).toMatchObject([{id: 't'}, {id: 't'}]);
    // Both queries fail at about the same time, yet they have to share one reload.
    expect(sent.filter(({url}) => url.endsWith('/Resources'))).toHaveLength(1);
  });

  it('that charges is not sent again by a fresh description, as it may have been carried out', async () => {
    await world.adapter.setParameters();
    // Picks out the purchase itself, so that other requests made on the way do not disturb the
    // count.
    const isPurchase = (body: string) => body.includes('actionName="Purchase"');
    answer = body =>
      json(isPurchase(body) ? failure('ERestServiceError', 'Builder for resource Product') : {});
    const purchase = world.adapter.purchase(PurchaseMethod.Billing, {productId: 'p', offerId: 'o'});
    expect(isAnswerLost(await outcome(purchase))).toBe(true);
    expect(sent.filter(({body}) => isPurchase(body))).toHaveLength(1);
  });

  it('escapes the ids in its address', async () => {
    answer = () => json({Session: {id: 'a/b', State: 'Created'}});
    const {id, assets} = await world.adapter.createPlaybackSession({ContentId: 'c'});
    await world.adapter.keepAlivePlaybackSession(new PlaybackSession(id, assets), {position: 0});
    // The raw values are 'd 1', 'p&1' and 'a/b'. Unescaped, the ampersand would start another
    // parameter and the slash another path segment.
    expect(sent.map(({url}) => url)).toEqual([
      'http://bo/Session/props/Playlist,State?Output=JSON&CpeId=d%201&ProfileId=p%261',
      'http://bo/Session/a%2Fb/KeepAlive/props/State',
    ]);
  });
});

it.each([
  [false, 1],
  [true, 0],
])('reloads a stored description later, unless it was cleared (%s)', async (isCleared, requests) => {
  await world.adapter.setParameters();
  if (isCleared) world.adapter.clear();
  await vi.advanceTimersByTimeAsync(29_999);
  // One millisecond before the 30 seconds are over nothing has been sent, so neither the stored
  // description nor the wait causes a request early.
  expect(sent).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(sent).toHaveLength(requests);
});

// The rows differ in where the PIN could escape: mapped data, a parse error, a logged failure or
// the server's own message. The last one quotes it only if the request contained it.
it.each([
  ['readable', () => json({Profile: {id: 'p', Pin: '9753'}, Profiles: {Profile: [{Pin: '9753'}]}})],
  ['without ids', () => json({Profile: {Pin: '9753'}, Profiles: {Profile: {Pin: '9753'}}})],
  ['cut off', () => json('{"Profile":{"Pin":"9753"x')],
  ['a server error', () => json({Profile: {Pin: '9753'}}, 500)],
  [
    'a refusal that quotes it',
    (body: string) => json(failure('E', body.includes('9753') ? 'Bad PIN 9753' : ''), 400),
  ],
])('lets no PIN or token into the log when the answer is %s', async (_, respond) => {
  answer = respond;
  const {adapter, logged} = world;
  const profile = new Profile({id: 'p'});
  const operations = [
    adapter.getProfiles(),
    adapter.getProfile('p'),
    adapter.createProfile({name: 'n', pin: '9753'}),
    adapter.verifyProfilePin(profile, '1'),
    adapter.setPinForProfile(profile, '9753'),
  ];
  // allSettled turns failures into data, so the errors are searched along with the log.
  const results = await outcome(Promise.allSettled(operations));
  // By default inspect stops at a shallow depth and at 100 array items, which could hide a leak;
  // hence the options.
  expect(inspect([logged, results], {depth: 8, maxArrayLength: null})).not.toMatch(/\b9753\b|secret-token/);
});

it('sends nothing that would charge in vain or match every recording', async () => {
  const {adapter} = world;
  const media = new ChannelObject('c', '', '', 1);
  await expect(
    adapter.purchase(PurchaseMethod.Billing, {productId: 'p', offerId: 'o', load: true, media}),
  ).rejects.toMatchObject({type: ErrorType.NotSupported});
  await expect(adapter.purchase(PurchaseMethod.Voucher, {})).rejects.toMatchObject({
    type: ErrorType.InvalidParameter,
  });
  // A title and an empty list give no usable condition on recordings. The adapter has to answer
  // with an empty result and not send a query without that condition.
  expect(await adapter.getRecordings({media: new TitleObject('t')})).toEqual([]);
  expect(await adapter.getRecordings({media: []})).toEqual([]);
  expect(await adapter.getRecordingsStatus([])).toEqual(new Map());
  expect(await adapter.createProfile({})).toMatchObject({profileCreated: false});
  expect(sent).toEqual([]);
});

it('says why recordings could not be deleted', async () => {
  const {adapter} = world;
  answer = () => json(failure('E', 'No.'), 400);
  // The message joins the number of recordings asked for, here 0 for the empty list, with the
  // server's own words.
  await expect(adapter.deleteRecordings([])).rejects.toMatchObject({
    type: ErrorType.UnknownError,
    message: 'Failed to delete 0 recordings. No.',
  });
});

it('makes do without a home page, an image service and a UX manager', async () => {
  const {adapter} = world;
  answer = () => json({Categories: {Category: [{id: 'root'}]}});
  const {componentGroup} = await adapter.getPage({type: LinkType.PAGE, slug: 'zelvo-home-page'});
  // No category matches the slug, so the page is made of these four sources. toMatchObject also
  // compares the length of an array, so a fifth component would fail.
  expect(componentGroup[0]?.components.map(({dataSource}) => dataSource)).toMatchObject(
    ['VODRecommendations', 'EPGRecommendations', 'Watchlist', 'ContinueWatching'].map(value => ({
      filters: [{value}],
    })),
  );
  // A width of 0 is left out of the address and only the height is sent.
  expect(adapter.getPictureUrl(new Picture('', 'http://p'), 0, 90, PictureMode.FIT)).toBe(
    'http://p?mode=box&h=90',
  );
  await expect(adapter.getAvatars()).rejects.toMatchObject({type: ErrorType.NotConfigured});
});
