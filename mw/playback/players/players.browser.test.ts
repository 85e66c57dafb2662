/*
 * Runs the player on a real video element with streams from the local operator, while the
 * middleware around it is a set of plain objects given to setUpPlayback. Events go from the
 * browser player to the player of the current test, and bookmarks land in a shared array. Each
 * test starts a medium, then compares the player's position with the video or with the known
 * length of the programme.
 */
import {afterEach, beforeEach, expect, inject, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {ContentObject} from '@/mw/bo-proxy/bo/crv8/media/ContentObject';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import {setPlayerModule} from '@/platform/player';
import {BrowserPlayer} from '@/platform/player/BrowserPlayer';
import {addTestView} from '@/platform/player/playerTestBench';
import type {PlaybackParameters} from '../PlaybackParameters';
import {Player} from '../Player';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerType} from '../PlayerType';
import {setUpPlayback} from '../setUpPlayback';
import {TSTVType} from '../TSTVType';
import {createChannel, createEvent, createTitle} from './testMedia';

const view = addTestView();
/**
 * Filled across the tests and not cleared, so a test reads the last entry after its own stop.
 */
const bookmarks: number[] = [];
let operator: string;
let player: Player;

/**
 * Throws while there is no element, which makes a surrounding waitFor try again instead of reading
 * from null.
 */
const video = () => {
  const element = view.box.querySelector('video');
  if (!element) throw new TypeError('No picture');
  return element;
};

beforeEach(({task}) => {
  // The task's id gives each test a path of its own at the operator.
  operator = `${inject('operatorUrl')}/run/${task.id}`;
  const now = Date.now() / 1000;
  const currentProfile = {
    isPCEnabled: false,
    audioLanguage: 'de',
    subtitleLanguage: '',
    ccEnabled: false,
    setBookmark: async (_media: MediaObject, position: number) => void bookmarks.push(position),
  };
  setUpPlayback({
    configuration: {
      httpRequestTimeout: 5000,
      playbackAdServerURLs: ['/streams/adverts/'],
      sessionIdTimeoutInMilliSeconds: 60_000,
      settingBookmarkInterval: 0,
      ifaEnabled: false,
      advertisingPassingPersonalIdsEnabled: false,
      npltvEnabled: true,
      playbackSeekBeforeZapTimeEnabled: true,
      reverseBingeButtonVisibility: 0,
      reverseBingeOffset: 120,
      TSTVType: TSTVType.AssetBased,
    },
    options: {isChromeCast: false},
    customer: {isAnonymous: true, regionId: '', currentProfile},
    adService: {getAdHeaders: async () => ({})},
    catalog: {
      getEvent: async () => createEvent('on-air', now - 3600, now + 3600),
      setLastPlayedChannelId: async () => {},
    },
  });
  // The arrow looks the player up when an event arrives, so it can be set before this test's
  // player is made.
  setPlayerModule(new BrowserPlayer(event => player.handleEvent(event)));
  player = new Player(PlayerType.MAIN);
});

afterEach(() => player.stop());

/**
 * Listens for Ready before the start, since the event could come before start has settled. A
 * playRate among the parameters replaces the usual 1.
 */
const start = async (media: MediaObject, parameters: PlaybackParameters) => {
  const ready = new Promise(resolve => player.once(PlayerEvent.Ready, resolve));
  await player.start(1, media, {playRate: 1, ...parameters});
  await ready;
};
const film = () => createTitle('movie-003', {url: `${operator}/streams/adverts/movie-003/manifest.mpd`});

it('resumes a film with ads at its bookmark, in the viewer’s language', async () => {
  await start(film(), {position: 600});
  // The video's clock also counts the ads: it has passed 630.5 while the player's position below
  // is still about 600.
  await vi.waitFor(() => expect(video().currentTime).toBeGreaterThan(630.5), 10_000);
  expect(video().paused).toBe(false);
  expect(player.isPCBlocked).toBe(false);
  // A precision of -1 allows a difference of less than five seconds.
  expect(player.getParameters().position).toBeCloseTo(600, -1);
  await vi.waitFor(() => expect(player.getAudioLanguages().currentTrack).toBe(1));
  await player.stop();
  expect(bookmarks.at(-1)).toBeCloseTo(600, -1);
}, 20_000);

it('pauses, winds back and returns to live', async () => {
  await start(createChannel({}, `${operator}/streams/live/station-0001/index.m3u8`), {});
  await vi.waitFor(() => expect(player.getPlaybackLimitations().allowPause).toBe(true), 5000);
  await player.changeParameters({playRate: 0});
  expect(player.contentType).toBe(ContentType.NPLTV);
  // Taken while paused, as a fixed mark for the three steps below.
  const {endPosition = 0} = player.getParameters();
  await player.changeParameters({playRate: 1, position: endPosition - 120});
  // The jump goes 120 seconds back; the bound of 100 leaves 20 seconds for what plays before the
  // check.
  await vi.waitFor(() => expect(player.getParameters().position).toBeLessThan(endPosition - 100), 5000);
  await player.changeParameters({position: player.getParameters().endPosition});
  expect(player.contentType).toBe(ContentType.LIVE);
  await vi.waitFor(() => expect(player.getParameters().position).toBeGreaterThan(endPosition - 10), 5000);
}, 30_000);

it('starts a programme that is over near its end', async () => {
  // Keeps the time down to the minute; the Z is added in the query. Start and end are equal, so
  // the grid is asked for one moment a day ago, whose programme is over.
  const time = new Date(Date.now() - 86_400_000).toISOString().slice(0, 16);
  const grid = `bo/catalogue-search/kavrin/search/public/usercontext/epg/grid?stationIds=station-0001&startTime=${time}Z&endTime=${time}Z`;
  const [{events}] = await (await fetch(`${operator}/${grid}`)).json();
  const {uid, duration}: {uid: string; duration: number} = events[0];
  const playable = Object.assign(new ContentObject(uid), {
    getUrl: () => `${operator}/streams/programme/${uid}/index.m3u8`,
  });
  // With a start of 0 the programme's end equals its duration, the measure used for the position
  // below.
  await start(createEvent(uid, 0, duration, {getPlayable: () => playable}), {reverseBinge: true});
  await vi.waitFor(() => expect(player.isPCBlocked).toBe(false), 5000);
  await vi.waitFor(() => expect(player.getParameters().position).toBeGreaterThan(duration - 120), 5000);
  // Together with the wait above this pins the start to the configured offset of 120, with 20
  // seconds to spare.
  expect(player.getParameters().position).toBeLessThan(duration - 100);
  expect(video().muted).toBe(false);
}, 20_000);
