/*
 * Drives YouboraReporter through its public handlers and compares what reaches the video-analytics
 * service, whose operations are all mocked to append to one shared list, calls. Before each test a
 * reporter is logged in, which leaves exactly two entries, initialize and startAnalytics. That is
 * why most expectations skip the first two calls or count from two. Timers are faked, so the delay
 * of the automatic search is passed by advancing the clock.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Metadata, ProductType, SearchSource, UIEvent} from '@/foundation/domain';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {PlayerUIEvent} from '@/mw/playback/PlayerUIEvent';
import {videoAnalytics} from '@/platform/videoAnalytics';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {YouboraReporter} from './YouboraReporter';

let reporter: YouboraReporter;
/**
 * The mocks read this variable on each call, so a test may assign a new array and they will fill
 * that one.
 */
let calls: unknown[][];

/**
 * A media object with one genre, for the events that pass the genre on.
 */
const film = Object.assign(new TitleObject(), {id: 'film'});
film.metadata = Object.assign(new Metadata(), {genres: [{id: '1', name: 'Drama'}]});

beforeEach(async () => {
  vi.useFakeTimers();
  vi.restoreAllMocks();
  // Keeps the logs quiet and lets a test check the warnings.
  for (const level of ['debug', 'info', 'warn'] as const) vi.spyOn(Log, level).mockReturnValue();
  calls = [];
  for (const operation of ['initialize', 'startAnalytics', 'uninitalize'] as const) {
    // Records the name of the operation before its arguments, whereas the reporting mocks below
    // record the arguments alone.
    vi.spyOn(videoAnalytics, operation).mockImplementation(async (...args: unknown[]) => {
      calls.push([operation, ...args]);
    });
  }
  vi.spyOn(videoAnalytics, 'reportEvent').mockImplementation((...event) => void calls.push(event));
  vi.spyOn(videoAnalytics, 'reportNavEvent').mockImplementation(path => void calls.push([path]));
  installMw({configuration: {youbora: {AccountCode: 'kavrin'}}});
  setBoProxy(fake<BOProxy>({sso: {getUserDetails: () => ({name: 'anna'})}}));
  reporter = new YouboraReporter();
  // Sent before the login, so it has to be dropped; if it were not, every expectation that counts
  // calls would be off by one.
  reporter.handleUIEvent(UIEvent.Navigate, 'too early');
  await reporter.handleLoginEvent();
});

// Neither the path sent before the first login nor the one sent after the logout may appear in the
// list; only "home", sent after the second login, does.
it('works from each login to the logout after it', async () => {
  await reporter.handleBeforeLogoutEvent();
  reporter.handleUIEvent(UIEvent.Navigate, 'too late');
  await reporter.handleLoginEvent();
  reporter.handleUIEvent(UIEvent.Navigate, 'home');
  const initialization = expect.objectContaining({accountCode: 'kavrin', enabled: true, username: 'anna'});
  expect(calls).toEqual([
    ['initialize', initialization],
    ['startAnalytics'],
    ['uninitalize'],
    ['initialize', initialization],
    ['startAnalytics'],
    ['home'],
  ]);
});

it('stays silent when the logout comes before the service is ready', async () => {
  const leaving = new YouboraReporter();
  calls = [];
  // Not awaited here: the login has called initialize and is suspended, so the logout below
  // overtakes it.
  const login = leaving.handleLoginEvent();
  await leaving.handleBeforeLogoutEvent();
  // The resumed login must notice the logout and leave without calling startAnalytics, and the
  // reporter must stay closed to the next event.
  await login;
  leaving.handleUIEvent(UIEvent.Navigate, 'too late');
  expect(calls.map(([operation]) => operation)).toEqual(['initialize', 'uninitalize']);
});

describe('an event of the screens', () => {
  // Of type Subscription and not PPV; one row below sets isPPV to show that it outweighs the type.
  const product = {id: '7', isPPV: false, type: ProductType.Subscription};
  const purchase = {productId: '7', purchaseType: 'Subscription'};
  const result = {...purchase, type: 'USER_ACTION_RESULT'};

  // Each row holds the event, its payload and the one call expected. The rows also cover what is
  // left out: a price of 0 gives an empty last argument, a purchase without media has no genre,
  // and a failure with an error type that has no result code is sent without one.
  it.each<[string, unknown, unknown[]]>([
    [
      UIEvent.ExternalAppOpenTry,
      'maps',
      ['3RD_APP_OPEN_TRY', {type: 'USER_ACTION', application: 'maps'}, {}],
    ],
    [
      UIEvent.SearchResultPressed,
      film,
      ['INAPP_SEARCH_RESULT_TRY', {type: 'USER_ACTION', contentId: 'film', genre: 'Drama'}, {}],
    ],
    [
      UIEvent.ErrorShown,
      {message: 'Oh'},
      ['ERR_UI', {type: 'UI_ERROR', blocking: 'true', code: 'UNEXPECTED_ERROR', msg: 'Oh'}, {}],
    ],
    [
      UIEvent.ErrorShown,
      {message: 'Oh', errorType: 408, blocking: false},
      ['ERR_UI', {type: 'UI_ERROR', blocking: 'false', code: '408', msg: 'Oh'}, {}],
    ],
    [PlayerUIEvent.PlayerError, {errorType: 7, errorCode: null}, ['zelvoError', {errorType: '7'}, {}]],
    [
      UIEvent.PurchaseStarted,
      {product, price: 3, media: film},
      ['INAPP_PURCHASE_TRY', {...purchase, genre: 'Drama', type: 'USER_ACTION'}, {price: 3}],
    ],
    [
      UIEvent.PurchaseStarted,
      {product: {...product, isPPV: true}, price: 0},
      ['INAPP_PURCHASE_TRY', {productId: '7', purchaseType: 'PPV', type: 'USER_ACTION'}, {}],
    ],
    [
      UIEvent.PurchaseFinished,
      {product},
      ['INAPP_PURCHASE_RESULT', {...result, result: 'Success', resultCode: 'OK'}, {}],
    ],
    [
      UIEvent.PurchaseFinished,
      {product, error: {type: ErrorType.IncorrectPin}},
      ['INAPP_PURCHASE_RESULT', {...result, result: 'Failure', resultCode: 'WRONG_PIN'}, {}],
    ],
    [
      UIEvent.PurchaseFinished,
      {product, error: {type: ErrorType.HttpTimeout}},
      ['INAPP_PURCHASE_RESULT', {...result, result: 'Failure'}, {}],
    ],
    [
      UIEvent.PurchaseFailed,
      {product, error: {type: ErrorType.HttpTimeout}},
      ['ERR_PURCHASE_BACKEND', {...purchase, type: 'BACKEND_ERROR', code: 'TIMEOUT'}, {}],
    ],
    [
      UIEvent.PurchaseFailed,
      {product},
      ['ERR_PURCHASE_BACKEND', {...purchase, type: 'BACKEND_ERROR', code: 'HTTP_ERROR_500'}, {}],
    ],
  ])('%s %o is passed on', (event, payload, expected) => {
    reporter.handleUIEvent(event, payload);
    // Wrapping the expected call in an array also proves that nothing else was reported.
    expect(calls.slice(2)).toEqual([expected]);
  });

  // The payloads lack what the guards ask for. Purchases complain in words of their own, hence the
  // third column.
  it.each<[string, unknown, string]>([
    [UIEvent.Navigate, {}, 'Unsupported argument for'],
    [UIEvent.SearchFinished, {}, 'Unsupported argument for'],
    [UIEvent.PurchaseStarted, {}, 'Unsupported params argument for'],
  ])('%s of the wrong shape is dropped', (event, payload, complaint) => {
    reporter.handleUIEvent(event, payload);
    // Only the two calls of the login are there.
    expect(calls).toHaveLength(2);
    expect(Log.warn).toHaveBeenCalledWith('YouboraReporter', `${complaint} ${event}`, payload);
  });

  // Only direct repetitions are left out: the second "home" is skipped, but the one after "epg"
  // counts as a new visit.
  it('names each place once in a row', () => {
    for (const path of ['home', 'home', 'epg', 'home']) reporter.handleUIEvent(UIEvent.Navigate, path);
    expect(calls.slice(2)).toEqual([['home'], ['epg'], ['home']]);
  });
});

// Uses a fresh reporter that never logs in; the two calls skipped are those of the reporter from
// beforeEach.
it('tells of playback sessions that could not be kept, even before a login', () => {
  new YouboraReporter().handleKeepAliveError();
  expect(calls.slice(2)).toEqual([['ERR_HEARTBEAT_BACKEND', {type: 'BACKEND_ERROR'}, {}]]);
});

describe('a search', () => {
  // Builds a new object each time, so the tests pass only if searches are matched by contents and
  // not by identity.
  const search = (phrase: string) => ({phrase, sources: [SearchSource.Vod], limit: 20});
  const started = (phrase: string, trigger: string) => [
    'INAPP_SEARCH_TRY',
    {type: 'USER_ACTION', trigger, input: phrase},
    {},
  ];
  const finished = (phrase: string) => [
    'INAPP_SEARCH_RESULT',
    {type: 'USER_ACTION_RESULT', resultsNum: '4', input: phrase},
    {resultsNum: 4},
  ];
  const finish = (phrase: string) =>
    reporter.handleUIEvent(UIEvent.SearchFinished, {searchParameters: search(phrase), numberOfResults: 4});

  // The letters come one second apart and each restarts the wait. The end of "new" matches the
  // pending search and is held back; the end of "ne" matches nothing and is lost. Nothing happens
  // after 2999 ms, and one more millisecond brings the start, followed at once by the held end.
  it('starts by itself 3 seconds after the last letter, and its early end waits for that', () => {
    for (const phrase of ['n', 'ne', 'new']) {
      vi.advanceTimersByTime(1000);
      reporter.handleUIEvent(UIEvent.SearchPhraseChanged, search(phrase));
    }
    finish('new');
    finish('ne');
    vi.advanceTimersByTime(2999);
    expect(calls).toHaveLength(2);
    vi.advanceTimersByTime(1);
    expect(calls.slice(2)).toEqual([started('new', 'AUTOMATIC'), finished('new')]);
  });

  // The explicit start disarms the timer, so passing 5000 ms brings no automatic start. The second
  // start and the second end are ignored as duplicates.
  it('is told of once from its start to its end', () => {
    reporter.handleUIEvent(UIEvent.SearchPhraseChanged, search('new'));
    reporter.handleUIEvent(UIEvent.SearchStarted, search('new'));
    reporter.handleUIEvent(UIEvent.SearchStarted, search('new'));
    vi.advanceTimersByTime(5000);
    finish('new');
    finish('new');
    expect(calls.slice(2)).toEqual([started('new', 'USER'), finished('new')]);
  });

  it.each([
    [ErrorType.HttpTimeout, 'TIMEOUT'],
    [ErrorType.HttpNotFound, 'HTTP_ERROR_404'],
    [ErrorType.ParsingError, `ERROR_${ErrorType.ParsingError}`],
  ])('fails by %s as %s', (errorType, code) => {
    reporter.handleUIEvent(UIEvent.SearchStarted, search('new'));
    reporter.handleUIEvent(UIEvent.SearchFailed, {searchParameters: search('new'), errorType});
    // Skips the two calls of the login and the report of the search's start.
    expect(calls.slice(3)).toEqual([['ERR_SEARCH_BACKEND', {type: 'BACKEND_ERROR', code}, {}]]);
  });

  it('that is cancelled has no end', () => {
    reporter.handleUIEvent(UIEvent.SearchStarted, search('new'));
    reporter.handleUIEvent(UIEvent.SearchCanceled, search('new'));
    finish('new');
    // Two calls of the login and the start of the search; neither the cancelling nor the late
    // result adds one.
    expect(calls).toHaveLength(3);
  });
});
