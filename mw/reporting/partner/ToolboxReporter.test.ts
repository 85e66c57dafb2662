/*
 * Drives a `ToolboxReporter` with logins and player events and reads what it posts from a replaced
 * `fetch`. `install` provides the configuration and the customer, `tell` passes on a player event
 * with a usual context, and `sent` and `takeEvents` parse the recorded bodies. The variables
 * `token`, `externalId` and `playable` are read late, so a test may change them after the setup.
 * Time is faked: requests finish only when a test awaits them or lets the clock run.
 */
import {encode} from 'js-base64';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {ContentManager, ContentType, MediaType} from '@/foundation/domain';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import type {PlayerEventContext} from '../Reporter';
import {ToolboxReporter} from './ToolboxReporter';

const url = 'http://partner/v0/tracking/events';
const media = new TestMedia('film', MediaType.Title);
/**
 * Only the middle part matters, since the reporter reads the claims and nothing else; the other
 * two parts are filler.
 */
const tokenWith = (claims: object) => `h.${encode(JSON.stringify(claims))}.s`;

let reporter: ToolboxReporter;
let token: string;
let externalId: string | undefined;
let playable: ContentObject;
const post = vi.fn<typeof fetch>();

/**
 * The default stands in for undefined only, so `install(null)` really configures no address.
 */
const install = (toolboxEventsURL: string | null = url) => {
  installMw({
    configuration: {toolboxEventsURL, httpRequestTimeout: 1000, isOverwriteUserAgentEnabled: false},
    customer: {
      mainProfile: {
        // A getter, so that a change of `externalId` after `install` still reaches the reporter.
        get externalId() {
          return externalId;
        },
        loadExternalId: async () => '',
      },
    },
  });
};

/**
 * Moves the clock by nothing but lets waiting promises go on, which is enough for a request to be
 * posted.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);
const sent = () => post.mock.calls.map(([, init]): Record<string, unknown> => JSON.parse(String(init?.body)));
/** The names of the playback events since the last look. */
const takeEvents = async () => {
  // Player events are posted without being awaited, so the names are complete only after this.
  await settle();
  const names = sent().map(({events}) => (Array.isArray(events) ? events[0].name : undefined));
  // Forgets the calls but keeps the implementation, so the next look sees later events only.
  post.mockClear();
  return names;
};
/**
 * By default a film on demand that the reporter handles; `context` overrides single members of
 * that.
 */
const tell = (event: PlayerEvent, params?: unknown, context: Partial<PlayerEventContext> = {}) => {
  const usual = {contentType: ContentType.VOD, media, playable, position: 0, isRewinding: false};
  reporter.handlePlayerEvent(event, params, {...usual, ...context});
};

beforeEach(() => {
  // Must precede any playback, so that the progress timer runs on the faked clock.
  vi.useFakeTimers();
  vi.restoreAllMocks();
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  // Makes a new `Response` for each call, because a body can be read only once.
  post.mockReset().mockImplementation(async () => new Response('{}'));
  vi.stubGlobal('fetch', post);
  token = tokenWith({toolboxToken: 'partner'});
  externalId = 'profile';
  setBoProxy(fake<BOProxy>({sso: {getToken: async () => token}}));
  DeviceManager.getInstance().setId('device');
  install();
  playable = Object.assign(new ContentObject('content'), {
    contentManager: ContentManager.Toolbox,
    duration: 1000,
    externalIds: {ingestId: 'ingest'},
  });
  reporter = new ToolboxReporter();
});
afterEach(() => {
  // Stops the progress timer, which would otherwise go on after a test that ends during playback.
  reporter.clear();
  vi.unstubAllGlobals();
});

// The first logout empties the player id, and the second returns early because of that. The login
// is awaited, but the logouts are not, hence the `settle`.
it('tells of a login and, once, of the logout', async () => {
  await reporter.handleLoginEvent();
  reporter.handleLogoutEvent();
  reporter.handleLogoutEvent();
  await settle();
  const user = {profiledId: 'profile'};
  expect(sent()).toEqual([
    {user, events: [{name: 'login', number: 1}], playerID: 'device', version: 2},
    {user, events: [{name: 'logout', number: 1}], playerID: 'device', version: 2},
  ]);
  const [address, init] = post.mock.calls[0] ?? [];
  expect([address, init?.method]).toEqual([url, 'POST']);
  expect(Object.fromEntries(new Headers(init?.headers))).toMatchObject({
    authorization: 'JWT partner',
    'content-type': 'application/json',
  });
});

it('leaves out a user whom the partner does not know', async () => {
  externalId = undefined;
  await reporter.handleLoginEvent();
  expect(sent()).toEqual([{events: [{name: 'login', number: 1}], playerID: 'device', version: 2}]);
});

describe('playback', () => {
  it('is followed from the first buffering to the close', async () => {
    tell(PlayerEvent.Buffering, {url: 'a'});
    tell(PlayerEvent.Ready, {url: 'a'});
    tell(PlayerEvent.Buffering, {url: 'a'});
    tell(PlayerEvent.ParametersChanged, {playRate: 0});
    tell(PlayerEvent.ParametersChanged, {playRate: 2});
    tell(PlayerEvent.ParametersChanged, {position: 7});
    expect(await takeEvents()).toEqual(['start-buffering', 'start', 're-buffering', 'pause', 'resume']);
    // Two periods of 300,000 ms fit into this time, so two progress events are due.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(await takeEvents()).toEqual(['StreamingProgress', 'StreamingProgress']);
    // The player confirms a requested stop, or it does not.
    tell(PlayerEvent.StopRequested, {});
    tell(PlayerEvent.Stopped, {});
    // Long enough for two more progress events; their absence shows that the close stopped the
    // timer.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(await takeEvents()).toEqual(['close']);
    // The same address as before counts as a first buffering again, because the close made the
    // reporter forget it.
    tell(PlayerEvent.Buffering, {url: 'a'});
    tell(PlayerEvent.Ready, {url: 'a'});
    await vi.advanceTimersByTimeAsync(300_000);
    tell(PlayerEvent.Stopped, {});
    expect(await takeEvents()).toEqual(['start-buffering', 'start', 'StreamingProgress', 'close']);
  });

  // Percentages are rounded: 94 of 1000 gives 9 and reaches nothing, 96 gives 10 and reaches the
  // first mark, 600 gives 60 and reaches three. With a duration of 0, position 1 divides to
  // infinity and counts as 100, while position 0 gives NaN and counts as 0.
  it.each([
    {duration: 1000, position: 94, events: []},
    {duration: 1000, position: 96, events: ['progressmark']},
    {duration: 1000, position: 600, events: ['progressmark', 'firstquartile', 'midpoint']},
    {
      duration: 0,
      position: 1,
      events: ['progressmark', 'firstquartile', 'midpoint', 'thirdquartile', 'complete', 'ended'],
    },
    {duration: 0, position: 0, events: []},
  ])('reaches at $position of $duration seconds $events', async ({duration, position, events}) => {
    playable.duration = duration;
    tell(PlayerEvent.PositionChanged, {position});
    // Going back to the start and forward again must not report a milestone twice.
    tell(PlayerEvent.PositionChanged, {position: 0});
    tell(PlayerEvent.PositionChanged, {position});
    expect(await takeEvents()).toEqual(events);
  });

  // No login came before, so `playerID` still has its initial value. A playback event names the
  // content but no user.
  it('tells of failures in full', async () => {
    tell(PlayerEvent.Error, new PlayerError(ErrorType.PlaybackSourceError, 'broken'));
    await settle();
    expect(sent()).toEqual([
      {
        events: [
          {
            name: 'playbackError',
            value: {code: ErrorType.PlaybackSourceError, description: 'broken'},
            number: 1,
          },
        ],
        content: {id: 'ingest'},
        playerID: '',
        version: 2,
      },
    ]);
  });

  // Each row has a name, a change and the complaint expected in the log. A change either returns
  // members for the context or alters shared state and returns nothing. Rows without a complaint
  // are ordinary cases that the reporter must pass over silently.
  it.each<[string, () => Partial<PlayerEventContext> | void, string?]>([
    [
      'of live television',
      () => ({contentType: ContentType.LIVE, playable: new ChannelObject('c', '', '', 1)}),
    ],
    ["of another party's film", () => void (playable.contentManager = ContentManager.Hbo)],
    [
      'without the id that the partner knows',
      () => void (playable.externalIds = {}),
      'Error ingestId not provided, it must be provided for every toolbox content',
    ],
    ['without a token', () => void (token = tokenWith({})), 'there is no toolboxToken'],
    ['without an address', () => install(null), 'Error Toolbox not initialized'],
  ])('%s is nothing to report', async (_name, change, complaint) => {
    tell(PlayerEvent.Ready, {}, change() ?? {});
    expect(await takeEvents()).toEqual([]);
    if (complaint) expect(Log.error).toHaveBeenCalledWith('ToolboxReporter', complaint);
    else expect(Log.error).not.toHaveBeenCalled();
  });
});

// The login still resolves when the request is refused; the status only goes to the log. The
// pattern leaves the request id open, as it is made anew for each request.
it('logs what the partner refuses', async () => {
  post.mockResolvedValue(new Response('', {status: 500}));
  await reporter.handleLoginEvent();
  expect(Log.error).toHaveBeenCalledWith(
    'ToolboxReporter',
    expect.stringMatching(/^\[\w+\] Error sending Toolbox request. Response status: 500$/),
  );
});
