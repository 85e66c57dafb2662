import {createContext, runInContext, type Script} from 'node:vm';
import {frameworkModules} from './frameworkModules';
import {libraryModules, type StoredData} from './libraryModules';
import {standIn} from './standIn';
import {ViewTree} from './ViewTree';

interface Options {
  isTelevision: boolean;
  /** The local operator, which answers in place of the brand's servers. */
  operatorUrl: string;
  stored: StoredData;
  hasPlayer: boolean;
}

const playerView = 'NativePlayerView';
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
  readonly streams: string[] = [];
  private readonly timers = new Set<NodeJS.Timeout>();
  private readonly globals: Record<string, unknown> = createContext({TextEncoder, atob, btoa});
  private isOn = true;

  constructor({isTelevision, operatorUrl, stored, hasPlayer}: Options) {
    const screen = isTelevision ? {width: 960, height: 540, scale: 2} : {width: 360, height: 780, scale: 3};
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
          emit: this.emit,
          onException: description => this.exceptions.push(description),
        }),
        ...libraryModules(stored, this.globals),
        ...(hasPlayer && {NativePlayerModule: this.makePlayer()}),
      },
    });
  }

  start(script: Script): void {
    runInContext(becomeAndroid, this.globals);
    script.runInContext(this.globals);
    runInContext(
      `RN$AppRegistry.runApplication(
        RN$AppRegistry.getAppKeys().find(name => name !== 'LogBox'),
        {rootTag: 1, initialProps: {}, fabric: true},
      )`,
      this.globals,
    );
  }

  switchOff(): void {
    this.isOn = false;
    this.timers.forEach(clearTimeout);
  }

  /** An event of a native module. */
  readonly emit = (event: string, payload: unknown): void => {
    if (this.isOn) runInContext('__rctDeviceEventEmitter', this.globals).emit(event, payload);
  };

  private makeTimers() {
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
      requestAnimationFrame: (work: (time: number) => void) => later(() => work(performance.now()), 16),
      clearTimeout,
      clearInterval,
      cancelAnimationFrame: clearTimeout,
    };
  }

  private makePlayer(): object {
    const done = async () => {};
    return standIn({
      setParameters: async (_viewId: number, {url, playerType}: {url?: string; playerType: string}) => {
        const streamId = url ? this.streams.push(url) : this.streams.length;
        if (url)
          setTimeout(this.emit, 10, 'playbackEvent', {
            playerType,
            streamId,
            eventType: 'ready',
            ready: {url},
          });
        return {streamId};
      },
      switchPlayerView: async () => ({streamId: this.streams.length}),
      setPlaybackBoundaries: done,
    });
  }
}
