/*
 * Plays an Android phone or television for the application's script. The constructor fills a bare
 * vm context with the globals that React Native looks for, and start runs the script in it. After
 * that the script draws into the tree, logs, sends requests and starts streams through those
 * globals, while methods such as setOnline and playTo answer it with events through emit. Timers
 * and events both look at isOn, so switchOff silences the two together. An event can be sent only
 * after start, since the script itself creates the emitter.
 */
import {createContext, runInContext, type Script} from 'node:vm';
import {FakeDownloads} from '@/platform/downloads/testing/FakeDownloads';
import {frameworkModules} from './frameworkModules';
import {libraryModules, type StoredData} from './libraryModules';
import {standIn} from './standIn';
import {ViewTree} from './ViewTree';

interface Stream {
  url: string;
  position?: number;
  playerType: string;
}

interface Options {
  isTelevision: boolean;
  /** The local operator, which answers in place of the brand's servers. */
  operatorUrl: string;
  /**
   * Handing the same object to a second device makes that one a restart of the first.
   */
  stored: StoredData;
  hasPlayer: boolean;
}

const playerView = 'NativePlayerView';
const noInsets = {top: 0, right: 0, bottom: 0, left: 0};
/** The application draws behind the status bar and the three buttons. */
export const phoneScreen = {width: 360, height: 780, scale: 3, insets: {...noInsets, top: 24, bottom: 48}};
/**
 * In density-independent units: 960 × 540 at scale 2 comes to 1920 × 1080 physical pixels.
 */
const televisionScreen = {width: 960, height: 540, scale: 2, insets: noInsets};
/** The application's other views of its own: this host has none of them. */
const optionalViews = /^Zelvo|^SearchView$/;
const playerViewConfig = {
  NativeProps: {viewId: 'int'},
  Commands: {},
  directEventTypes: {topReady: {registrationName: 'onReady'}},
};

/** Takes away what Node's engine has and Android's lacks. */
const becomeAndroid = `
  for (const name of ['console', 'WebAssembly']) delete globalThis[name];
  delete Array.prototype.toSorted;
  globalThis.HermesInternal = {hasPromise: () => true, getRuntimeProperties: () => ({})};
`;

/** Runs the Android script without any browser global, over stand-ins for the native side. */
export class AndroidDevice {
  readonly tree: ViewTree;
  readonly log: string[] = [];
  /** What would have ended the application, or what it has reported as an exception. */
  readonly exceptions: string[] = [];
  /** The streams that the host's player has been given. */
  readonly streams: Stream[] = [];
  /**
   * The arrow looks emit up at the time of the call, because that field is initialised further
   * down than this one.
   */
  readonly downloads = new FakeDownloads({emit: (event, payload) => this.emit(event, payload)});
  private readonly timers = new Set<NodeJS.Timeout>();
  /**
   * The context keeps hold of this very object, so whatever is assigned to it later becomes a
   * global of the script.
   */
  private readonly globals: Record<string, unknown> = createContext({TextEncoder, atob, btoa});
  private isOn = true;
  private isOnline = true;
  /**
   * Each request waits for this promise before it goes out; it is settled until silenceServers
   * replaces it.
   */
  private servers = Promise.resolve();

  constructor({isTelevision, operatorUrl, stored, hasPlayer}: Options) {
    const screen = isTelevision ? televisionScreen : phoneScreen;
    // Two replacements in a row, each of the first match: the path /kavrintv/a on the brand's host
    // becomes /bo/kavrin/a under the operator's address. Other hosts keep their name.
    const redirect = (url: string) =>
      url.replace('https://uxm.kavrintv.example', `${operatorUrl}/bo`).replace('/kavrintv/', '/kavrin/');
    this.tree = new ViewTree(screen);
    Object.assign(this.globals, this.makeTimers(), {
      RN$Bridgeless: true,
      RN$registerCallableModule: () => {},
      RN$LegacyInterop_UIManager_getConstants: () => ({
        ViewManagerNames: [],
        genericBubblingEventTypes: {},
        genericDirectEventTypes: {},
      }),
      RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({bubblingEventTypes: {}, directEventTypes: {}}),
      RN$LegacyInterop_UIManager_getConstantsForViewManager: (name: string) =>
        name === playerView && hasPlayer ? playerViewConfig : null,
      // Has to agree with the view configuration above: without a player, both deny the view, and
      // NativePlayerModule is left out below.
      __nativeComponentRegistry__hasComponent: (name: string) =>
        name === playerView ? hasPlayer : !optionalViews.test(name),
      nativeFabricUIManager: standIn(this.tree.manager),
      nativeLoggingHook: (line: string) => this.log.push(line),
      nativePerformanceNow: () => performance.now(),
      nativeModuleProxy: {
        ...frameworkModules({
          isTelevision,
          screen,
          redirect,
          // The network is looked at after the wait, so a request that was held back sees the
          // state at its release.
          connect: async () => {
            await this.servers;
            return this.isOnline;
          },
          emit: this.emit,
          onException: description => this.exceptions.push(description),
        }),
        ...libraryModules(stored, this.globals, () => this.networkState),
        DownloadManagerModule: this.downloads,
        ...(hasPlayer && {NativePlayerModule: this.makePlayer()}),
      },
    });
  }

  start(script: Script): void {
    // Must come first, since the script may test for these globals while it is being evaluated.
    runInContext(becomeAndroid, this.globals);
    script.runInContext(this.globals);
    // Evaluating the script only registers its applications. The first key other than LogBox is
    // started as the drawing's root.
    runInContext(
      `RN$AppRegistry.runApplication(
        RN$AppRegistry.getAppKeys().find(name => name !== 'LogBox'),
        {rootTag: 1, initialProps: {}, fabric: true},
      )`,
      this.globals,
    );
  }

  switchOff(): void {
    // The flag also covers what clearing can't reach: timers that the script starts later, and
    // events from the host's own timers.
    this.isOn = false;
    this.timers.forEach(clearTimeout);
  }

  /** An event of a native module. */
  readonly emit = (event: string, payload: unknown): void => {
    // The emitter lives in the script's context, so it is fetched from there for each event.
    if (this.isOn) runInContext('__rctDeviceEventEmitter', this.globals).emit(event, payload);
  };

  setOnline(isOnline: boolean): void {
    // Set before emit, because networkState reads this field to build the payload.
    this.isOnline = isOnline;
    this.emit('netInfo.networkStatusDidChange', this.networkState);
  }

  /** No server answers any more. */
  silenceServers(): void {
    // A promise that never settles leaves new requests hanging without an answer or an error,
    // unlike setOnline(false), which makes them fail. Requests that are already past connect still
    // finish.
    this.servers = new Promise(() => {});
  }

  /** The viewer looks at another application, or comes back. */
  setShown(isShown: boolean): void {
    this.emit('appStateDidChange', {app_state: isShown ? 'active' : 'background'});
  }

  /** The host's player has come so far, in seconds. */
  playTo(position: number): void {
    this.tellOfStream('positionChanged', {position, beginPosition: 0, endPosition: 6000});
  }

  /**
   * Speaks for the newest stream, whose number is the count of streams so far, from 1. The payload
   * stands under the name of its event: for "ready" the event holds eventType "ready" and a field
   * ready.
   */
  private tellOfStream(eventType: string, payload: object): void {
    const {playerType} = this.streams.at(-1) ?? {};
    const streamId = this.streams.length;
    this.emit('playbackEvent', {playerType, streamId, eventType, [eventType]: payload});
  }

  private get networkState() {
    const {isOnline} = this;
    return {type: isOnline ? 'wifi' : 'none', isConnected: isOnline, isInternetReachable: isOnline};
  }

  private makeTimers() {
    // Wraps Node's setTimeout or setInterval so that the device knows its timers. The script gets
    // a number, as on Android, and Node's clearTimeout and clearInterval accept that number, too.
    const start =
      (set: typeof setInterval) =>
      (work: (...parameters: unknown[]) => void, delay?: number, ...parameters: unknown[]): number => {
        const timer = set(() => this.isOn && work(...parameters), delay);
        this.timers.add(timer);
        return Number(timer);
      };
    const later = start(setTimeout);
    return {
      setTimeout: later,
      setInterval: start(setInterval),
      // One frame at 60 Hz is about 16 ms. The time passed on comes from the same clock as
      // nativePerformanceNow.
      requestAnimationFrame: (work: (time: number) => void) => later(() => work(performance.now()), 16),
      clearTimeout,
      clearInterval,
      cancelAnimationFrame: clearTimeout,
    };
  }

  private makePlayer(): object {
    const done = async () => {};
    return standIn({
      setParameters: async (_viewId: number, {url, ...others}: Omit<Stream, 'url'> & {url?: string}) => {
        // Parameters without an address leave the list of streams as it is, and the answer names
        // the current stream again.
        if (url) {
          this.streams.push({url, ...others});
          setTimeout(() => this.tellOfStream('ready', {url}), 10);
        }
        return {streamId: this.streams.length};
      },
      switchPlayerView: async () => ({streamId: this.streams.length}),
      setPlaybackBoundaries: done,
    });
  }
}
