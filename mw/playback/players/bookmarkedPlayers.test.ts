/*
 * Checks the bookmarked players, from films and downloads to the rolling buffer, against a fake
 * host, fake sessions and a small guide. Each test starts a player through play, feeds it position
 * reports by hand and compares what came out: records sent to the host, events, bookmarks and the
 * moments asked of the guide. These collectors are shared variables that beforeEach empties, and
 * setUp puts a new host and new sessions in place, so it has to run before the player is started.
 * The clock is fake and stands still until a test advances it or goes back to real timers.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitEvent, createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ContentType, PlaybackStopReason, RecordingType} from '@/foundation/domain';
import {ContentObject} from '@/mw/model/media/ContentObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import {fake} from '@/testing/fake';
import type {PlaybackController} from '../PlaybackController';
import type {PlaybackParameters} from '../PlaybackParameters';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerType} from '../PlayerType';
import {setUpPlayback, type FakeSessionManager} from '../testing/setUpPlayback';
import {DownloadPlayer} from './DownloadPlayer';
import {NPVRPlayer} from './NPVRPlayer';
import {RollingBufferTSTVPlayer} from './RollingBufferTSTVPlayer';
import {createChannel, createEvent, createTitle} from '../testing/testMedia';
import {TstvPlayer} from './TstvPlayer';
import {VODPlayer} from './VODPlayer';

/**
 * In seconds. Programme times are written relative to it, and beforeEach sets the clock to it.
 */
const now = 1_800_000_000;
/**
 * Left out by sent(), so that an expectation names only the fields its test is about.
 */
const common = ['contentType', 'maxVideoHeight', 'url', 'requestHeaders'];
const stopInfo = {reason: PlaybackStopReason.UserAction};

let host: FakePlayer;
let sessions: FakeSessionManager;
let events: [PlayerEvent, unknown][];
/**
 * Entries read "id position" or "id deleted", in the order of writing.
 */
let bookmarks: string[];
let guide: EventObject[];
/**
 * Moments looked up in the guide, in seconds relative to now: -1000 is a thousand seconds ago.
 */
let asked: number[];
let vmap: () => Promise<Response>;

/**
 * One record for each set of parameters that the host got, the opening one first.
 */
const sent = (): Partial<NativePlayerParameters>[] =>
  host.parameters.map(record =>
    Object.fromEntries(Object.entries(record).filter(([name]) => !common.includes(name))),
  );
const eventsOf = (...types: PlayerEvent[]) => events.filter(([type]) => types.includes(type));
/**
 * Runs what is due and lets waiting promises go on, without moving the clock.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

const play = async <P extends PlaybackController>(
  player: P,
  media: MediaObject,
  parameters: PlaybackParameters = {},
): Promise<P> => {
  // Connected before initialize, so that the very first event is collected too.
  player.connect((event, payload) => events.push([event, payload]));
  await player.initialize(1, media, parameters);
  return player;
};

/**
 * A test may call it again with other settings. Host and sessions are then new ones, and sent()
 * reads from the new host.
 */
const setUp = (settings: Partial<Configuration> = {}) => {
  const bookmark = async (media: MediaObject, position: number) =>
    void bookmarks.push(`${media.id} ${position}`);
  // The parentheses make this an assignment to the shared variables; a statement that begins with
  // a brace would be a block.
  ({player: host, sessions} = setUpPlayback(
    {
      configuration: {
        settingBookmarkInterval: 0,
        reverseBingeButtonVisibility: 60,
        reverseBingeOffset: 120,
        playbackAdServerURLs: ['^http://ads/'],
        httpRequestTimeout: 1000,
        sessionIdTimeoutInMilliSeconds: 60_000,
        ifaEnabled: false,
        advertisingPassingPersonalIdsEnabled: false,
        ...settings,
      },
      options: {isChromeCast: false},
      customer: {
        isAnonymous: true,
        regionId: '',
        currentProfile: {id: 'anna', isPCEnabled: false, audioLanguage: '', setBookmark: bookmark},
      },
      players: {main: {maxForwardSkipOffset: () => undefined}},
      catalog: {
        // Only channel "c" is known, so a programme of any other channel has nothing to start
        // with.
        getChannelById: id => (id === 'c' ? createChannel() : undefined),
        getPreviousEvent: async () => createEvent('previous', 0, 1),
        getEvent: async (_channel, date) => {
          // Noted before the search, so failed lookups are counted as well.
          asked.push(date.getTime() / 1000 - now);
          // The end is exclusive: where one programme ends and the next starts, the next one is
          // found.
          const event = guide.find(({start, end}) => date >= start && date < end);
          if (!event) throw new Error(ErrorType.EPGEventNotFound);
          return event;
        },
      },
    },
    {deleteBookmark: async media => void bookmarks.push(`${media.id} deleted`)},
  ));
};

beforeEach(() => {
  vi.useFakeTimers({now: now * 1000});
  events = [];
  bookmarks = [];
  guide = [];
  asked = [];
  // The arrow function reads vmap at the time of the request, so a test can set its answer after
  // this has run.
  vi.stubGlobal('fetch', () => vmap());
  setUp();
  // Vitest calls the returned function after each test. Some tests have already gone back to real
  // timers by then, which does no harm.
  return () => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  };
});

describe('bookmarks', () => {
  // All the films here are 6000 seconds long to the player.
  const report = (player: PlaybackController, position: number) =>
    player.positionChanged({position, beginPosition: 0, endPosition: 6000});

  it('are written from time to time, at a pause and at the stop', async () => {
    setUp({settingBookmarkInterval: 30});
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film'));
    report(player, 10);
    await vi.advanceTimersByTimeAsync(30_000);
    report(player, 40);
    // Two intervals pass but the position stays at 40, so the second one writes nothing.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(bookmarks).toEqual(['film 10', 'film 40']);
    report(player, 70);
    // A pause with ignoreBookmark must not write the 70 that has just been reported.
    await player.changeParameters({playRate: 0, ignoreBookmark: true});
    await player.changeParameters({playRate: 1});
    expect(bookmarks).toHaveLength(2);
    // An ordinary pause writes 70 at once, and the following minute of standing still adds
    // nothing.
    await player.changeParameters({playRate: 0});
    await vi.advanceTimersByTimeAsync(60_000);
    expect(bookmarks.slice(2)).toEqual(['film 70']);
    await player.changeParameters({playRate: 1});
    // One millisecond short of the interval, which begins anew when playback goes on.
    await vi.advanceTimersByTimeAsync(29_999);
    expect(bookmarks).toHaveLength(3);
    // Beyond the end on purpose: the bookmark is held at 6000. The minute after the stop shows
    // that the timer is gone.
    report(player, 9000);
    await player.stop(stopInfo);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(bookmarks.slice(3)).toEqual(['film 6000']);
    expect(eventsOf(PlayerEvent.BookmarkUpdate).at(-1)?.[1]).toMatchObject({bookmark: 6000});
  });

  it('are written once by a playback that is stopped twice', async () => {
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film'));
    report(player, 10);
    await player.stop(stopInfo);
    // The second stop finds the work done; a second entry would mean that it was done again.
    await player.stop(stopInfo);
    expect(bookmarks).toEqual(['film 10']);
  });

  it('stay where they were when the viewer leaves before the picture', async () => {
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film'), {position: 3000});
    // No position was ever reported, so the 3000 from the parameters is only a wish and is not
    // written.
    await player.stop(stopInfo);
    expect(bookmarks).toEqual([]);
  });

  it('of a film that has only stood still are left to who has watched on elsewhere', async () => {
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film'), {position: 600});
    // Half a second before the place of the start, as a host may report it. Playback has not moved
    // on from 600, so neither the pause nor the stop may overwrite a bookmark set elsewhere.
    report(player, 599.5);
    await player.changeParameters({playRate: 0});
    await player.stop(stopInfo);
    expect(bookmarks).toEqual([]);
  });

  it('of the credits are written again for who returns to them and leaves', async () => {
    const seen = createTitle('seen', {isViewedCompletely: true});
    const player = await play(new VODPlayer(PlayerType.MAIN), seen, {position: 5900});
    report(player, 5900);
    await player.stop(stopInfo);
    // The start deletes the old bookmark of a film seen to its end. Leaving at 5900 then writes a
    // new one.
    expect(bookmarks).toEqual(['seen deleted', 'seen 5900']);
  });

  it.each([
    ['the film', () => new VODPlayer(PlayerType.MAIN)],
    ['its download', () => new DownloadPlayer(PlayerType.MAIN, fake<DownloadObject>({id: 'd1'}))],
  ])('go back to the beginning with who restarts %s and leaves at once', async (_, create) => {
    // Once with a start in the middle and once at the beginning, where the restart is harder to
    // tell from standing still.
    for (const position of [3000, 0]) {
      bookmarks = [];
      const player = await play(create(), createTitle('film'), {position});
      report(player, position + 10);
      // The pause writes "film 10" first, so the later 1 has to replace a bookmark further on.
      if (position === 0) await player.changeParameters({playRate: 0});
      report(player, 0);
      report(player, 1);
      await player.stop(stopInfo);
      expect(bookmarks.at(-1)).toBe('film 1');
    }
  });

  it('of a seen programme that is left at its beginning are none, wherever that is in its asset', async () => {
    // The programme begins 300 seconds into its asset, so 301 is its first second and not worth a
    // bookmark. Only the deletion from the start remains.
    const seen = createEvent('seen', now - 7200, now - 3600, {offset: 300, isViewedCompletely: true});
    const player = await play(new TstvPlayer(PlayerType.MAIN), seen);
    report(player, 300);
    report(player, 301);
    await player.stop(stopInfo);
    expect(bookmarks).toEqual(['seen deleted']);
  });

  it('hold up no stop', async () => {
    const {currentProfile} = mw.customer;
    // A bookmark request that never ends. The stop has to win the race against three seconds of
    // the fake clock.
    Object.assign(currentProfile ?? {}, {setBookmark: () => new Promise(() => {})});
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film'));
    report(player, 10);
    const stop = player.stop(stopInfo).then(() => 'stopped');
    expect(await Promise.race([stop, vi.advanceTimersByTimeAsync(3000).then(() => 'waiting')])).toBe(
      'stopped',
    );
  });

  it('are not for trailers, and begin anew for what has been seen', async () => {
    const trailer = await play(new VODPlayer(PlayerType.MAIN), createTitle('trailer', {isTrailer: true}));
    // Twenty seconds of a trailer leave no trace in the list, which is compared as a whole below.
    report(trailer, 20);
    await trailer.stop(stopInfo);
    await play(new VODPlayer(PlayerType.MAIN), createTitle('seen', {isViewedCompletely: true}), {
      position: 5,
    });
    expect(bookmarks).toEqual(['seen deleted']);
  });
});

describe('a film with 30 s of ads before it', () => {
  const url = 'http://ads/film.mpd';
  // A single break before the film, with one ad of the given length, written as "00:00:30".
  const vmapOf = (seconds: string) =>
    `<VMAP type="static"><AdBreak timeOffset="start" breakId="-1"><AdSource><VASTAdData><VAST version="3.0"><Ad id="a"><InLine>` +
    `<Creatives><Creative><Linear><Duration>${seconds}</Duration></Linear></Creative></Creatives></InLine></Ad></VAST>` +
    `</VASTAdData></AdSource></AdBreak></VMAP>`;

  it.each([
    {
      name: 'jumps to its bookmark when the ads are known',
      // The film's second 120 lies at 150 in the stream, behind 30 seconds of ads. In the other
      // case it stays at 120.
      answer: () => new Response(vmapOf('00:00:30')),
      position: 150,
    },
    {name: 'shows its picture also when they are not', answer: () => new Response('nothing'), position: 120},
  ])('$name', async ({answer, position}) => {
    // Held back by the test, so that the state before the answer can be looked at first.
    const asking = createPromise<Response>();
    vmap = () => asking.promise;
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}), {position: 120});
    // Muted while the picture is still hidden. It reaches the host only in the last record,
    // together with the picture.
    await player.setAudioMuted(true);
    player.onReady({url});
    player.positionChanged({position: 0.1, beginPosition: 0, endPosition: 6030});
    // Until the ads are known, a stream position cannot be turned into one of the film.
    // Limitations and parameters therefore stay empty and no position is announced.
    expect(player.getPlaybackLimitations()).toEqual({});
    expect(player.getPlaybackParameters()).toEqual({
      beginPosition: 0,
      endPosition: 0,
      duration: 0,
      audioMuted: false,
    });
    expect(eventsOf(PlayerEvent.PositionChanged)).toEqual([]);
    // From here on time runs by itself, and the test polls for the outcome.
    vi.useRealTimers();
    asking.resolve(answer());
    await vi.waitFor(() => expect(sent()).toHaveLength(3), 5000);
    // First opened paused and hidden, then moved to the place, and only then shown and played.
    expect(sent()).toEqual([
      {playerType: 'main', playRate: 0, hideVideo: true},
      {playerType: 'main', position},
      {playerType: 'main', playRate: 1, hideVideo: false, mute: true},
    ]);
    await vi.waitFor(() => expect(player.getPlaybackLimitations()).not.toEqual({}));
    // What the host calls 150 is 120 to the viewer once 30 seconds of ads are taken off. Without
    // ads the two are the same.
    player.positionChanged({position, beginPosition: 0, endPosition: 6030});
    expect(eventsOf(PlayerEvent.PositionChanged).at(-1)?.[1]).toMatchObject({position: 120});
    player.positionChanged({position: position + 10, beginPosition: 0, endPosition: 6030});
    await player.stop(stopInfo);
    // Ten seconds later the bookmark is 130 in both cases: it counts in the film and not in the
    // stream.
    expect(bookmarks.at(-1)).toBe('film 130');
  });

  it('shows its picture soon when their server hangs, and leaves them out once it has answered', async () => {
    // The request may take 15 seconds, yet the picture has to come after 2, at 120 as if there
    // were no ads.
    setUp({httpRequestTimeout: 15_000});
    const asking = createPromise<Response>();
    vmap = () => asking.promise;
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}), {position: 120});
    player.onReady({url});
    await vi.advanceTimersByTimeAsync(2000);
    expect(sent().slice(1)).toEqual([
      {playerType: 'main', position: 120},
      {playerType: 'main', playRate: 1, hideVideo: false},
    ]);
    vi.useRealTimers();
    asking.resolve(new Response(vmapOf('00:00:30')));
    player.positionChanged({position: 130, beginPosition: 0, endPosition: 6030});
    // The late answer does not move the picture, as the count of three records below shows. From
    // now on the host's 130 is told as 100, with the 30 seconds of ads left out.
    await vi.waitFor(() => expect(player.getPlaybackParameters()).toMatchObject({position: 100}), 5000);
    expect(sent()).toHaveLength(3);
  });

  it('takes no second of an ad for one of the film before the ads are known: who returns there would miss them', async () => {
    const asking = createPromise<Response>();
    vmap = () => asking.promise;
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}));
    player.onReady({url});
    // Second 2 could still belong to an ad, so the film's position stays 0. Once the answer shows
    // that there are no ads, the same report counts as 2.
    player.positionChanged({position: 2, beginPosition: 0, endPosition: 6030});
    expect(player.getPlaybackParameters()).toMatchObject({position: 0});
    asking.resolve(new Response('nothing'));
    await vi.waitFor(() => expect(player.getPlaybackParameters()).toMatchObject({position: 2}));
  });

  it('stays paused under an alert that has come before the ads are known', async () => {
    const asking = createPromise<Response>();
    vmap = () => asking.promise;
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}), {position: 120});
    player.onReady({url});
    // The alert pauses during the wait. The last record must show the picture without setting
    // playback going again.
    await player.changeParameters({playRate: 0, mute: true, ignoreBookmark: true});
    asking.resolve(new Response('nothing'));
    await vi.waitFor(() => expect(sent().at(-1)).toMatchObject({hideVideo: false, playRate: 0}));
  });

  it('keeps its bookmark when the viewer leaves before the ads are known', async () => {
    // The answer never comes, so the viewer leaves while the start is still waiting.
    vmap = () => new Promise(() => {});
    const player = await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}), {position: 120});
    player.onReady({url});
    await player.stop(stopInfo);
    expect(bookmarks).toEqual([]);
  });

  it('does not wait for ads when another stream without them takes over', async () => {
    // The host refuses the stream with ads, and the player goes on to the fallback that is allowed
    // below.
    host.answer = ({url: opened}) => {
      if (opened?.startsWith(url)) throw playerFailure(ErrorType.PlaybackSourceMissing);
    };
    const film = createTitle('film', {url});
    const playable = film.getPlayable() ?? expect.fail('Not playable');
    playable.hasFallbackPlayback = () => true;
    const player = await play(new VODPlayer(PlayerType.MAIN), film, {position: 120});
    // The fallback is opened visible and at 120 straight away, without a hidden start or a jump.
    expect(sent().at(-1)).toMatchObject({position: 120, hideVideo: false});
    player.positionChanged({position: 120, beginPosition: 0, endPosition: 6000});
    // Told at once, though no ads have become known.
    expect(eventsOf(PlayerEvent.PositionChanged)).toHaveLength(1);
  });

  it('starts as any other at its beginning', async () => {
    await play(new VODPlayer(PlayerType.MAIN), createTitle('film', {url}), {position: 0});
    // At 0 there is no jump to wait for, so one visible record is enough.
    expect(sent()).toEqual([{playerType: 'main', position: 0, hideVideo: false}]);
  });
});

it('a recording starts at a named position', async () => {
  const recording = new RecordingObject('r', RecordingType.Single, 'r');
  recording.getPlayable = () => createTitle('r').getPlayable();
  await play(new NPVRPlayer(PlayerType.MAIN), recording);
  // The test names no position, yet the host has to get an explicit 0.
  expect(host.parameters).toMatchObject([{position: 0, contentType: ContentType.NPVR}]);
});

it('a download needs no server', async () => {
  const download = fake<DownloadObject>({id: 'd1'});
  const player = await play(new DownloadPlayer(PlayerType.MAIN, download), createTitle('film'), {
    position: 7,
  });
  // The address is made from the id of the download, and no playback session is asked for.
  expect([host.opened, sessions.created]).toEqual([['download://d1'], 0]);
  expect(events[0]).toEqual([PlayerEvent.Initialize, {position: 7}]);
  expect(player.getPlaybackLimitations()).not.toHaveProperty('allowRestart');
  player.positionChanged({position: 9});
  await player.stop(stopInfo);
  // Bookmarks are kept all the same, under the id of the film and not of the download.
  expect(bookmarks).toEqual(['film 9']);
});

describe('a programme that is an asset of its own', () => {
  // An hour long and over since 400 seconds. In its asset it begins at 300.
  const event = createEvent('show', now - 4000, now - 400, {offset: 300});

  it('starts and restarts where it begins in the asset', async () => {
    const player = await play(new TstvPlayer(PlayerType.MAIN), event);
    await player.restartInternally();
    // The first 300 is the start, the second the restart, which must not go to 0.
    expect(sent().map(({position}) => position)).toEqual([300, 300]);
  });

  it('starts there also when its beginning is asked for by name', async () => {
    const player = new TstvPlayer(PlayerType.MAIN);
    // findPlace is asked before the player has been started, so it can only go by the programme
    // handed to it.
    await play(player, event, {position: await player.findPlace('beginning', event)});
    expect(sent()).toMatchObject([{position: 300}]);
  });

  it('offers the previous programme in its first minute', async () => {
    const player = await play(new TstvPlayer(PlayerType.MAIN), event);
    // Both edges of the 60 seconds, from inside and outside. The order makes the answer change to
    // and fro on the same player.
    const offers = [59, 60, -1, 0].map(position => {
      player.positionChanged({position, beginPosition: 0, endPosition: 3600});
      return player.getPlaybackLimitations().allowGoToPreviousEvent;
    });
    expect(offers).toEqual([true, false, false, true]);
    // Changes the configuration under the running player. With 0 seconds the window is empty, even
    // for position 5.
    setUp({reverseBingeButtonVisibility: 0});
    player.setCurrentMedia(event);
    await settle();
    player.positionChanged({position: 5, beginPosition: 0, endPosition: 3600});
    expect(player.getPlaybackLimitations().allowGoToPreviousEvent).toBe(false);
  });

  it.each([
    {name: 'near its end', offset: 120, muted: false, position: 3480, sound: {mute: false}},
    {name: 'never before its begin', offset: 9000, muted: false, position: 300, sound: {mute: false}},
    {
      name: 'without the sound that the viewer has muted',
      offset: 120,
      muted: true,
      position: 3480,
      sound: {},
    },
  ])('a reverse binge starts it hidden, $name', async ({offset, muted, position, sound}) => {
    // Counted back from the end at 3600: 120 leads to 3480, while 9000 would lie before the asset
    // and falls back to 300.
    setUp({reverseBingeOffset: offset});
    const player = await play(new TstvPlayer(PlayerType.MAIN), event, {reverseBinge: true, playRate: 1});
    await player.setAudioMuted(muted);
    // The first report sets off the jump, because this stream has no ads to wait for.
    player.positionChanged({position: 300, beginPosition: 0, endPosition: 3600});
    await settle();
    // Only the last record shows the picture. It carries no mute field when the viewer has muted,
    // and no playRate since playback is already running.
    expect(sent()).toEqual([
      {playerType: 'main', reverseBinge: true, playRate: 1, position: 300, hideVideo: true, mute: true},
      {playerType: 'main', position},
      {playerType: 'main', hideVideo: false, ...sound},
    ]);
  });

  it.each([
    ['are known', 'initialized', async () => new Response('<VMAP/>')],
    ['cannot be known', 'initialized', async () => new Response('nothing')],
    ['have kept it waiting', 'overdue', () => new Promise<Response>(() => {})],
  ] as const)('a reverse binge into a stream with ads plays once they %s', async (_, event, answer) => {
    // Longer than the two seconds advanced below, so in the last case it is not the request's own
    // timeout that ends the waiting.
    setUp({httpRequestTimeout: 15_000});
    const url = 'http://ads/show.mpd';
    vmap = answer;
    const playable = Object.assign(new ContentObject('show'), {
      recommendedPlaybackOffset: 300,
      getUrl: () => url,
    });
    const media = createEvent('show', now - 4000, now - 400, {getPlayable: () => playable});
    const player = await play(new TstvPlayer(PlayerType.MAIN), media, {reverseBinge: true, playRate: 1});
    const report = () => player.positionChanged({position: 1, beginPosition: 0, endPosition: 3600});
    // Comes too early: without known ads it must not cause a jump, so only the opening record has
    // been sent.
    report();
    expect(sent()).toMatchObject([{playRate: 0, hideVideo: true, mute: true}]);
    player.onReady({url});
    // Listened for before the clock moves, or the event could pass unnoticed.
    const told = awaitEvent(event, player.adSession?.info ?? expect.fail('No ads'));
    await vi.advanceTimersByTimeAsync(2000);
    await told;
    // The same report again, now that the waiting is over, leads to the jump to 3480. The paused
    // start is then set going with playRate 1.
    report();
    await settle();
    expect(sent().slice(1)).toEqual([
      {playerType: 'main', position: 3480},
      {playerType: 'main', playRate: 1, hideVideo: false, mute: false},
    ]);
  });
});

describe('a programme in the rolling buffer', () => {
  // In stream positions the first runs from 0 to 600 and the second from 600 on; 1000 is the
  // present moment.
  const programmes = (members = {}) => [
    createEvent('a', now - 1000, now - 400),
    createEvent('b', now - 400, now + 1000, members),
  ];
  const start = async (first: EventObject | undefined) => {
    // Elements of the guide may be undefined to the type checker, so the check is made here once
    // for all the tests.
    if (!first) throw new TypeError('No programme');
    return play(new RollingBufferTSTVPlayer(PlayerType.MAIN), first);
  };
  const report = async (player: PlaybackController, position: number) => {
    player.positionChanged({position, beginPosition: 0, endPosition: 1000});
    // The programme is looked up asynchronously, so the test waits until the change has gone
    // through.
    await settle();
  };

  it('runs on into the next one, whose positions count from its own start', async () => {
    guide = programmes();
    const player = await start(guide[0]);
    expect(player.allowInternalRestart).toBe(true);
    // One second before and one second after the border at 600.
    await report(player, 599);
    await report(player, 601);
    // Reported was 601, but the first programme is only 600 seconds long.
    expect(bookmarks).toEqual(['a 600']);
    expect(player.getCurrentMedia()).toBe(guide[1]);
    expect(player.allowInternalRestart).toBe(false);
    expect(eventsOf(PlayerEvent.MediaUpdate)).toMatchObject([['MediaUpdate', {event: guide[1]}]]);
    await report(player, 605);
    expect(eventsOf(PlayerEvent.PositionChanged).at(-1)?.[1]).toMatchObject({
      position: 5,
      beginPosition: -600,
      endPosition: 400,
    });
    await player.updateThumbnail(20);
    expect(host.calls.at(-1)).toMatchObject({args: ['main', 620]});
    // Second 30 of the second programme goes out as 630, while the app is told 30.
    await player.changeParameters({position: 30});
    expect(sent().at(-1)).toMatchObject({position: 630});
    expect(eventsOf(PlayerEvent.ParametersChanged).at(-1)?.[1]).toMatchObject({position: 30});
    asked = [];
    await player.changeParameters({position: -100});
    // Second -100 of the second programme is 500 in the stream. It is converted with the offset
    // that held when the seek was asked for, although the lookup then makes the first programme
    // current.
    expect(sent().at(-1)).toMatchObject({position: 500});
    expect(asked).toEqual([-500]);
    expect(player.getCurrentMedia()).toBe(guide[0]);
    // The host has not reported the new place yet, so 605 still stands, now counted from the start
    // of the first programme.
    expect(player.getPlaybackParameters().position).toBe(605);
  });

  it('overlapping seeks are each looked up where they lead', async () => {
    // A hundred short programmes of 9.9 seconds, one starting every ten seconds, so that each seek
    // here ends in another one.
    guide = Array.from({length: 100}, (_, index) =>
      createEvent(String(index), now - 1000 + index * 10, now - 990.1 + index * 10),
    );
    const player = await start(guide[0]);
    await report(player, 5);
    const seek = createPromise<void>();
    // Seeks to a position hang until the test lets them go. The skip at the end names no position
    // and is answered at once.
    host.answer = ({position}) => (position ? seek.promise : undefined);
    const seeks = [player.changeParameters({position: 205})];
    await settle();
    // The first seek has already made the programme at 200 current, so 105 means 305 in the
    // stream, though the host still stands at 5.
    seeks.push(player.changeParameters({position: 105}));
    // A report from the old place while both seeks are on their way. It must not ask the guide, or
    // the player would fall back to the first programme.
    await report(player, 6);
    seek.resolve();
    await Promise.all(seeks);
    // From 6 this leads before the buffer, so the guide is asked about its begin, -1000. The host
    // gets the skip unchanged.
    await player.changeParameters({skip: -100});
    const moves = sent().flatMap(({position, skip}) => position ?? skip ?? []);
    expect(moves).toEqual([0, 205, 305, -100]);
    expect(asked).toEqual([-795, -695, -1000]);
  });

  it('a seek to where the guide knows nothing asks it once', async () => {
    const [first, second] = programmes();
    const player = await start(first);
    await report(player, 5);
    const getEvent = vi.fn<typeof mw.catalog.getEvent>(async () => {
      // Else whoever goes on asking would hold up everything.
      if (second && getEvent.mock.calls.length > 9) return second;
      throw new Error(ErrorType.EPGEventNotFound);
    });
    mw.catalog.getEvent = getEvent;
    // The first programme was already over at the start, so the buffer is static. The unknown
    // place does not end playback and the seek still reaches the host.
    await player.changeParameters({position: 700});
    expect(getEvent).toHaveBeenCalledOnce();
    expect(sent().at(-1)).toMatchObject({position: 700});
  });

  it('keeps a jump to the ads that it really passes, also in a later programme', async () => {
    const url = 'http://ads/buffer.mpd';
    const vast =
      '<VAST><Ad id="a"><InLine><Creatives><Creative><Linear><Duration>00:00:30</Duration></Linear>';
    // The break lies at 11 minutes 40 seconds, which is 700 in the stream and 100 in the second
    // programme.
    vmap = async () =>
      new Response(
        `<VMAP><AdBreak timeOffset="00:11:40"><AdSource><VASTAdData>${vast}</Creative></Creatives></InLine></Ad></VAST>` +
          `</VASTAdData></AdSource></AdBreak></VMAP>`,
      );
    guide = programmes();
    const playable = Object.assign(new ContentObject('a'), {getUrl: () => url});
    const player = await start(createEvent('a', now - 1000, now - 400, {getPlayable: () => playable}));
    player.onReady({url});
    await awaitEvent('initialized', player.adSession?.info ?? expect.fail('No ads'));
    await report(player, 601);
    // Asked in stream positions, as trick play does: 650 stays before the ad, 800 would pass it
    // and is held at 700.
    expect([player.maxForwardSkipOffset(650), player.maxForwardSkipOffset(800)]).toEqual([undefined, 700]);
    // From 601, the jumps to 50 and 300 lead to 650 and 900, and the second is held at 700. A skip
    // of 20 passes no ad, while one of 200 is cut to the 99 seconds that remain before it.
    for (const change of [{position: 50}, {position: 300}, {skip: 20}, {skip: 200}]) {
      await player.changeParameters(change);
    }
    const moves = sent().flatMap(({position, skip}) => position ?? skip ?? []);
    expect(moves.slice(1)).toEqual([650, 700, 20, 99]);
    await report(player, 710);
    // Within the ad, position and end count from the ad's own start: 710 is its tenth second of
    // 30.
    expect(eventsOf(PlayerEvent.PositionChanged).at(-1)?.[1]).toMatchObject({position: 10, endPosition: 30});
  });

  it.each([
    ['without time-shift rights', () => programmes({hasTstv: false})],
    ['that nobody knows', () => programmes().slice(0, 1)],
  ])('ends before a programme %s', async (_, makeGuide) => {
    guide = makeGuide();
    // Ends a second after the start of the test, so the buffer counts as growing and needs rights
    // to go on.
    const growing = createEvent('a', now - 1000, now + 1);
    const player = await start(growing);
    await vi.advanceTimersByTimeAsync(1000);
    // Moves the second programme, if the case has one, to where the growing one ends. In the other
    // case there is nothing to be found there.
    guide = guide.map((event, index) =>
      index === 0 ? event : createEvent('b', now + 1, now + 999, {hasTstv: false}),
    );
    // The programme ends at 1001 in the stream, so this report is already past it.
    await report(player, 1002);
    expect(eventsOf(PlayerEvent.EndOfContent)).toMatchObject([['endOfContent', {media: growing}]]);
    // The refused programme never becomes current, so the end is told for the one that was
    // playing.
    expect(player.getCurrentMedia()).toBe(growing);
  });

  it('needs a programme of a known channel', async () => {
    await expect(start(createEvent('x', 0, 1, {channelId: 'unknown'}))).rejects.toMatchObject({
      type: ErrorType.PlayerNotSupportedSource,
      message: 'No channel data',
    });
    // A title is turned down for its type, before any channel is looked for.
    await expect(
      play(new RollingBufferTSTVPlayer(PlayerType.MAIN), createTitle('film')),
    ).rejects.toMatchObject({
      message: 'not supported source type: Title',
    });
  });
});
