/*
 * Signs in once as Anna, then drives the main player through live, restarted, past and on-demand
 * playback on one shared middleware. The control helper changes the operator's settings and reads
 * its log of requests and beacons, so the tests can compare what the player shows with what the
 * servers were told. The channel list is shared as well and is fetched anew whenever a profile is
 * entered. The player is stopped after each test, and the last test moves the operator's clock.
 */
import {afterEach, beforeAll, expect, inject, it, onTestFinished, vi} from 'vitest';
import {awaitEvent, delay} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {ContentType} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {addTestView} from '@/platform/player/testing/playerTestBench';
import type {PlaybackParameters} from '../PlaybackParameters';
import type {Player} from '../Player';
import {PlayerEvent} from '../PlayerEvent';
import type {BlockingStatus} from '../PlayerEvents';
import {RewindDirection} from '../rewinder/RewindDirection';
import '@/mw';

// The whole middleware in a browser, signed in at the local operator, as the screens use it.

interface LoggedRequest {
  method: string;
  address: string;
  body: string;
  status: number;
}

/**
 * One fixed run for the whole file: the tests share its settings and its request log.
 */
const operator = `${inject('operatorUrl')}/run/watching`;
const view = addTestView();
let player: Player;
let channels: ChannelObject[];

/**
 * Leaves the body out when none is given and parses each reply as JSON, so an empty reply would
 * reject. The type of the answer is the caller's word and is not checked.
 */
const control = async <Answer>(method: string, path: string, body?: unknown): Promise<Answer> => {
  const headers = {'Content-Type': 'application/json'};
  const init = body === undefined ? {method, headers} : {method, headers, body: JSON.stringify(body)};
  return (await fetch(`${operator}/control/${path}`, init)).json();
};
const requests = (path: string) => control<LoggedRequest[]>('GET', `requests?path=${path}`);

/**
 * Waits for the event as well as for setProfile before it fetches the channels, so the list is the
 * one for the new profile. The listener comes first so that the event can't be missed.
 */
const enter = async (name: string) => {
  const chosen = awaitEvent(CustomerEvent.ProfileChangeFinished, mw.customer);
  await mw.customer.setProfile(mw.customer.profiles.find(profile => profile.name === name));
  await chosen;
  channels = await mw.catalog.getAllChannels();
};

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error', 'ta'] as const)
    vi.spyOn(Log, level).mockReturnValue();
  await control('PATCH', 'settings', {tokenLifetime: 7 * 86_400});
  // The offset of 120 is what the test of the programme before measures its start against.
  await control('PUT', 'configuration', {Playback: {ReverseBinge: {ButtonVisibility: 60, Offset: 120}}});
  const override = await (await fetch(`${operator}/zvfd-deploy-override.json`)).json();
  // In place before the middleware is initialized, so that the override comes from this run of the
  // operator.
  vi.spyOn(zvff, 'getWebOverride').mockResolvedValue(override);
  await populateDeviceInfo();
  await mw.initialize();
  // Both listeners are set before the login, which leads to the choice of a profile; entering Anna
  // answers it, and the wait below ends once the middleware reports itself initialized.
  const initialized = awaitEvent(MWEvent.initialized, mw);
  mw.customer.once(CustomerEvent.ProfileChoiceRequired, () => void enter('Anna'));
  await mw.bo.login({username: 'anna@kavrin.example', password: 'sunflower'});
  await initialized;
  player = mw.players.main;
  // Vitest calls a function returned from beforeAll as the teardown, after the last test.
  return () => mw.bo.logout();
}, 60_000);

afterEach(() => player.stop());

/**
 * Fails by throwing, so inside until a missing element means another try.
 */
const video = () => view.box.querySelector('video') ?? expect.fail('No picture');
/**
 * An unknown position counts as 0, which keeps a wait for a greater one going.
 */
const position = () => player.getParameters().position ?? 0;
const until = (check: () => unknown, timeout = 10_000) => vi.waitFor(check, {timeout, interval: 50});

/**
 * Goes beyond Ready: the position must have left 0, so callers begin with a picture that has a
 * place.
 */
const start = async (media: MediaObject, parameters: PlaybackParameters = {}) => {
  const ready = awaitEvent(PlayerEvent.Ready, player);
  await player.start(1, media, {playRate: 1, ...parameters});
  await ready;
  await until(() => expect(position()).toBeGreaterThan(0));
};

/** Streams that the back office counts for the customer. */
const openStreams = async () => {
  const open = new Set<string>();
  // Replays the log in order. Opening a, opening b and deleting a leaves one; a refused opening,
  // with a status other than 200, adds nothing.
  for (const {method, body, status} of await requests('concurrency-control')) {
    const {external_stream_id: id} = JSON.parse(body);
    if (method === 'DELETE') open.delete(id);
    else if (status === 200) open.add(id);
  }
  return open.size;
};

/** The bookmark that the back office was told last, in seconds. */
const savedProgress = async (id: string): Promise<number> => {
  const told = (await requests(`playback/progress/${id}`)).findLast(({method}) => method === 'PUT');
  // Before the first PUT the result is undefined, which fails a numeric comparison and so keeps
  // the caller's wait going.
  return JSON.parse(told?.body ?? '{}').progress;
};

const firstChannel = () => channels[0] ?? expect.fail('No channels');

it('pauses a live channel, winds back and returns to live', async () => {
  await start(firstChannel());
  await until(() => expect(player.getPlaybackLimitations().allowPause).toBe(true));
  await player.changeParameters({playRate: 0});
  expect(video().paused).toBe(true);
  expect(player.contentType).toBe(ContentType.NPLTV);
  // The mark for the rewind: it must get more than 20 seconds behind this before it is stopped.
  const pausedAt = position();
  await player.startRewind(RewindDirection.FastBackwards);
  await until(() => expect(position()).toBeLessThan(pausedAt - 20));
  await player.stopRewind();
  // The channel was paused before the rewind, so playing has to be asked for.
  await player.changeParameters({playRate: 1});
  await until(() => expect(video().paused).toBe(false));
  expect(player.getPlaybackLimitations().allowGoToLive).toBe(true);
  await player.changeParameters({position: player.getParameters().endPosition});
  expect(player.contentType).toBe(ContentType.LIVE);
  // The position of a live channel is in seconds since the epoch, so it can be held against the
  // wall clock.
  await until(() => expect(Date.now() / 1000 - position()).toBeLessThan(20));
}, 40_000);

it('restarts a programme that is on the air', async () => {
  const minutes = (from: Date, to: Date) => (to.getTime() - from.getTime()) / 60_000;
  const now = new Date();
  const onAir = await Promise.all(channels.slice(0, 20).map(each => mw.catalog.getCurrentEvent(each)));
  // Asks for more than two minutes on both sides. A programme from 10:00 to 10:30 passes at 10:05,
  // with 5 and 25 minutes, but not at 10:01. The start is then clearly apart from the live edge,
  // and the end stays out of the test's way.
  const event = onAir.find(({start: from, end}) => minutes(from, now) > 2 && minutes(now, end) > 2);
  await start(event ?? expect.fail('All have just begun'));
  expect(player.contentType).toBe(ContentType.TSTV);
  // Counted from the programme's beginning, not from the epoch as on the live channel.
  expect(position()).toBeLessThan(5);
  await player.changeParameters({position: 60});
  await until(() => expect(position()).toBeGreaterThan(60));
  await player.restart();
  await until(() => expect(position()).toBeLessThan(5));
  expect(video().paused).toBe(false);
}, 30_000);

it('starts the programme before near its end', async () => {
  const event = await mw.catalog.getCurrentEvent(firstChannel());
  const previous = await mw.catalog.getPreviousEvent(event);
  // Milliseconds to seconds, the unit of the position.
  const duration = (previous.end.getTime() - previous.start.getTime()) / 1000;
  await player.start(1, previous, {playRate: 1, reverseBinge: true});
  // For a programme of 1800 seconds the position must lie above 1680 and, by the next check, below
  // 1700.
  await until(() => expect(position()).toBeGreaterThan(duration - 120));
  expect(position()).toBeLessThan(duration - 100);
  await until(() => expect(player.isPCBlocked).toBe(false));
  await until(() => {
    const {muted, paused, ended, error} = video();
    // Goes into the failure message alone; the comparison itself covers muted and paused.
    const found = {ended, error: error?.message, state: player.getPlayerState(), ...player.getParameters()};
    expect({muted, paused}, JSON.stringify(found)).toEqual({muted: false, paused: false});
  });
}, 30_000);

it('resumes a film at its bookmark and speaks another language', async () => {
  const film = await mw.catalog.getTitleById('movie-001');
  await start(film, {position: 1800});
  expect(position()).toBeGreaterThanOrEqual(1800);
  expect(position()).toBeLessThan(1810);
  const {tracks} = player.getAudioLanguages();
  // A missing language gives -1, for which the list has no entry, so the fallback below fails the
  // test by name.
  const german = tracks.findIndex(({language}) => language === 'de');
  await player.setCurrentAudioLanguageTrack(tracks[german] ?? expect.fail('No German'));
  const subtitle = player.getSubtitleLanguages().tracks.findIndex(({language}) => language === 'en');
  await player.setCurrentSubtitleTrack(
    player.getSubtitleLanguages().tracks[subtitle] ?? expect.fail('No subtitles'),
  );
  await until(() => expect(player.getAudioLanguages().currentTrack).toBe(german));
  await until(() => expect(player.getSubtitleLanguages().currentTrack).toBe(subtitle));
  // Playing on past 1803 sets the stored progress apart from the 1800 that was passed in.
  await until(() => expect(position()).toBeGreaterThan(1803));
  await player.stop();
  await until(async () => expect(await savedProgress('movie-001')).toBeGreaterThanOrEqual(1803));
}, 30_000);

it('resumes a film behind its ads', async () => {
  await player.start(1, await mw.catalog.getTitleById('movie-003'), {playRate: 1, position: 600});
  await until(() => expect(position()).toBeGreaterThan(602));
  // The video's clock includes the ads before this place, so it is ahead of the film's own
  // position.
  expect(video().currentTime).toBeGreaterThan(630.5);
  expect(video().paused).toBe(false);
  expect(player.isPCBlocked).toBe(false);
  expect(position()).toBeGreaterThanOrEqual(600);
  expect(position()).toBeLessThan(610);
  await player.stop();
  // The place is told while the next picture may already start.
  await until(async () => expect(await savedProgress('movie-003')).toBeGreaterThanOrEqual(602));
  // Storing the video's clock instead of the film's position would give more than 630 and fail
  // here.
  expect(await savedProgress('movie-003')).toBeLessThan(610);
}, 30_000);

it('tells the ad server of each ad once', async () => {
  await start(await mw.catalog.getTitleById('movie-003'));
  await until(() => expect(position()).toBeGreaterThan(1), 50_000);
  // The beacons are read once no ad is reported any more, so the last events of the ads can be
  // among them.
  await until(() => expect(player.getParameters().ad).toBeUndefined(), 50_000);
  const beacons = await control<{ad: string; event: string}[]>('GET', 'beacons');
  // Filters and maps in one pass and keeps the order in which the beacons are listed.
  const eventsOf = (name: string) => beacons.flatMap(({ad, event}) => (ad === name ? [event] : []));
  const once = ['start', 'impression', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];
  // Sorted on both sides, because the three progress events may fall anywhere among the others.
  // The next check is unsorted and so covers the order too.
  expect(eventsOf('ad-coffee').sort()).toEqual([...once, 'progress', 'progress', 'progress'].sort());
  expect(eventsOf('ad-trains')).toEqual(once);
}, 60_000);

// Each row changes what it needs: without a name the pattern matches the first channel, and
// without settings the patch is empty.
it.each([
  {want: 'an entitlement', name: /^Premiere/, type: ErrorType.PlaybackEntitlementIssue},
  {want: 'a place', settings: {location: 'abroad'}, type: ErrorType.PlaybackLocationForbidden},
  {want: 'a free stream', settings: {streamLimit: 0}, type: ErrorType.PlaybackTooManyConcurrentSessions},
])(
  'does not start for want of $want',
  async ({name = /^/, settings = {}, type}) => {
    const usual = await control<object>('GET', 'settings');
    // Registered before the change, so the usual settings return even when an expectation fails.
    onTestFinished(() => control('PATCH', 'settings', usual));
    await control('PATCH', 'settings', settings);
    const media = channels.find(each => name.test(each.name));
    // A refusal must show twice, as an event with the medium and as the rejected start, so the
    // listener is set first.
    const error = awaitEvent(PlayerEvent.Error, player);
    await expect(player.start(1, media)).rejects.toMatchObject({type});
    expect(await error).toMatchObject({type, media});
    expect(await openStreams()).toBe(0);
  },
  20_000,
);

// At 5 ms the tenth channel alone may be loaded; at 150 ms earlier ones may be loaded too, as long
// as the tenth is among them.
it.each([
  {gap: 5, loaded: ['station-0010']},
  {gap: 150, loaded: expect.arrayContaining(['station-0010'])},
])(
  'ten channel presses, $gap ms apart, leave one stream and then no session',
  async ({gap, loaded}) => {
    // Empties the log, so the streams and sessions counted below are those of this test.
    await control('DELETE', 'requests');
    const starts: Promise<unknown>[] = [];
    for (const each of channels.slice(0, 10)) {
      // Not awaited, so that the next press comes while this start is under way. A start that is
      // overtaken may reject, which is of no interest here.
      starts.push(player.start(1, each, {playRate: 1}).catch(doNothing));
      await delay(gap);
    }
    await Promise.all(starts);
    await until(() => expect(position()).toBeGreaterThan(0));
    // An address such as /streams/live/station-0010/index.m3u8 splits into an empty string,
    // streams, live and station-0010, the entry at 3.
    const streams = (await requests('/streams/live')).map(({address}) => address.split('/')[3]);
    expect([...new Set(streams)]).toEqual(loaded);
    expect(await openStreams()).toBe(1);
    await player.stop();
    expect(await openStreams()).toBe(0);
  },
  20_000,
);

/** A channel whose next programme the profile may not see. */
const findForbidden = async () => {
  for (const each of channels.slice(0, 60)) {
    let before = await mw.catalog.getCurrentEvent(each);
    for (let step = 0; step < 6; step++) {
      // A second past the end falls into the following programme.
      const after = await mw.catalog.getEvent(each, new Date(before.end.getTime() + 1000));
      // The earlier programme must be allowed, as the block has to set in during playback.
      if (!before.isBlocked() && after.isBlocked()) return {media: each, event: after};
      before = after;
    }
  }
  return expect.fail('Nothing to hide');
};

it('hides the next programme as it begins when parental control forbids it', async () => {
  await enter('Lena');
  const {media, event} = await findForbidden();
  const begin = event.start.getTime();
  // Puts the operator's clock five seconds before the programme. If it begins in an hour, the
  // offset is 3,600,000 - 5,000 = 3,595,000 ms.
  await control('PATCH', 'settings', {clockOffset: begin - 5000 - Date.now()});
  await start(media);
  // The programme before must be seen and heard first, otherwise the later block would prove
  // nothing.
  await until(() => expect(player.isPCBlocked).toBe(false));
  expect(video().muted).toBe(false);
  const isBlocked = (status: BlockingStatus) => status.blocked;
  // The predicate passes over reports that nothing is blocked.
  const status = await awaitEvent(PlayerEvent.BlockedByParentalControl, player, isBlocked);
  expect(status).toMatchObject({event: {id: event.id}, channel: media});
  // Both are in epoch seconds: at most two seconds of the forbidden programme may have gone by.
  expect(position() - begin / 1000).toBeLessThan(2);
  expect(video().muted).toBe(true);
  expect(video().style.visibility).toBe('hidden');
}, 60_000);
