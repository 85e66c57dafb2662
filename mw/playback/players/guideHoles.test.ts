/*
 * Plays five kinds of player over a hole in the guide, between the end of one programme and the
 * start of a locked one, under a fake clock. setUp fills the shared channel, guide and host, and
 * play starts a player and reports a position each second. The tests then compare what the back
 * office was asked, what the host was sent and which events came out. The guide is read before the
 * player starts, because the first test counts later questions.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {PlaybackStopReason} from '@/foundation/domain';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {Catalog} from '@/mw/catalog/Catalog';
import {epgSettings} from '@/mw/catalog/testing/epgSettings';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {FakePlayer} from '@/platform/player/testing/fakePlayer';
import {PlayerEvent} from '../PlayerEvent';
import {PlayerType} from '../PlayerType';
import {setUpPlayback} from '../testing/setUpPlayback';
import {createChannel, createEvent} from '../testing/testMedia';
import {DvbPlayer} from './DvbPlayer';
import {FastChannelPlayer} from './FastChannelPlayer';
import {LivePlayer} from './LivePlayer';
import {PPVLivePlayer} from './PPVLivePlayer';
import {RollingBufferTSTVPlayer} from './RollingBufferTSTVPlayer';

// Many guides end a programme at 20:59:59, or a minute early. Who watches must not notice.

/** Seconds; half a minute later two parts of the guide meet. */
const end = new Date(2027, 0, 15, 17, 59, 30).getTime() / 1000;
const start = end - 1000;
let channel: ChannelObject;
let guide: EventObject[];
let host: FakePlayer;
let events: [PlayerEvent, unknown][];
/** What the back office was asked for. */
let requests: string[];

const payloadsOf = (type: PlayerEvent) =>
  events.filter(([event]) => event === type).map(([, payload]) => payload);
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const bought: Partial<EventObject> = {isPPV: true, isEntitled: true, getPlayable: () => undefined};

const kinds = {
  'a channel': {Player: LivePlayer},
  'a fast channel': {Player: FastChannelPlayer},
  'a bought programme': {Player: PPVLivePlayer, members: bought},
  'a channel of the tuner': {Player: DvbPlayer},
  'time shift that runs on': {Player: RollingBufferTSTVPlayer},
};
type Kind = keyof typeof kinds;

/**
 * The hole is the number of seconds between the two programmes. The members given go to the first
 * one alone, so behind a bought programme the locked one does not get its rights.
 */
const setUp = (hole: number, members: Partial<EventObject> = {}) => {
  channel = createChannel({isPPV: !!members.isPPV});
  guide = [
    createEvent('first', start, end, members),
    createEvent('locked', end + hole, end + hole + 3600, {isBlocked: () => true}),
  ];
  // A real catalog with two members replaced, so that when it has to read the guide it goes
  // through getEPG below and is counted in requests.
  const catalog = Object.assign(new Catalog(), {
    getChannelById: () => channel,
    setLastPlayedChannelId: async () => {},
  });
  ({player: host} = setUpPlayback(
    {
      configuration: {
        ...epgSettings,
        isNPVRPossible: false,
        npltvEnabled: true,
        playbackSeekBeforeZapTimeEnabled: true,
        settingBookmarkInterval: 0,
        reverseBingeButtonVisibility: 60,
        reverseBingeOffset: 0,
      },
      customer: {
        currentProfile: {id: 'p', isPCEnabled: true, audioLanguage: '', setBookmark: async () => {}},
        regionId: '',
      },
      players: {main: {maxForwardSkipOffset: () => undefined}},
      catalog,
    },
    {
      getEPG: async ({startTime, endTime}: EPGRequest) => {
        requests.push('guide');
        // Picks what overlaps the window, with both borders excluded. From end to end + 60 with a
        // hole of 60 neither programme qualifies, so the channel gets an empty list and not a
        // missing entry.
        return new Map([['c', guide.filter(event => event.end > startTime && event.start < endTime)]]);
      },
      getEventById: async id => {
        requests.push(id);
        return guide.find(event => event.id === id) ?? Promise.reject(new TypeError(id));
      },
      getPPVEventsState: async () => {
        requests.push('products');
        return [];
      },
    },
  ));
};

beforeEach(() => {
  vi.useFakeTimers();
  events = [];
  requests = [];
  return () => vi.useRealTimers();
});

/** Begins to play at that second, as the screens do; the guide has been read until then, or further. */
const play = async (kind: Kind, hole: number, second: number, readUntil = end + 7200) => {
  const {Player, ...given} = kinds[kind];
  setUp(hole, 'members' in given ? given.members : {});
  // Pictures do not come on the full second.
  vi.setSystemTime(second * 1000 + 300);
  // Read before there is a player, so that its later lookups can be answered without the back
  // office. The default of two hours after end covers the locked programme, which ends at most
  // 3899 s after it.
  const around = {startTime: new Date((end - 7200) * 1000), endTime: new Date(readUntil * 1000)};
  await mw.catalog.getEPG({channels: [channel], ...around});
  const player = new Player(PlayerType.MAIN);
  player.connect((event, payload) => {
    events.push([event, payload]);
    // The tuner's player holds back its start until setBlocked is called, so without this answer
    // initialize would not return.
    if (event === PlayerEvent.BlockedByParentalControl && player instanceof DvbPlayer)
      player.setBlocked(false);
  });
  const isTimeShift = player instanceof RollingBufferTSTVPlayer;
  await player.initialize(1, isTimeShift ? guide[0] : channel, {playRate: 1});
  player.onReady({url: ''});
  const report = async () => {
    // Time shift counts from the start of its programme and the others by the clock: at end - 10
    // that is 990.3 against the full epoch seconds.
    const position = Date.now() / 1000 - (isTimeShift ? start : 0);
    player.positionChanged({position, beginPosition: 1, endPosition: position});
    await pass(1);
  };
  await report();
  return {
    playUntil: async (until: number) => {
      // A position is reported first and the second passes after it. The clock stops 0.3 s beyond
      // the full second, so after playUntil(end) the last position told was end - 0.7.
      while (Date.now() < until * 1000) await report();
    },
    stop: () => player.stop({reason: PlaybackStopReason.UserAction}),
  };
};

const names = Object.keys(kinds).filter((name): name is Kind => name in kinds);

it.each(names.flatMap(kind => [1, 60, 299].map(hole => ({kind, hole}))))(
  '$kind goes on through a hole of $hole s, and what is locked behind it shows nothing',
  async ({kind, hole}) => {
    const {playUntil, stop} = await play(kind, hole, end - 10);
    await playUntil(end);
    // Cleared at the border, so that just the questions asked inside the hole count.
    requests = [];
    const before = host.parameters.length;
    await playUntil(end + hole);
    expect([requests, host.parameters.slice(before)]).toEqual([[], []]);
    expect(payloadsOf(PlayerEvent.EndOfContent)).toEqual([]);

    await playUntil(end + hole + 1);
    expect(host.parameters.at(-1)).toMatchObject({hideVideo: true});
    expect(payloadsOf(PlayerEvent.MediaUpdate).at(-1)).toMatchObject({event: {id: 'locked'}});
    await stop();
  },
);

it.each(['a channel', 'a bought programme', 'a channel of the tuner'] as const)(
  'who comes in a hole sees %s',
  async kind => {
    // No programme covers this second, 20 s into the hole, so the player has to fall back on the
    // one before.
    const {stop} = await play(kind, 60, end + 20);
    expect(host.playing).toBeDefined();
    expect(payloadsOf(PlayerEvent.MediaUpdate).at(-1)).toMatchObject({event: {id: 'first'}});
    expect(payloadsOf(PlayerEvent.BlockedByParentalControl).at(-1)).toMatchObject({blocked: false});
    await stop();
  },
);

it('a fast channel goes on where the guide behind the hole has not been read yet', async () => {
  const {playUntil, stop} = await play('a fast channel', 60, start + 10, start + 10);
  await playUntil(end);
  const before = host.parameters.length;
  await playUntil(end + 60);
  expect(host.parameters.slice(before)).toEqual([]);
  await stop();
});

it('a fast channel has no stream in a hole, and not a minute longer', async () => {
  const {stop} = await play('a fast channel', 60, end + 20);
  expect(host.playing).toBeUndefined();
  // The start was at end + 20.3 and its one report took a second, so this leads to end + 60.3,
  // just past the hole. The next second must bring the programme.
  await pass(39);
  expect(payloadsOf(PlayerEvent.MediaUpdate).filter(Boolean)).toEqual([]);
  await pass(1);
  expect(payloadsOf(PlayerEvent.MediaUpdate).at(-1)).toMatchObject({event: {id: 'locked'}});
  await stop();
});
