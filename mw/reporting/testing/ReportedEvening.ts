/*
 * Simulates an evening of television on a mocked clock and compares the stored viewership events
 * with a second-by-second record of what the streams played. The constructor puts replacements
 * around a real Player and ViewershipReporter. step() draws an action and lets time pass, and
 * answer() turns the player's requests into HostStream objects, whose onMoment calls fill the
 * record. findFaults() comes last: it stops playback, takes the events out of the storage and
 * checks them by seconds, by freezes and one by one. Fake timers have to be running, since pass()
 * advances them.
 */
import {vi} from 'vitest';
import {zelvoAppState} from '@/foundation/core/appState';
import {delay} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {NetInfoConnectionType, networkInfo, type NetworkState} from '@/foundation/device';
import {RecordingType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {createTimespans, EPGTimespan, getTimespans} from '@/mw/catalog/EPGTimespan';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {AdBreak} from '@/mw/playback/ads/AdBreak';
import type {AdSession} from '@/mw/playback/ads/AdSession';
import {AdSessionManagerFactory} from '@/mw/playback/ads/AdSessionManagerFactory';
import {AdTimeline} from '@/mw/playback/ads/AdTimeline';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import type {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';
import {setUpPlayback} from '@/mw/playback/testing/setUpPlayback';
import {createChannel, createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {TSTVType} from '@/mw/playback/TSTVType';
import type {Dice} from '@/operator/catalogue/dice';
import {deviceEvents} from '@/platform/deviceEvents';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import {fake} from '@/testing/fake';
import type {StoredViewershipEvent} from '../viewership/ViewershipEvent';
import {ViewershipEventsStorage} from '../storages/ViewershipEventsStorage';
import {ViewershipReporter} from '../viewership/ViewershipReporter';
import {AssetType} from '../viewership/vocabulary';
import {WakeupDetector} from '../WakeupDetector';
import {HostStream} from './HostStream';

const filmLength = 6000;
const programmeLength = 600;
/** Seconds that the guide leaves open behind a programme. */
const holes = [0, 1, 60, 0, 240];
/** Positions come once a second: where one viewing ends and the next begins some may be lost. */
const tolerance = 4;
/** A shorter sleep is part of the viewing. */
const longestNap = 300;
/**
 * Two breaks with two ads of 20 seconds each. The ids, such as ad-0a and ad-1b, become part of a
 * place's name, so each ad is counted on its own.
 */
const adBreaks = [0, 300].map(
  (start, index) =>
    new AdBreak(
      start,
      ['a', 'b'].map(name => ({
        id: `ad-${index}${name}`,
        creatives: [{type: 'linear', duration: 20, skipDelay: -1}],
        impressionURLTemplates: [],
      })),
    ),
);

/** Where somebody was in what: the profile, the channel, and the programme, film or ad. */
interface Place {
  /**
   * Has the form that nameOf() gives a viewing, with the ad's id behind it during an ad, so that
   * the two can be compared as text.
   */
  what: string;
  /**
   * Counted from the start of the programme, film or ad, not from that of the stream.
   */
  second: number;
}

/** A second on the clock with a stream open and the device awake. */
interface Moment extends Place {
  time: number;
  /**
   * False during trick play, even if the stream itself runs on.
   */
  isPlaying: boolean;
  isWinding: boolean;
  isStalled: boolean;
  /** Seconds by which the player may be wrong about the place. */
  doubt: number;
}

const createProfile = (id: string) => ({
  id,
  isPCEnabled: false,
  audioLanguage: '',
  setBookmark: async () => {},
});

/**
 * The event's id, 'recording event', is the one that findPlace() writes into the place, so the two
 * have to change together.
 */
const createRecording = (id: string): RecordingObject =>
  Object.assign(new RecordingObject(id, RecordingType.Single, id), {
    event: createEvent(`${id} event`, 1e9, 1e9 + filmLength),
    duration: filmLength,
    getPlayable: () => createTitle(id).getPlayable(),
  });

const createAdSession = (url: string, timeline: AdTimeline): AdSession => {
  // Set before info is built, because adBreaksRanges is read from the timeline just once there.
  timeline.adBreaks = adBreaks;
  const info = Object.assign(new EventEmitter(), {
    initialized: true,
    adBreaks,
    adBreaksRanges: timeline.adBreaksRanges,
    findAdBreakInPosition: timeline.findAdBreakInPosition.bind(timeline),
    findAdInPosition: timeline.findAdInPosition.bind(timeline),
    findForwardSkippedAd: timeline.findForwardSkippedAd.bind(timeline),
    mapToUserPosition: timeline.mapToUserPosition.bind(timeline),
    mapToAbsolutePosition: timeline.mapToAbsolutePosition.bind(timeline),
  });
  // Listeners that are added within these 200 milliseconds still hear it, although the flag is
  // true from the start.
  setTimeout(() => info.notify('initialized'), 200);
  return fake<AdSession>({url, sessionId: 'ads', info, terminate: async () => {}});
};

/** One household with the real player and the real reporter. It knows what was really watched. */
export class ReportedEvening {
  readonly events: string[] = [];
  /**
   * In the order of time, which compareFreezes() relies on when it looks at the neighbour of a
   * moment.
   */
  private readonly moments: Moment[] = [];
  /** When the viewer did something. */
  private readonly acts: number[] = [];
  /**
   * Holds just the sleeps below longestNap; checkViewing() allows for them in the length of a
   * viewing.
   */
  private readonly naps: {time: number; seconds: number}[] = [];
  readonly main = new Player(PlayerType.MAIN);
  readonly news = createChannel({id: 'news', lcn: 1}, 'http://live/news.mpd');
  readonly sport = createChannel({id: 'sport', lcn: 2}, 'http://live/sport.mpd');
  readonly film = createTitle('film');
  readonly series = createTitle('series');
  readonly recording = createRecording('recording');
  /**
   * Streams ask for it through a callback, so a change reaches an open stream at its next tick.
   */
  isOnline = true;
  isHidden = false;
  /** Seconds that the guide takes to answer. */
  guideDelay = 0;
  /** Of the next live stream. */
  private reception = {lag: 0, orientation: 0};
  private stream: HostStream | undefined;
  /** Streams asked for and stops: the last one counts. */
  private orders = 0;
  private readonly host: FakePlayer;
  private readonly reporter: ViewershipReporter;
  /**
   * In milliseconds; times in notes and faults are told in seconds from here.
   */
  private readonly begin = Date.now();
  private readonly appState = new EventEmitter<Record<string, string>>();
  private readonly networkListeners = new Set<(state: NetworkState) => void>();
  private readonly guide = new Map<string, EventObject>();
  private readonly customer = {currentProfile: createProfile('Anna'), regionId: ''};
  private readonly subscription = deviceEvents.addListener(
    'playbackEvent',
    (event: Parameters<Player['handleEvent']>[0]) => this.main.handleEvent(event),
  );

  constructor() {
    const members: object = {
      wakeupDetector: new WakeupDetector(),
      players: {main: this.main},
      customer: this.customer,
      catalog: {
        getChannelById: (id: string) => (id === 'sport' ? this.sport : this.news),
        // The delay is read at each call, so an answer may come after the viewer has moved on. The
        // cache lookup below answers at once, but knows just the programmes that were already
        // created.
        getEvent: async ({id}: MediaObject, date: Date) => {
          if (this.guideDelay > 0) await delay(this.guideDelay * 1000);
          return this.findProgramme(id, date.getTime() / 1000);
        },
        getEpgCacheEventById: (id: string) => this.guide.get(id),
        setLastPlayedChannelId: async () => {},
      },
      configuration: {
        reportingEventsLimit: 0,
        reportingEventsUpdateInterval: 60,
        settingBookmarkInterval: 0,
        npltvEnabled: true,
        TSTVType: TSTVType.RollingBuffer,
        reverseBingeButtonVisibility: 0,
        reverseBingeOffset: 0,
        playbackSeekBeforeZapTimeEnabled: true,
      },
    };
    this.host = setUpPlayback(members, {deleteBookmark: async () => {}}).player;
    this.host.answer = parameters => this.answer(parameters);
    // Spied on as a getter, so each read follows isHidden as it is at that moment.
    vi.spyOn(zelvoAppState, 'currentState', 'get').mockImplementation(() =>
      this.isHidden ? 'background' : 'active',
    );
    vi.spyOn(zelvoAppState, 'addEventListener').mockImplementation((event, listener) => {
      // Each registration gets a function of its own, so remove() takes off this one alone, even
      // if the same listener was added twice.
      const hear = (state: string) => listener(state);
      this.appState.on(event, hear);
      return {remove: () => this.appState.off(event, hear)};
    });
    vi.spyOn(networkInfo, 'fetch').mockImplementation(async () => this.networkState);
    vi.spyOn(networkInfo, 'addEventListener').mockImplementation(async listener => {
      this.networkListeners.add(listener);
      return () => this.networkListeners.delete(listener);
    });
    vi.spyOn(AdSessionManagerFactory, 'getAdSession').mockImplementation(async (url, _isAd, _player, type) =>
      url.includes('series') ? createAdSession(url, new AdTimeline(type)) : undefined,
    );
    // Created after the members and spies are in place, so whatever it reads or subscribes to
    // meets the replacements.
    this.reporter = new ViewershipReporter();
    boProxy.reportingManager?.registerReporter(this.reporter);
  }

  /**
   * Timers that fall due on the way fire in their order, and promises can settle between them.
   */
  async pass(seconds: number): Promise<void> {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
  }

  /** What a viewer, his device or his surroundings do next. */
  async step({one, whole, chance}: Dice): Promise<void> {
    // The last entry is the news programme that was on two hours before the evening began. The
    // guide map gives back the same object at each step.
    const films = [
      this.film,
      this.series,
      this.recording,
      this.findProgramme('news', this.begin / 1000 - 7200),
    ];
    // The weight is the number of lots that an action gets: 'zap' lies in the draw five times.
    // While hidden, returning gets 30 instead of 2, and while offline the network gets 15 instead
    // of 3, so either state tends to end soon.
    const actions: [weight: number, name: string, act: () => unknown][] = [
      [5, 'zap', () => this.play(one([this.news, this.sport]))],
      [4, 'open', () => this.play(one(films), one([0, 200, 560]))],
      [4, 'pause or play', () => this.togglePause()],
      [3, 'seek', () => this.seek(whole(-900, 900))],
      [3, 'wind', () => this.wind(one([1, -1]), whole(1, 5))],
      [2, 'stop', () => this.main.stop()],
      [this.isHidden ? 30 : 2, 'hide or return', () => (this.isHidden ? this.comeBack() : this.hide())],
      [3, 'sleep', () => this.sleep(one([30, 200, 400, 4000, 30_000]))],
      [3, 'slow line', () => this.stream?.starve(one([2, 5, 30]))],
      [this.isOnline ? 3 : 15, 'network', () => this.setOnline(!this.isOnline)],
      [1, 'profile', () => this.changeProfile()],
      [1, 'sign out', () => this.signOut()],
      [1, 'guide', () => (this.guideDelay = one([0, 0, 0.3, 2]))],
    ];
    const lot = actions.flatMap(([weight, name, act]) => Array.from({length: weight}, () => ({name, act})));
    const {name, act} = one(lot);
    // Copied by answer() when a stream opens, so a stream that is already open keeps its values.
    this.reception = {lag: one([2, 6, 15, 30]), orientation: one([0, 0, 0, 1])};
    this.note(name);
    // A slow line is no act: it causes the very freezes that compareFreezes() expects to be told
    // when no act lies near them.
    if (name !== 'slow line') this.acts.push(Date.now() / 1000);
    // Not awaited, because wind(), for one, waits for a delay that runs out only in the pass()
    // below.
    void act();
    // When 580 of 600 seconds have gone, 20 are left. The shift of -5 to 35 then ends the step
    // shortly before or after the change of programme.
    const untilNextProgramme = programmeLength - ((Date.now() / 1000) % programmeLength);
    const pause = one([5, 20, 45, 100, 700, untilNextProgramme + whole(-5, 35)]);
    // A short pause of at most 3 seconds lets the next action fall into one that is still under
    // way. Otherwise the drawn pause counts; 2 seconds before a change, a shift of -5 gives -3,
    // which becomes 0.
    await this.pass(chance(0.3) ? whole(0, 3000) / 1000 : Math.max(pause, 0));
  }

  play(media: MediaObject, position?: number): void {
    if (this.isHidden) return;
    this.note(`plays ${media.id} at ${position}`);
    // A rejection is expected here, such as one that follows from answer() failing while offline.
    this.main.start(PlayerViews.Fullscreen, media, {playRate: 1, position}).catch(() => {});
  }

  async togglePause(): Promise<void> {
    if (!this.main.isPlayerInitialized()) return;
    // The comparison gives the new rate: 0 becomes 1, and any other rate becomes 0.
    const playRate = Number(this.main.getParameters().playRate === 0);
    await this.main.changeParameters({playRate}).catch(() => {});
  }

  async seek(seconds: number): Promise<void> {
    if (!this.canMove) return;
    const {position = 0, beginPosition = 0, endPosition = 0} = this.main.getParameters();
    this.note(`seeks from ${position} by ${seconds}`);
    // Kept inside the window that the player tells, and at 1 or more unless the end lies lower, as
    // 0 counts as no position. From 300 by -900 gives -600, which with a beginPosition of 0
    // becomes 1.
    const target = Math.min(Math.max(position + seconds, beginPosition, 1), endPosition);
    await this.main.changeParameters({position: target}).catch(() => {});
  }

  async wind(direction: RewindDirection, seconds: number): Promise<void> {
    if (!this.canMove) return;
    await this.main.startRewind(direction);
    // Runs on the mocked clock, so another action may come between the start and the stop of the
    // rewind.
    await delay(seconds * 1000);
    await this.main.stopRewind();
  }

  hide(): void {
    // Set before the listeners are called, since they may read currentState, which depends on it.
    this.isHidden = true;
    this.appState.notify('change', 'background');
    void this.main.interrupt();
  }

  comeBack(): void {
    this.isHidden = false;
    this.appState.notify('change', 'active');
    const {wish} = this.main;
    if (!wish) return;
    const {source, viewId, position, isLive} = wish;
    // Live television starts anew without a position, while anything else comes back paused where
    // the wish left it.
    this.main.start(viewId, source, isLive ? {playRate: 1} : {playRate: 0, position}).catch(() => {});
  }

  /** The clock goes on, and nothing else. */
  sleep(seconds: number): void {
    this.note(`sleeps for ${seconds}`);
    // Sleeps of 30 or 200 seconds are noted. One of 400 is not, so a viewing that spans it is
    // found too long.
    if (seconds < longestNap) this.naps.push({time: Date.now() / 1000, seconds});
    // Fires no timers, unlike pass(), so the streams record no moments for the time asleep.
    vi.setSystemTime(Date.now() + seconds * 1000);
  }

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    for (const listener of this.networkListeners) listener(this.networkState);
  }

  changeProfile(): void {
    void this.main.stop();
    this.customer.currentProfile = createProfile(
      this.customer.currentProfile.id === 'Anna' ? 'Marek' : 'Anna',
    );
  }

  async signOut(): Promise<void> {
    // The reporter hears of the logout first, while the stream is still open.
    await this.reporter.handleBeforeLogoutEvent();
    await this.main.stop();
  }

  /**
   * Each tick of a playing stream adds one such moment, so their number is that of the seconds
   * watched.
   */
  get secondsPlayed(): number {
    return this.moments.filter(({isPlaying}) => isPlaying).length;
  }

  /** Where the reports differ from what was seen. */
  async findFaults(): Promise<string[]> {
    void this.main.stop();
    // Gives the reporter and the storage time to finish the last viewing before it is read.
    await this.pass(10);
    const storage = new ViewershipEventsStorage(0);
    // Reads everything stored, not just what would be sent, so that a viewing left open shows up
    // as a fault.
    const viewings = await storage.getStorageEvents();
    await storage.removeStorageEvents(viewings);
    this.reporter.clear();
    this.subscription.remove();
    return [
      ...this.compareSeconds(viewings),
      ...this.compareFreezes(viewings),
      ...viewings.flatMap(viewing => this.checkViewing(viewing)),
    ];
  }

  /** A picture that had played for some seconds, stopped by itself and went on is told as a freeze; an ad is not. */
  private compareFreezes(viewings: readonly StoredViewershipEvent[]): string[] {
    const {moments, acts} = this;
    const told = viewings
      .flatMap(({sessionRunLog}) => sessionRunLog)
      .filter(({playbackMode}) => playbackMode === 'freeze')
      .map(({startTime}) => Date.parse(startTime) / 1000);
    // A run of stalled moments is one freeze and counts from its first moment.
    const freezes = moments.filter(({isStalled}, index) => isStalled && !moments[index - 1]?.isStalled);
    // A freeze has to be told only if nothing else explains it: at least three moments of the same
    // place played in the 4 seconds before, the first moment without a stall plays, and no act
    // lies between those 4 seconds and that moment. A freeze that never ends is not sure.
    const isSure = ({time: begin, what}: Moment) => {
      const next = moments.find(({time, isStalled}) => time > begin && !isStalled);
      const isBefore = (time: number) => time > begin - 4 && time < begin;
      const played = moments.filter(each => each.isPlaying && each.what === what && isBefore(each.time));
      const isUndisturbed = !acts.some(time => next && time > begin - 4 && time < next.time);
      return played.length >= 3 && next?.isPlaying && isUndisturbed && !what.includes('series');
    };
    const isNear = (time: number) => (other: number) => Math.abs(other - time) < 1;
    const times = freezes.map(({time}) => time);
    // The two directions differ in strictness: each freeze that is told needs a real one less than
    // a second away, but only a sure one must be told.
    const invented = told.filter(time => !times.some(isNear(time)));
    const untold = freezes.filter(freeze => isSure(freeze) && !told.some(isNear(freeze.time)));
    return [
      ...invented.map(time => `no picture froze at ${time - this.begin / 1000}`),
      ...untold.map(({time}) => `the freeze at ${time - this.begin / 1000} is not told`),
    ];
  }

  /**
   * Keeps a balance for each second of each place: played counts -1, reported +1, and what is not
   * 0 at the end is wrong. If 10, 11 and 12 were played and a report runs from 11 to 13, only 10
   * remains, at -1, since stopIndex itself is not counted.
   */
  private compareSeconds(viewings: readonly StoredViewershipEvent[]): string[] {
    const surplus = new Map<string, Map<number, number>>();
    const count = ({what, second}: Place, by: number) => {
      const seconds = surplus.get(what) ?? new Map<number, number>();
      surplus.set(what, seconds.set(second, (seconds.get(second) ?? 0) + by));
    };
    for (const moment of this.moments) if (moment.isPlaying) count(moment, -1);
    for (const viewing of viewings) {
      for (const {playbackMode, startIndex, stopIndex, assetPlayed, assetId} of viewing.sessionRunLog) {
        if (playbackMode !== 'play') continue;
        // An ad gets the same ending as in findPlace(), which keeps its seconds apart from those
        // of the series.
        const what = nameOf(viewing) + (assetPlayed === 'ad' ? ` ${assetId}` : '');
        // Counts at most 12000 seconds of an entry, so a stopIndex that is far off cannot keep the
        // loop running.
        const end = Math.min(stopIndex, startIndex + 2 * filmLength);
        for (let second = startIndex; second < end; second++) count({what, second}, 1);
      }
    }
    return [...surplus].flatMap(([what, seconds]) => {
      const wrong = [...seconds].filter(([, by]) => by !== 0).sort(([a], [b]) => a - b);
      // Looks for five wrong seconds in a row: 10 to 14 is a fault, whereas 10, 11, 13, 14, 15 is
      // not, because the entry four places on is 15 instead of 14.
      const isLong = wrong.some(([second], index) => wrong[index + tolerance]?.[0] === second + tolerance);
      if (!isLong) return [];
      const text = wrong.map(([second, by]) => `${second}:${by > 0 ? '+' : ''}${by}`);
      return [`${what} is reported wrongly: ${text.slice(0, 3).join(' ')} … ${text.at(-1)} (${text.length})`];
    });
  }

  /** It lasts while its stream is open and the device awake, and ends where that was. */
  private checkViewing(viewing: StoredViewershipEvent): string[] {
    const {eventTimestamp, duration, startIndex, stopIndex, status, eventType} = viewing;
    const begin = eventTimestamp / 1000;
    const inside = this.moments.filter(({time}) => time >= begin && time < begin + duration - 0.5);
    const faults: string[] = [];
    const name = `${nameOf(viewing)} from ${begin - this.begin / 1000} for ${duration} (${eventType})`;
    if (status !== 'Closed') faults.push(`${name} is open`);
    // Several moments can share a second, for instance after a seek, so whole seconds are counted
    // once. A duration of 100 with 95 seconds recorded leaves a gap of 5, which is a fault unless
    // a nap covers it.
    const gap = duration - new Set(inside.map(({time}) => Math.floor(time))).size;
    const naps = this.naps.filter(({time}) => time >= begin && time <= begin + duration);
    if (gap > naps.reduce((sum, {seconds}) => sum + seconds, tolerance))
      faults.push(`${name} lasts ${gap} too long`);
    const seen = ({what}: Moment) => what === nameOf(viewing);
    // Candidates for the true end. A stop can fall between two ticks, so moments up to 2 seconds
    // to either side count too, and one plausible candidate is enough.
    const last = [
      ...inside.filter(seen).slice(-2),
      // Trick play that leads elsewhere counts from where it began.
      ...inside.filter(moment => seen(moment) && !moment.isWinding).slice(-1),
      ...this.moments.filter(({time}) => Math.abs(time - begin - duration) < 2).filter(seen),
    ];
    // Trick play is a step ahead of its stream.
    const step = Math.abs(viewing.sessionRunLog.at(-1)?.speed ?? 0);
    // Leaves room for 5 seconds, the last logged speed and the doubt of the stream. With a
    // stopIndex of 100, no speed and a doubt of 6, second 111 passes and 112 does not.
    const isPlausible = ({second, doubt}: Moment) =>
      // Outside of live television a position of 0 counts as none, and what stands at the end has not gone on.
      ((second === 0 || stopIndex === programmeLength) && viewing.assetType !== AssetType.LIVE) ||
      Math.abs(second - (stopIndex ?? 0)) <= tolerance + 1 + step + doubt;
    // A third moment exactly two seconds after the first shows that play went on steadily from
    // there.
    const [first, , third] = inside.filter(seen);
    // Else the viewer has gone elsewhere at once.
    const isBeginKnown =
      first &&
      first.time < begin + 2 &&
      third?.second === first.second + 2 &&
      viewing.assetId !== 'series' &&
      viewing.sessionRunLog[0]?.playbackMode === 'play';
    if (isBeginKnown && Math.abs(first.second - (startIndex ?? 0)) > tolerance + first.doubt)
      faults.push(`${name} begins at ${startIndex}, not ${first.second}`);
    // A film's last position counts its ads.
    const isEndKnown =
      duration > tolerance &&
      inside.some(moment => seen(moment) && !moment.isWinding) &&
      viewing.assetId !== 'series';
    if (isEndKnown && !last.some(isPlausible))
      faults.push(`${name} ends at ${stopIndex}, not ${last.at(-1)?.second}`);
    return faults;
  }

  private findProgramme(channelId: string, second: number): EventObject {
    // Programmes are numbered in blocks of 600 seconds since the epoch: second 1250 lies in number
    // 2, which starts at 1200. A second in the hole behind a programme still gives that programme.
    const number = Math.floor(second / programmeLength);
    // Only with the one that follows it is known how long it is shown.
    this.addProgramme(channelId, number + 1);
    return this.addProgramme(channelId, number);
  }

  private addProgramme(channelId: string, number: number): EventObject {
    const id = `${channelId}-${number}`;
    const known = this.guide.get(id);
    // Keeps one object for each id, so a programme is entered into the channel's timespans just
    // once.
    if (known) return known;
    const start = number * programmeLength;
    // Number 2 has a hole of 60 and lasts from 1200 to 1740, while number 3 begins at 1800.
    const end = start + programmeLength - (holes[number % holes.length] ?? 0);
    const programme = createEvent(id, start, end, {channelId});
    const channel = channelId === 'sport' ? this.sport : this.news;
    const timespan = new EPGTimespan(id, channel);
    timespan.fill([programme]);
    (getTimespans(channel) ?? createTimespans(channel)).set(id, timespan);
    this.guide.set(id, programme);
    return programme;
  }

  /**
   * Guards seek() and wind(): a position of 0 counts as none, and a stream that cannot tell its
   * place or a running ad break forbids both. Limits that leave allowSkipBackward out count as
   * allowing it.
   */
  private get canMove(): boolean {
    const {adBreak, allowSkipBackward = true} = this.main.getPlaybackLimitations();
    return (
      this.main.isPlayerInitialized() &&
      !this.stream?.isLost &&
      !!this.main.getParameters().position &&
      !adBreak &&
      allowSkipBackward
    );
  }

  private get networkState(): NetworkState {
    const type = this.isOnline ? NetInfoConnectionType.Wifi : NetInfoConnectionType.None;
    return {isConnected: this.isOnline, isInternetReachable: this.isOnline, type};
  }

  /**
   * Plays the native side of the player: a url opens a stream, a request without content stops it,
   * and anything else changes the open one. The old stream is closed at once, before the delay, so
   * it tells nothing more while the new one is on its way.
   */
  private async answer(parameters: NativePlayerParameters): Promise<void> {
    // Taken out of the rest, so a request that holds nothing but a playerType still counts as a
    // stop.
    const {url, playerType: _playerType, ...change} = parameters;
    const isStop = !url && Object.keys(change).length === 0;
    if (url || isStop) {
      this.stream?.close();
      this.stream = undefined;
      this.orders++;
    }
    if (isStop) return;
    const order = this.orders;
    await delay(50);
    // A newer stream or a stop came during the delay. This request, be it an opening or a change,
    // is then dropped without an error.
    if (order !== this.orders) return;
    if (!url) {
      this.stream?.change(change);
      return;
    }
    if (!this.isOnline) throw playerFailure(ErrorType.NativePlayerError);
    // Kept for the life of the stream, so its moments stay with this profile even if
    // changeProfile() swaps it before the stream closes.
    const profile = this.customer.currentProfile.id;
    this.stream = new HostStream(url, change, filmLength, {
      host: this.host,
      ...this.reception,
      isOnline: () => this.isOnline,
      onMoment: (stream, isPlaying) =>
        this.moments.push({
          ...this.findPlace(profile, stream),
          time: Date.now() / 1000,
          isPlaying: isPlaying && !this.main.isRewinding(),
          isWinding: this.main.isRewinding(),
          isStalled: stream.isStalled,
          doubt: stream.doubt,
        }),
    });
  }

  /**
   * Translates a stream's position into what was on and how far in. Stream news-3 at position 650
   * means 3 * 600 + 650 = 2450, which is second 50 of programme news-4, so playing on past the end
   * leads into the next programme.
   */
  private findPlace(profile: string, {url, position}: HostStream): Place {
    const name = /\/([a-z]+(-\d+)?)\.mpd/.exec(url)?.[1] ?? '';
    const [channel = '', number] = name.split('-');
    if (url.includes('live') || number) {
      const time = number ? Number(number) * programmeLength + position : position;
      const {id, start} = this.findProgramme(channel, time);
      return {what: `${profile} ${channel} ${id}`, second: Math.floor(time - start.getTime() / 1000)};
    }
    if (name === 'recording') return {what: `${profile} c recording event`, second: position};
    // The two spaces match the text of nameOf() for a viewing with an empty epgStationId.
    const what = `${profile}  ${name}`;
    if (name !== 'series') return {what, second: position};
    const ad = adBreaks
      .flatMap(({ads}) => ads)
      .find(each => position >= each.timeOffset && position < each.timeOffset + each.duration);
    if (ad) return {what: `${what} ${ad.id}`, second: position - ad.timeOffset};
    // Positions of the series include its ads, so the breaks passed so far are taken off: if they
    // last 80 seconds together, position 400 is second 320.
    const before = adBreaks.filter(({timeOffset}) => timeOffset < position);
    return {what, second: position - before.reduce((sum, {duration}) => sum + duration, 0)};
  }

  private note(event: string): void {
    const state = (this.isHidden ? 'hidden ' : '') + (this.isOnline ? '' : 'offline ');
    this.events.push(`${((Date.now() - this.begin) / 1000).toFixed(2)} ${state}${event}`);
  }
}

/**
 * Has to give the same text as findPlace(), or seconds that were played and reported would never
 * cancel out.
 */
const nameOf = ({profileId, epgStationId, epgEventId, assetId}: StoredViewershipEvent): string =>
  `${profileId} ${epgStationId} ${epgEventId || assetId}`;
