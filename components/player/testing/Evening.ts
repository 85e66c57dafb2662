/*
 * Plays random evenings of a viewer against the real player and queue, with host, network,
 * catalogue and servers faked. The constructor wires them together; step draws an action and lets
 * time pass, settle takes the troubles away, and the checks compare picture and bookmarks with
 * what was asked for. The viewer's actions set `watched`, `places` and `mayStartAnew`, and the
 * host's side, from openStream through tick to report, judges starts and positions by them. Faults
 * are collected, not thrown, so a run goes on after the first. It needs vitest's fake timers, and
 * `end` must close it.
 */
import {vi} from 'vitest';
import {TuneQueue} from '@/components/player/manager/PlayerManager';
import {TuneNotifier} from '@/components/player/manager/PlayerManagerNotifier';
import {zelvoAppState} from '@/foundation/core/appState';
import {delay} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {NetInfoConnectionType, networkInfo, type NetworkState} from '@/foundation/device';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {DownloadStatus, EntitlementState, RecordingType} from '@/foundation/domain';
import {isEvent} from '@/foundation/domain/guards';
import {EventEmitter} from '@/foundation/events';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import {TSTVType} from '@/mw/playback/TSTVType';
import {Places, places} from '@/mw/customer/places';
import {setUpPlayback} from '@/mw/playback/testing/setUpPlayback';
import {createChannel, createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {PersistentVolumeStorage} from '@/mw/playback/volume/PersistentVolumeStorage';
import type {Dice} from '@/operator/catalogue/dice';
import {deviceEvents} from '@/platform/deviceEvents';
import {deviceStore} from '@/platform/keyValueStore';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {playerFailure, type FakePlayer} from '@/platform/player/testing/fakePlayer';
import {PlaceService} from './PlaceService';

const filmLength = 6000;
/** Of a programme: the channel's buffer holds two of them, and runs on from one into the other. */
const programmeLength = filmLength / 2;
/**
 * The recording's event ends here and the morning begins here, so recording, morning and noon
 * follow each other without overlap.
 */
const dawn = 1e9;
const second = 1000;
/** Seconds. */
const tickLength = 3;

/** What the host's player has open. */
interface Stream {
  /**
   * idOf reads the name from its last part, and isKept knows a download by its beginning.
   */
  url: string;
  streamId: number;
  /**
   * In seconds from the start of the programme it was opened with. A stream of the morning can
   * thus stand at 3600, which is 600 into the noon.
   */
  position: number;
  /**
   * 0 while paused, and also once the end is reached.
   */
  playRate: number;
  isMuted: boolean;
  /** Seconds. */
  buffer: number;
  /**
   * When a stream opens under an alert already up, its time to fall silent counts from here.
   */
  openedAt: number;
  isReady: boolean;
  /** Why the picture stands: nothing comes, it comes slowly, or a page came that was taken for a part of it. */
  stall: 'silence' | 'slow line' | 'page' | undefined;
  isDead: boolean;
  /**
   * The profile at the time of opening. It stays when the profile changes, so a bookmark sent for
   * somebody else can be told.
   */
  watcher: string;
  /** For which wish of the viewer it was opened. */
  wish: Watched | undefined;
}

/**
 * A kept stream needs no network: it neither drains its buffer nor stalls, and it opens while
 * offline.
 */
const isKept = ({url}: Stream): boolean => url.startsWith('download:');

/** What the viewer would say he is watching. */
interface Watched {
  /**
   * Compared by identity with the films of the evening, so it has to be the very object from that
   * list.
   */
  media: MediaObject;
  isPaused: boolean;
}

/**
 * A trait left out is drawn by the dice, except the retry limit, which is then 0. A trait that is
 * given uses up no draw, so it also shifts the draws that come after it.
 */
interface Household {
  /** The login is renewed after each time in the background. */
  renewsLogin?: boolean;
  /** The host's player goes on by itself when the network is back. */
  recovers?: boolean;
  /** The operator has recordings, and tells a place only with the film or the recording itself. */
  records?: boolean;
  /** The film is on the device. */
  keepsFilm?: boolean;
  retryLimit?: number;
}

/** What runs on without a new start goes by its beginning's name. */
const tapeOf = (id = ''): string => (id === 'noon' ? 'morning' : id);
/**
 * Two undefined names count as the same: nothing playing while nothing is wanted is no fault.
 */
const isSameTape = (a: string | undefined, b: string | undefined): boolean => tapeOf(a) === tapeOf(b);
/**
 * Turns a position within a programme into one on the shared tape: 600 into the noon is 3000 + 600
 * = 3600, the same place as 3600 in a stream of the morning.
 */
const placeOf = (id: string | undefined, position: number): number =>
  id === 'noon' ? programmeLength + position : position;

const createRecording = (id: string): RecordingObject => {
  const recording = new RecordingObject(id, RecordingType.Single, id);
  const event = createEvent(`${id} event`, dawn - filmLength, dawn);
  return Object.assign(recording, {
    event,
    duration: filmLength,
    // Borrowed from a title of the same id, so the stream that opens carries the recording's name.
    getPlayable: () => createTitle(id).getPlayable(),
  });
};

/** Until all is done that waits for no time to pass. */
const settle = async (): Promise<void> => {
  // Each turn lets one round of waiting promises go on. Timers do not move, so a chain that waits
  // for one stays where it is.
  for (let turn = 0; turn < 100; turn++) await Promise.resolve();
};

type Emitter = EventEmitter<Record<string, unknown>>;

/**
 * One viewer with the real player and queue, over a host, a network and servers that have their moods. Time is vitest's.
 * What must never happen is noted in `faults`.
 */
export class Evening {
  /**
   * Only blame adds to it. A test reads it after the run.
   */
  readonly faults: string[] = [];
  readonly events: string[] = [];
  /** What the host's player was asked to open, and where. */
  readonly starts: string[] = [];
  readonly news = createChannel({id: 'news'}, 'http://live/news.mpd');
  readonly sport = createChannel({id: 'sport'}, 'http://live/sport.mpd');
  readonly film = createTitle('film');
  readonly morning = createEvent('morning', dawn, dawn + programmeLength);
  /**
   * Begins where the morning ends and shares its tape, so both have a single entry in `places`,
   * under the morning's name.
   */
  private readonly noon = createEvent('noon', dawn + programmeLength, dawn + filmLength);
  /**
   * Initializers run from top to bottom, so the media listed here have to be declared above it.
   */
  private readonly films: MediaObject[] = [this.film, createTitle('series'), this.morning, this.noon];
  /**
   * Each call of watch puts a new object here. Streams remember that object, so even the same film
   * asked for twice makes two wishes.
   */
  watched: Watched | undefined;
  private areListsUp = false;
  /**
   * The time of the last wish, against which the service judges whether a bookmark was plausible.
   */
  private askedAt = 0;
  /**
   * Whether the last film was asked for by its bookmark. It outlasts the first start, for the
   * restarts that follow.
   */
  private isByBookmark = false;
  isHidden = false;
  /** As the device knows it. */
  isOnline = true;
  /** The router starts anew: the device is connected, but to nothing else. */
  private routerIsBackAt = 0;
  private lineIsSlowUntil = 0;
  /** As the viewer has set it. */
  isSilent = false;
  /** Of starts, while servers are in a bad mood. */
  trouble: 'none' | 'slow' | 'refusing' | 'film is gone' = 'none';

  /**
   * The times in `events` are seconds since this moment.
   */
  private readonly start = Date.now();
  private readonly appState: Emitter = new EventEmitter();
  private readonly middleware: Emitter = new EventEmitter();
  private readonly bo: Emitter = new EventEmitter();
  private readonly customerEvents: Emitter = new EventEmitter();
  private readonly modulesEmitter: Emitter = new EventEmitter();
  private readonly network = Object.assign(new EventEmitter<Record<string, void>>(), {
    networkConnected: true,
  });
  private readonly networkListeners = new Set<(state: NetworkState) => void>();
  /**
   * The fake members hold this same object, so a player put in as `main` later is seen by them
   * too.
   */
  readonly players: {main: Player} = {main: new Player(PlayerType.MAIN)};
  private readonly customer;
  private readonly host: FakePlayer;
  queue = new TuneQueue(new TuneNotifier());
  private stream: Stream | undefined;
  /** As far as each film has been watched, or was asked for. */
  private readonly places = new Map<string, number>();
  /** A start needs a reason: the viewer's word, or that it does not play any more. */
  private mayStartAnew = false;
  /**
   * Tells renewAfterReturn that the viewer has asked for something since he came back, which makes
   * a new start by the login legitimate.
   */
  private hasStartedSinceReturn = false;
  /** What is where for whom, as the operator tells it. */
  readonly service = new PlaceService(() => this.isConnected);
  /**
   * The spy on `places` looks it up at each call, so a reload can exchange it without a new spy.
   */
  private memory = new Places();
  /**
   * Serves as the mark of one absence as well: a renewal begun after an earlier return finds
   * another time here and gives up.
   */
  private hiddenSince = 0;
  /**
   * Infinity while nothing covers the picture. The time since then comes out as minus infinity, so
   * no limit is ever passed.
   */
  private coveredSince = Infinity;
  /**
   * Registered by the first watch and kept over later ones, until the viewer leaves or the page
   * closes.
   */
  private leaveScreen: (() => void) | undefined;
  private readonly covers = new Set<string>();
  private readonly renewsLogin: boolean;
  private readonly recovers: boolean;

  constructor(
    private readonly dice: Dice,
    {renewsLogin, recovers, records, keepsFilm, retryLimit = 0}: Household = {},
  ) {
    // A recorder gets a recording among its films, and a catalogue that refuses to update anything
    // but events.
    const isRecorder = records ?? this.dice.chance(0.5);
    if (isRecorder) this.films.push(createRecording('recording'));
    const read = async <Media extends MediaObject>(media: Media): Promise<Media> => {
      await this.readPlace(media);
      return media;
    };
    this.renewsLogin = renewsLogin ?? this.dice.chance(0.3);
    this.recovers = recovers ?? this.dice.chance(0.5);
    const isFilmKept = keepsFilm ?? this.dice.chance(0.3);
    Object.assign(this.film, {downloadable: isFilmKept, entitlementState: EntitlementState.Entitled});
    // Bound, as the functions are spread into other objects and would lose their emitter
    // otherwise.
    const on = (emitter: Emitter): object => ({on: emitter.on.bind(emitter), off: emitter.off.bind(emitter)});
    this.customer = {...on(this.customerEvents), currentProfile: this.createProfile('Anna'), regionId: ''};
    // The first match wins, so the wide programme at the end answers only for times outside
    // morning and noon.
    const guide = [this.morning, this.noon, createEvent('programme', 0, 4e9)];
    const members: object = {
      ...on(this.middleware),
      bo: this.bo,
      players: this.players,
      customer: this.customer,
      modulesEmitter: this.modulesEmitter,
      networkConnectionManager: this.network,
      downloadManager: {
        getDownloadForMediaId: async (id: string) =>
          new DownloadObject(id, {status: DownloadStatus.Complete}),
      },
      catalog: {
        // Any id but that of the sport gives the news.
        getChannelById: (id: string) => (id === this.sport.id ? this.sport : this.news),
        getEvent: async (_channel: unknown, date: Date) =>
          guide.find(({start, end}) => start <= date && date < end),
        setLastPlayedChannelId: async () => {},
        updateMedia: async (media: MediaObject) => {
          // The place then comes only with the title or the recording itself, through `read` in
          // the overrides below.
          if (isRecorder && !isEvent(media)) throw new Error(ErrorType.NotImplemented);
          await this.readPlace(media);
        },
        // The viewer is looked up when the call comes, so it is written for whoever is signed in
        // at that moment.
        setBookmark: ({id}: MediaObject, place: number) => this.service.write(this.viewer, id, place),
      },
      configuration: {
        settingBookmarkInterval: 0,
        npltvEnabled: false,
        isDownloadEnabled: isFilmKept,
        TSTVType: TSTVType.RollingBuffer,
        reverseBingeButtonVisibility: 0,
        reverseBingeOffset: 0,
        playbackSeekBeforeZapTimeEnabled: false,
        playbackRetryDelayInSeconds: 30,
        playbackRetryLimit: retryLimit,
        isLoginSessionRenewEnabled: this.renewsLogin,
      },
    };
    const {player, sessions} = setUpPlayback(members, {
      deleteBookmark: ({id}) => this.service.write(this.viewer, id, 0),
      getTitleById: id => read(createTitle(id)),
      getRecordings: async ({id = ''}) => [await read(createRecording(id))],
    });
    this.host = player;
    // The two ways a start can fail: `answer` is the host opening the stream, `serve` the servers
    // asked for a session.
    player.answer = parameters => this.answer(parameters);
    sessions.answer = () => this.serve();
    // On a slow line the end of the range moves with the clock, so two looks show that something
    // still comes. In any other case the range is empty.
    vi.spyOn(Player.prototype, 'getBufferedRanges').mockImplementation(async () => [
      {start: 0, end: this.isLineSlow && this.isConnected ? Date.now() : 0},
    ]);
    // The player is looked up at each event, so after a reload or a new login the events reach the
    // new one.
    const subscription = deviceEvents.addListener(
      'playbackEvent',
      (event: Parameters<Player['handleEvent']>[0]) => this.players.main.handleEvent(event),
    );
    vi.spyOn(zelvoAppState, 'currentState', 'get').mockImplementation(() =>
      this.isHidden ? 'background' : 'active',
    );
    // The wrapper is what gets registered, so the same wrapper has to be handed back for the
    // removal.
    vi.spyOn(zelvoAppState, 'addEventListener').mockImplementation((event, listener) => {
      const hear = (state: unknown) => listener(String(state));
      this.appState.on(event, hear);
      return {remove: () => this.appState.off(event, hear)};
    });
    vi.spyOn(networkInfo, 'fetch').mockImplementation(async () => this.networkState);
    vi.spyOn(networkInfo, 'addEventListener').mockImplementation(async listener => {
      this.networkListeners.add(listener);
      return () => this.networkListeners.delete(listener);
    });
    // Its memory outlives a page, but not an evening.
    void new PersistentVolumeStorage(PlayerType.MAIN).setAudioMuted(false);
    vi.spyOn(places, 'refresh').mockImplementation(media => this.memory.refresh(media));
    // Keys left in the device's store by an evening before would otherwise be found by this one.
    void deviceStore.getAllKeys().then(keys => deviceStore.multiRemove(keys));
    this.observe();
    // The subscription ends here and not in closePage, as a reload closes the page but still needs
    // the host's events.
    this.end = () => {
      this.closePage();
      subscription.remove();
    };
  }

  readonly end: () => void;

  async pass(seconds: number): Promise<void> {
    // The async form lets promises go on between the timers, so chains of waits and answers run in
    // their order.
    await vi.advanceTimersByTimeAsync(seconds * second);
  }

  /** What a viewer, his device or his surroundings do next. */
  async step(): Promise<void> {
    const {one, whole, chance} = this.dice;
    // The dice inside an action are thrown only when it is drawn, so the other entries use up no
    // draws.
    const actions: [weight: number, name: string, act: () => unknown][] = [
      [5, 'zap', () => this.zap(one([this.news, this.sport]))],
      [4, 'open', () => this.open(one(this.films), one([0, 600, -20]))],
      [4, 'resume', () => this.open(one(this.films), one(['bookmark', 'bookmark', 'beginning']))],
      [3, 'seek', () => this.seek(one([whole(0, programmeLength - 600), -30]))],
      [3, 'pause or play', () => this.togglePause()],
      [2, 'stop', () => this.stop(() => this.players.main.stop())],
      [1, 'leave', () => this.leave()],
      [1, 'leave in a lift', () => this.leaveOffline()],
      [2, 'lists over the picture, or back', () => this.toggleLists()],
      [2, 'service for places', () => (this.service.mood = one(['well', 'refusing', 'silent'] as const))],
      [5, 'hide or return', () => (this.isHidden ? this.comeBack() : this.hide())],
      [4, 'network', () => this.setOnline(!this.isOnline)],
      [
        2,
        'other kind of network',
        () => this.isOnline && this.network.notify(NetworkConnectionEvent.NetworkConnected),
      ],
      [1, 'sound', () => this.toggleSound()],
      [2, 'cover or uncover', () => this.toggleCover(one(['alert', 'check']))],
      [1, 'profile', () => this.changeProfile()],
      [1, 'login renewed', () => this.renewLoginAtAnyTime()],
      [3, 'servers', () => (this.trouble = one(['none', 'none', 'slow', 'refusing'] as const))],
      [2, 'play or pause at once', () => this.setPaused(chance(0.5))],
      [1, 'stream breaks', () => this.breakStream()],
      [1, 'a page in place of the film', () => this.sendPage()],
      [1, 'line gets slow', () => this.slowDown(one([10, 100, 1000]))],
      [2, 'router starts anew', () => this.restartRouter(whole(20, 120))],
      [2, 'encoder stops', () => this.stopEncoder(one(['endOfContent', 'buffering'] as const))],
      [1, 'reload', () => this.reload()],
      [1, 'sign out and in', () => this.signOut()],
    ];
    // Each action goes in as often as it weighs: zap lies in the lot five times and leave once, so
    // zap is five times as likely.
    const lot = actions.flatMap(([weight, name, act]) => Array.from({length: weight}, () => ({name, act})));
    const {name, act} = one(lot);
    // Noted before the act, so that starts and faults it causes stand below it in the list.
    this.note(name);
    // Not awaited: an act may wait for a timer, and timers move only in the pass below.
    void act();
    const pause = chance(0.4) ? whole(0, 900) / 1000 : one([1, 3, 20, 40, 300, 3600]);
    // An hour goes by only while hidden. In view a draw of 3600 is cut to 60, which spares some
    // 1200 ticks of the stream.
    await this.pass(this.isHidden || pause < 3600 ? pause : 60);
  }

  /** All is well again, and the viewer waits for his programme. */
  async settle(): Promise<void> {
    this.note('settle');
    this.trouble = 'none';
    this.service.mood = 'well';
    // Each toggle takes its own owner out of the set being walked, which a Set allows; nothing is
    // added, so the loop ends.
    for (const cover of this.covers) this.toggleCover(cover);
    this.routerIsBackAt = 0;
    this.lineIsSlowUntil = 0;
    // The router is back already at this point, so those who hear of the network find isConnected
    // true.
    if (!this.isOnline) this.setOnline(true);
    if (this.isHidden) this.comeBack();
    // Has to follow the return, as toggleLists does nothing while hidden.
    if (this.areListsUp) this.toggleLists();
    const {one, chance} = this.dice;
    // What was hidden is just being opened.
    await this.pass(one([0, 0.05, 0.2, 1]));
    // A paused film is left alone, whatever has become of it.
    if (chance(0.5) || this.stream?.stall === 'page') this.setPaused(false);
    // Long enough for more than one retry at the delay of 30 seconds set in the constructor.
    await this.pass(90);
    this.checkPicture();
  }

  /** One more trouble, while he waits for nothing else. */
  async sufferOnce(): Promise<void> {
    const troubles = [
      () => this.stopEncoder('endOfContent'),
      () => this.stopEncoder('buffering'),
      () => this.sendPage(),
      () => this.restartRouter(50),
    ];
    // A trouble that does not fit does nothing: an encoder cannot stop for a film, nor a page come
    // for a channel. The check then simply runs on an untroubled picture.
    this.dice.one(troubles)();
    // A page is cured only by a new start, so the viewer presses play; no other sign of it comes.
    if (this.stream?.stall === 'page') this.setPaused(false);
    await this.pass(80);
    this.checkPicture();
  }

  private checkPicture(): void {
    const {stream, watched} = this;
    const isOver = this.hasEnded;
    const wanted = watched?.media.id;
    // A film that has reached its end may be gone from the screen, so neither name nor play rate
    // is asked for then.
    if (!isSameTape(this.playing, wanted) && !isOver) this.blame(`${this.playing} plays, not ${wanted}`);
    if (stream && watched && !isOver) {
      // 1 is wanted while the viewer watches and 0 when he has paused.
      if (stream.playRate !== Number(!watched.isPaused)) this.blame(`play rate ${stream.playRate}`);
      if (stream.isMuted !== this.isSilent) this.blame(stream.isMuted ? 'no sound' : 'sound');
    }
  }

  /** Each viewer of the house looks in once more: the operator knows how far he has come. */
  async checkPlaces(): Promise<void> {
    // There are two profiles, so two changes visit both and end with the one that was there
    // before.
    for (let viewer = 0; viewer < 2; viewer++) {
      void this.changeProfile();
      await this.pass(200);
    }
    for (const place of this.service.forgotten) this.blame(place);
  }

  zap(channel: MediaObject): void {
    if (this.isHidden) return;
    this.watch(channel);
    this.queue.tune(channel, PlayerViews.Zapper, {parameters: {playRate: 1}});
  }

  /** From its end when below 0. */
  open(film: MediaObject, from: number | 'bookmark' | 'beginning'): void {
    if (this.isHidden) return;
    this.watch(film);
    // A second below 0 counts from the end: -20 gives 5980 for a film and 2980 for a programme.
    const position = typeof from === 'number' ? this.toPosition(film, from) : from;
    // A place by name is known as soon as it starts.
    const second = position === 'bookmark' ? NaN : position === 'beginning' ? 0 : position;
    // NaN stands for a place not known yet. It passes through placeOf unchanged, and openStream
    // replaces it by the place the stream really begins at.
    this.places.set(tapeOf(film.id), placeOf(film.id, second));
    this.isByBookmark = position === 'bookmark';
    // As it comes from a list.
    Object.assign(film, {bookmark: 0, readBookmark: undefined, isViewedCompletely: false});
    // A refused start is part of the game; what matters is the picture at the check.
    this.players.main.start(PlayerViews.Fullscreen, film, {playRate: 1, position}).catch(() => {});
  }

  leaveOffline(): void {
    // Offline first, so that stopping already meets a network that is gone.
    this.setOnline(false);
    this.leave();
  }

  /** Under the lists of a phone nothing plays, and what was there comes back. */
  toggleLists(): void {
    if (this.isHidden || !this.watched) return;
    this.areListsUp = !this.areListsUp;
    // Hiding the picture stops it, so its return is a start with a reason.
    this.mayStartAnew = true;
    this.queue.keeper[this.areListsUp ? 'conceal' : 'reveal']();
  }

  stop(stop: () => Promise<void>): Promise<void> {
    // Cleared before the player is told, so a start that slips in while it stops counts as
    // unwanted.
    this.watched = undefined;
    return stop();
  }

  leave(): void {
    if (this.isHidden) return;
    this.leaveScreen?.();
    // Without this the next watch would keep the old registration and not make a new one.
    this.leaveScreen = undefined;
    void this.stop(() => this.queue.stop());
  }

  hide(): void {
    this.isHidden = true;
    this.hiddenSince = Date.now();
    this.mayStartAnew = true;
    // A film is expected to wait after the return until the viewer plays it, a channel to go on by
    // itself.
    if (this.isFilm(this.watched?.media) && this.watched) this.watched.isPaused = true;
    // Told last, as listeners may read the state at once and have to find it changed.
    this.appState.notify('change', 'background');
  }

  comeBack(): void {
    this.isHidden = false;
    this.hasStartedSinceReturn = false;
    this.appState.notify('change', 'active');
    // The time is drawn short, middling or long, so the renewal can fall before, into or after the
    // start that follows a return.
    if (this.renewsLogin) void this.renewAfterReturn(this.dice.one([0.2, 3, 8]));
  }

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    // Both records are changed before anybody hears of it, so each listener reads the new state.
    this.network.networkConnected = isOnline;
    for (const listener of this.networkListeners) listener(this.networkState);
    this.network.notify(NetworkConnectionEvent[isOnline ? 'NetworkConnected' : 'NetworkDisconnected']);
  }

  toggleCover(owner: string): void {
    // The deletion tells whether this owner covered the picture before, and so which way the
    // toggle goes.
    const isCovered = this.covers.delete(owner);
    if (!isCovered) this.covers.add(owner);
    if (this.covers.size === 0) this.coveredSince = Infinity;
    else if (this.coveredSince === Infinity) this.coveredSince = Date.now();
    void this.queue[isCovered ? 'resume' : 'suspend'](owner).catch(() => {});
  }

  async togglePause(): Promise<void> {
    // Waits out a start on its way. The wish is read after that, since the viewer may have gone on
    // meanwhile.
    await this.queue.awaitPendingTunes();
    const {watched} = this;
    const {main} = this.players;
    if (!watched || !this.isFilm(watched.media) || this.isHidden || this.covers.size > 0 || this.hasEnded)
      return;
    // Without a player holding the wanted tape there is no play rate to turn round.
    if (!main.isPlayerInitialized() || !isSameTape(watched.media.id, main.getCurrentMedia()?.id)) return;
    const isPaused = main.getParameters().playRate !== 0;
    // Noted before the change is awaited, so the wish stands even if the player takes its time.
    watched.isPaused = isPaused;
    await main.changeParameters({playRate: Number(!isPaused)});
  }

  /** By a key for each: it needs no picture yet. */
  setPaused(isPaused: boolean): void {
    const {watched} = this;
    if (!watched || !this.isFilm(watched.media) || this.isHidden || this.areListsUp) return;
    if (this.covers.size > 0 || this.hasEnded) return;
    watched.isPaused = isPaused;
    this.players.main.changeParameters({playRate: Number(!isPaused)}).catch(() => {});
  }

  /** From the end when below 0. */
  async seek(second: number): Promise<void> {
    const {watched, stream} = this;
    // An alert leaves no way to the controls.
    if (this.covers.size > 0) return;
    const {main} = this.players;
    // The controls work only on a ready, living stream of the tape he asked for.
    if (!watched || !stream?.isReady || stream.isDead || !isSameTape(this.idOf(stream), watched.media.id))
      return;
    if (!this.isFilm(watched.media) || this.isHidden || !main.isPlayerInitialized()) return;
    // Counted by what the player says is on: on a tape that has run on, its medium may no longer
    // be the one first asked for.
    const position = this.toPosition(main.getCurrentMedia(), second);
    await main.changeParameters({position});
  }

  async toggleSound(): Promise<void> {
    if (this.isHidden || this.covers.size > 0 || !this.players.main.isPlayerInitialized()) return;
    // The opposite of what the player says now, and from then on what checkPicture expects of the
    // stream.
    this.isSilent = !this.players.main.isAudioMuted();
    await this.players.main.setAudioMuted(this.isSilent);
  }

  private get isConnected(): boolean {
    // The router's return sends no event. Whoever wants to know of it has to look, as
    // followNetwork does at each tick.
    return this.isOnline && Date.now() >= this.routerIsBackAt;
  }

  private get isLineSlow(): boolean {
    return Date.now() < this.lineIsSlowUntil;
  }

  private get networkState(): NetworkState {
    // Goes by the device alone: while the router starts anew it still reports a working
    // connection.
    const type = this.isOnline ? NetInfoConnectionType.Wifi : NetInfoConnectionType.None;
    return {isConnected: this.isOnline, isInternetReachable: this.isOnline, type};
  }

  /** What can be seen and heard. */
  get playing(): string | undefined {
    const {stream} = this;
    // A dead or stalled stream counts as nothing, a paused one still as its name.
    return stream && !stream.isDead && !stream.stall ? this.idOf(stream) : undefined;
  }

  private get hasEnded(): boolean {
    // NaN is not at or past the end, so a film whose bookmark is still unknown has not ended.
    return !!this.watched && (this.places.get(tapeOf(this.watched.media.id)) ?? 0) >= filmLength;
  }

  private isFilm(media: MediaObject | undefined): boolean {
    return this.films.some(film => film === media);
  }

  private toPosition(media: MediaObject | undefined, second: number): number {
    return second < 0 ? second + this.lengthOf(media) : second;
  }

  private lengthOf(media: MediaObject | undefined): number {
    return isEvent(media) ? programmeLength : filmLength;
  }

  private get viewer(): string {
    return this.customer.currentProfile.name;
  }

  private async readPlace(media: MediaObject): Promise<void> {
    const bookmark = await this.service.read(this.viewer, media.id);
    // Above 5400 of a film's 6000 seconds, or 2700 of a programme's 3000.
    const isViewedCompletely = bookmark > 0.9 * this.lengthOf(media);
    Object.assign(media, {bookmark, readBookmark: bookmark, isViewedCompletely});
  }

  private idOf({url}: Stream): string | undefined {
    return /\/([a-z]+)(\.mpd)?$/.exec(url)?.[1];
  }

  private watch(media: MediaObject): void {
    this.leaveScreen ??= this.queue.keeper.watch();
    this.askedAt = Date.now();
    // A new wish brings the picture to the front, whatever lay over it.
    this.areListsUp = false;
    this.watched = {media, isPaused: false};
    this.mayStartAnew = true;
    this.hasStartedSinceReturn = true;
  }

  async changeProfile(): Promise<void> {
    if (this.isHidden) return;
    // Begun before the profile changes, so what the player sends first on stopping still belongs
    // to the one who watched.
    const stopping = this.stop(() => this.players.main.stop());
    const {name} = this.customer.currentProfile;
    this.customer.currentProfile = this.createProfile(name === 'Anna' ? 'Marek' : 'Anna');
    // The change is announced only after the stop, so listeners do not meet the old picture under
    // the new profile.
    await stopping;
    this.customerEvents.notify(CustomerEvent.ProfileChangeFinished, {});
    await this.memory.tellAll();
  }

  private renewLogin(): void {
    this.bo.notify(BackOfficeEvent.loginSessionRenewed);
  }

  renewLoginAtAnyTime(): void {
    if (this.isHidden) return;
    // A renewed login may restart what plays, so that start is no fault.
    this.mayStartAnew = true;
    this.hasStartedSinceReturn = true;
    this.renewLogin();
  }

  private async renewAfterReturn(seconds: number): Promise<void> {
    const visit = this.hiddenSince;
    await delay(seconds * second);
    // He has left again, perhaps even returned since; that return brings its own renewal.
    if (this.isHidden || visit !== this.hiddenSince) return;
    // Offline it cannot succeed and no draw is made. Even without success the listeners below are
    // told that the return has been dealt with.
    const renewed = this.isOnline && this.dice.chance(0.7);
    // What plays by then is started anew; what was interrupted has to wait a little.
    if (this.stream && (seconds > 5 || this.hasStartedSinceReturn)) this.mayStartAnew = true;
    if (renewed) this.renewLogin();
    this.middleware.notify(MWEvent.appStateActiveHandled, {renewed});
  }

  breakStream(): void {
    if (!this.stream?.isReady) return;
    // For good: the ticks cease, and only a new start brings the picture back.
    this.stream.isDead = true;
    this.mayStartAnew = true;
    this.emit('error', {error: ErrorType.NativePlayerError});
  }

  /** The channel ends, or stands still without a word; some players find by themselves the broadcast that begins anew. */
  stopEncoder(sign: 'endOfContent' | 'buffering'): void {
    const {stream} = this;
    // Only what is opened as a film has an entry in `places`, so its absence marks a channel.
    if (!stream?.isReady || stream.stall || stream.isDead || this.places.has(tapeOf(this.idOf(stream))))
      return;
    stream.stall = 'silence';
    this.mayStartAnew = true;
    this.emit(sign, {url: stream.url});
  }

  /** The film stands, and nobody is told why. */
  sendPage(): void {
    const {stream} = this;
    // stall comes last in the condition because it changes the stream; the tests before it only
    // look.
    if (!stream || !this.places.has(tapeOf(this.idOf(stream))) || !this.stall('page')) return;
    this.mayStartAnew = true;
  }

  /** What is on its way still comes. */
  slowDown(seconds: number): void {
    if (this.stall('slow line')) this.lineIsSlowUntil = Date.now() + seconds * second;
  }

  private stall(reason: Stream['stall']): boolean {
    const {stream} = this;
    // One trouble at a time, and none for a stream that is not ready, is kept on the device or is
    // over. The answer tells the caller whether it took hold.
    if (!stream?.isReady || stream.stall || stream.isDead || isKept(stream) || this.hasEnded) return false;
    stream.stall = reason;
    this.emit('buffering', {url: stream.url});
    return true;
  }

  restartRouter(seconds: number): void {
    // Nobody is notified. Streams notice by their draining buffer and servers by failing requests.
    this.routerIsBackAt = Date.now() + seconds * second;
  }

  /** The page closes: what it has sent is on its way, and nothing else comes of it. The next one knows nothing of it. */
  async reload(): Promise<void> {
    this.queue.keeper.interrupt();
    // Lets promises already on their way finish, before the timers they might still set are thrown
    // away.
    await settle();
    // Drops the ticks of the stream and all pending delays, so nothing of the old page wakes up in
    // the new one.
    vi.clearAllTimers();
    this.closePage();
    this.memory = new Places();
    void this.memory.tellAll();
    // Put into the existing object, which the fake members share. The queue, by contrast, is
    // simply replaced.
    this.players.main = new Player(PlayerType.MAIN);
    this.queue = new TuneQueue(new TuneNotifier());
    // After closePage, which has cleared the emitters; earlier the new listeners would have been
    // lost with the old ones.
    this.observe();
  }

  /** The same page goes on with another player. */
  private signOut(): void {
    void this.stop(() => this.players.main.stop());
    // Dropped at once: a tick that is still due finds another stream here and ends.
    this.stream = undefined;
    this.players.main = new Player(PlayerType.MAIN);
    this.modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
  }

  private observe(): void {
    this.queue.observe();
    this.queue.keeper.observe();
  }

  private closePage(): void {
    this.stream = undefined;
    this.watched = undefined;
    this.leaveScreen = undefined;
    // Emptied without a word to the queue, since that queue goes with its page.
    this.covers.clear();
    this.coveredSince = Infinity;
    const {appState, middleware, bo, customerEvents, modulesEmitter, network} = this;
    for (const emitter of [appState, middleware, bo, customerEvents, modulesEmitter, network])
      emitter.clear();
  }

  private createProfile(name: string) {
    return {
      id: name,
      name,
      isPCEnabled: false,
      audioLanguage: '',
      refreshContinueWatchingList: async () => {},
      setBookmark: async (media: MediaObject, position: number) => {
        const {stream} = this;
        const id = stream && this.idOf(stream);
        if (stream && isSameTape(id, media.id)) {
          // The name is that of the profile the function was made for, not of whoever is signed in
          // now.
          if (stream.watcher !== name) this.blame(`${name} gets the bookmark of ${stream.watcher}`);
          // Three ticks, or 9 seconds, of difference are allowed. Both places are taken on the
          // tape, so 100 of the noon agrees with 3100 of a stream of the morning.
          if (Math.abs(placeOf(id, stream.position) - placeOf(media.id, position)) > 3 * tickLength)
            this.blame(`bookmark ${position} of ${media.id} at ${stream.position} of ${id}`);
        }
        // Noted for the operator first, so the service knows the place before the memory tries to
        // send it.
        this.notePlace(name, media, position);
        await this.memory.keep(name, media, position);
      },
    };
  }

  private async serve(): Promise<void> {
    // The wait comes first, so the answer depends on how things stand when it is over.
    if (this.trouble === 'slow') await delay(this.dice.whole(1, 12) * second);
    if (!this.isOnline) throw new Error(ErrorType.NetworkNoConnection);
    // Reached when the device is online but the router is not back: the request fails without the
    // device knowing why.
    if (!this.isConnected) throw new Error(ErrorType.NetworkRequestFailed);
    if (this.trouble === 'refusing') throw new Error(ErrorType.PlaybackTooManyConcurrentSessions);
    if (this.trouble === 'film is gone') throw new Error(ErrorType.PlaybackSessionNoContent);
  }

  /** The host's player. */
  private async answer({url, position, playRate, mute, ...others}: NativePlayerParameters): Promise<void> {
    // A call with an address opens a stream, a call without one changes the stream that is there.
    if (url) return this.openStream(url, {position, playRate, mute});
    const isStop =
      [position, playRate, mute].every(value => value === undefined) && Object.keys(others).length === 1;
    if (isStop) this.stream = undefined;
    const {stream} = this;
    if (!stream) return;
    // What is not given stays. 0 and false are real values here, a pause and sound, so only
    // undefined and null fall through.
    stream.position = position ?? stream.position;
    stream.playRate = playRate ?? stream.playRate;
    stream.isMuted = mute ?? stream.isMuted;
    // A seek is reported at once, as a paused stream sends no positions by its ticks.
    if (position !== undefined) {
      this.keepPlace(stream);
      this.report(stream);
    }
    await delay(30);
  }

  private async openStream(url: string, parameters: NativePlayerParameters): Promise<void> {
    const {position = 0, playRate = 1, mute = false} = parameters;
    const stream: Stream = {
      url,
      position,
      playRate,
      isMuted: mute,
      buffer: 10,
      streamId: this.host.streamId,
      openedAt: Date.now(),
      isReady: false,
      stall: undefined,
      isDead: false,
      watcher: this.customer.currentProfile.name,
      wish: this.watched,
    };
    // Set before any waiting, so a newer opening takes the place of an older one, which finds that
    // out below.
    this.stream = stream;
    const id = this.idOf(stream);
    this.starts.push(`${id} at ${position}`);
    this.note(`starts ${id} at ${position}`);
    // Judged before anything else can change the flag; it was raised by the viewer's word or by a
    // trouble.
    if (!this.mayStartAnew) this.blame(`${id} is started though nothing is amiss`);
    if (!isSameTape(id, this.watched?.media.id))
      this.blame(`${id} starts, though ${this.watched?.media.id} was asked for`);
    const asked = this.places.get(tapeOf(id));
    // What began without its bookmark may come back by it.
    const isByBookmark = this.isByBookmark && asked !== undefined && asked - placeOf(id, 0) < 5;
    // A bookmark sets the place to where the stream begins, so the comparison below then passes;
    // the service has judged it instead.
    if (isByBookmark || Number.isNaN(asked)) this.takeBookmark(stream);
    const place = this.places.get(tapeOf(id));
    // Up to 5 seconds of difference pass: with a place of 600 a start at 596 is well, one at 0 is
    // blamed.
    if (place !== undefined && Math.abs(place - placeOf(id, position)) > 5)
      this.blame(`${id} moves from ${place} to ${placeOf(id, position)}`);
    if (place !== undefined && place >= filmLength) this.blame(`${id} begins again after its end`);

    await delay(this.trouble === 'slow' ? 4 * second : 50);
    // Another stream was opened, or this one stopped, during the wait.
    if (this.stream !== stream) return;
    if (!isKept(stream) && (!this.isConnected || this.trouble === 'refusing')) {
      // Dropped before the failure is thrown, so nothing seems to be playing when the player hears
      // of it.
      this.stream = undefined;
      throw playerFailure(ErrorType.NativePlayerError);
    }
    // Later than the answer to the player, so the events come after the opening itself has been
    // confirmed.
    setTimeout(() => {
      if (this.stream !== stream) return;
      stream.isReady = true;
      // The viewer may have gone on.
      if (stream.wish === this.watched && !this.isHidden) this.mayStartAnew = false;
      this.emit('buffered', {url});
      this.emit('ready', {url});
      this.tick(stream);
    }, 20);
  }

  private tick(stream: Stream): void {
    // Ends the chain of a stream that was replaced or broke.
    if (stream !== this.stream || stream.isDead) return;
    // Set before the returns below, so a paused or stalled stream keeps looking at the network and
    // the alerts.
    setTimeout(() => this.tick(stream), tickLength * second);
    // The player has 5 seconds after hiding to stop.
    if (this.isHidden && Date.now() - this.hiddenSince > 5 * second) this.blame('plays unseen');
    // Counted from the later of the two, so a stream opened under an alert has its own 5 seconds
    // to fall silent.
    const isCovered = Date.now() - Math.max(this.coveredSince, stream.openedAt) > 5 * second;
    if (isCovered && !stream.isMuted) this.blame('is heard under an alert');
    const tape = tapeOf(this.idOf(stream));
    // A channel may run on without sound; a film would lose its place.
    if (isCovered && stream.playRate > 0 && this.places.has(tape)) this.blame('runs on under an alert');
    this.followNetwork(stream);
    if (stream.stall || stream.playRate === 0) return;
    const end = this.places.has(tape) ? this.endOf(stream) : Infinity;
    // Cut at the end, so the last step lands on it exactly and the equality below holds: 5998 goes
    // to 6000, not 6001.
    stream.position = Math.min(stream.position + tickLength, end);
    this.keepPlace(stream);
    this.report(stream);
    if (stream.position !== end) return;
    // Keeps the next tick from moving on and telling of the end a second time.
    stream.playRate = 0;
    this.emit('endOfContent', {url: stream.url});
  }

  private followNetwork(stream: Stream): void {
    // Offline each tick takes 3 of the 10 seconds: 7, 4, 1, then -2, so the stream stalls at the
    // fourth. A paused one takes nothing and holds out.
    stream.buffer = this.isConnected || isKept(stream) ? 10 : stream.buffer - tickLength * stream.playRate;
    if (stream.buffer < 0 && !stream.stall) {
      stream.stall = 'silence';
      this.mayStartAnew = true;
      this.emit('buffering', {url: stream.url});
      this.emit('error', {error: ErrorType.PlaybackSourceError});
    }
    if (!stream.stall) return;
    if (!this.isConnected) this.mayStartAnew = true;
    // A slow line flows again when its time is over, silence only with a host that recovers, a
    // page not at all.
    const mayFlow =
      stream.stall === 'slow line' ? !this.isLineSlow : stream.stall === 'silence' && this.recovers;
    if (!this.isConnected || !mayFlow) return;
    stream.stall = undefined;
    // It plays again by itself, so a start from here on needs a new reason.
    this.mayStartAnew = false;
    this.emit('buffered', {url: stream.url});
  }

  private keepPlace(stream: Stream): void {
    const id = this.idOf(stream);
    // A stream left over from an earlier wish must not move the place of the present one, and
    // channels have no entry to move.
    if (stream.wish === this.watched && this.places.has(tapeOf(id)))
      this.places.set(tapeOf(id), placeOf(id, stream.position));
  }

  private notePlace(watcher: string, film: MediaObject, second: number): void {
    const isOver = second > 0.9 * this.lengthOf(film);
    // Unread means that no bookmark has been fetched since the film came from its list, where open
    // clears it.
    this.service.watch(watcher, film.id, {second, isOver, isUnread: film.readBookmark === undefined});
  }

  private takeBookmark(stream: Stream): void {
    const id = this.idOf(stream) ?? '';
    // A stream that began with the noon is found here by its own name, so its length is that of
    // one programme.
    const length = this.lengthOf(this.films.find(film => film.id === id));
    if (!this.service.isPlausible(stream.watcher, id, stream.position, length, this.askedAt))
      this.blame(`${id} is resumed at ${stream.position}`);
    this.keepPlace(stream);
  }

  private endOf(stream: Stream): number {
    // The morning can run for all 6000 seconds of the tape, the noon only for 6000 - 3000 = 3000.
    return filmLength - placeOf(this.idOf(stream), 0);
  }

  private report(stream: Stream): void {
    const {position, watcher} = stream;
    const id = this.idOf(stream);
    // A tape runs on from one programme into the next.
    const isNext = id === 'morning' && position > programmeLength;
    const film = this.films.find(each => each.id === (isNext ? 'noon' : id));
    const place = isNext ? position - programmeLength : position;
    // Until its start is over nobody has heard of it.
    if (film && this.players.main.isPlayerInitialized()) this.notePlace(watcher, film, place);
    // The host knows only its stream, so it tells the position as counted there and not the one
    // within the next programme.
    this.emit('positionChanged', {position, beginPosition: 0, endPosition: this.endOf(stream)});
  }

  private emit(...[type, payload]: Parameters<FakePlayer['emit']>): void {
    this.host.emit(type, payload);
  }

  private note(event: string): void {
    // The state at the moment of noting, so a line can read '12.05 hidden offline stop'.
    const state =
      (this.isHidden ? 'hidden ' : '') +
      (this.isOnline ? '' : 'offline ') +
      (this.covers.size > 0 ? 'covered ' : '');
    this.events.push(`${((Date.now() - this.start) / second).toFixed(2)} ${state}${event}`);
  }

  private blame(fault: string): void {
    this.faults.push(fault);
    // Also put among the events, so a fault can be read in its place between the actions before
    // and after it.
    this.note(`FAULT ${fault}`);
  }
}
