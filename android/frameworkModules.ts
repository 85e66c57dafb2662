import {standIn} from './standIn';

/**
 * What the modules need from the device; they keep no state of their own.
 */
export interface Surroundings {
  isTelevision: boolean;
  screen: {width: number; height: number; scale: number};
  emit: (event: string, payload: unknown) => void;
  /** Where a request of the application really goes. */
  redirect: (url: string) => string;
  /** Answers whether there is a network. */
  connect: () => Promise<boolean>;
  onException: (description: string) => void;
}

interface Exception {
  message: string;
  stack: {methodName: string; lineNumber: number}[];
}

const silent = [
  'Appearance',
  'DeviceEventManager',
  'HeadlessJsTaskSupport',
  'KeyboardObserver',
  'SoundManager',
  'StatusBarManager',
  'ToastAndroid',
  'WebSocketModule',
];

/**
 * sendRequest reports its result by events, tied to the request by its number: response, data,
 * completion. The body is read in full before the first of them, so a failure on the way yields a
 * single completion with the error.
 */
const networking = ({emit, redirect, connect}: Surroundings) => ({
  async sendRequest(
    method: string,
    url: string,
    id: number,
    headers: [string, string][],
    data: {string?: string},
    type: string,
  ) {
    try {
      // Thrown inside the try, so a missing network reaches the script in the same way as a failed
      // fetch.
      if (!(await connect())) throw new TypeError('No network');
      const response = await fetch(redirect(url), {method, headers, body: data.string ?? null});
      const body = Buffer.from(await response.arrayBuffer());
      // The script is told the address that it asked for, not the one it was redirected to.
      emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
      emit('didReceiveNetworkData', [id, body.toString(type === 'base64' ? 'base64' : 'utf8')]);
      emit('didCompleteNetworkResponse', [id, null]);
    } catch (error) {
      // The last value says that the failure was not a timeout.
      emit('didCompleteNetworkResponse', [id, String(error), false]);
    }
  },
});

/** The native side of React Native itself. */
export const frameworkModules = (surroundings: Surroundings): Record<string, object> => {
  const {
    isTelevision,
    screen: {width, height, scale},
    onException,
  } = surroundings;
  // Dimensions are expected in physical pixels: the phone's 360 × 780 at scale 3 gives 1080 × 2340
  // and a density of 480.
  const pixels = {width: width * scale, height: height * scale, scale, fontScale: 1, densityDpi: 160 * scale};
  const answerNo = (answer: (value: boolean) => void) => answer(false);
  return {
    ...Object.fromEntries(silent.map(name => [name, standIn()])),
    AccessibilityInfo: standIn({isTouchExplorationEnabled: answerNo, isReduceMotionEnabled: answerNo}),
    AppState: standIn({}, {initialAppState: 'active'}),
    DeviceInfo: standIn({}, {Dimensions: {windowPhysicalPixels: pixels, screenPhysicalPixels: pixels}}),
    ExceptionsManager: standIn({
      reportException({message, stack}: Exception) {
        // Six frames keep the text short. An error thrown in a, called by b, reads like "message <
        // a:1 < b:2".
        const frames = stack.slice(0, 6).map(({methodName, lineNumber}) => `${methodName}:${lineNumber}`);
        // The error lines of the log come this way, too.
        if (!message.startsWith('console.error')) onException([message, ...frames].join(' < '));
      },
    }),
    I18nManager: standIn({}, {isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US'}),
    ImageLoader: standIn({getSize: async () => ({width: 16, height: 9}), prefetchImage: async () => true}),
    IntentAndroid: standIn({getInitialURL: async () => null}),
    NativeAnimatedModule: standIn({
      // An animation is over at once, but its callback still comes after this call has returned,
      // as it would from a device.
      startAnimatingNode: (_id: number, _tag: number, _settings: object, end: (result: object) => void) =>
        setTimeout(end, 0, {finished: true}),
    }),
    NativeDOMCxx: standIn({
      // Nothing is laid out, so each view gets a row of its own by its tag: tag 7 lies at y = 70,
      // with a height of 10.
      getBoundingClientRect: ({tag}: {tag: number}) => [0, tag * 10, 100, 10],
      getChildNodes: () => [],
      getScrollPosition: () => [0, 0],
      isConnected: () => true,
      // The DOM's codes: 4 when b follows a, 2 when it precedes it. The order of tags stands in
      // for the order in the document.
      compareDocumentPosition: (a: {tag: number}, b: {tag: number}) => (a.tag < b.tag ? 4 : 2),
    }),
    NativeIdleCallbacksCxx: {
      // The plus turns Node's timer object into the number that the script expects and
      // clearTimeout accepts.
      requestIdleCallback: (work: (deadline: object) => void) =>
        +setTimeout(work, 1, {timeRemaining: () => 50}),
      cancelIdleCallback: clearTimeout,
    },
    NativeMicrotasksCxx: {queueMicrotask},
    NativeReactNativeFeatureFlagsCxx: standIn({enableImperativeFocus: () => true}),
    Networking: standIn(networking(surroundings)),
    PermissionsAndroid: standIn({checkPermission: async () => false}),
    PlatformConstants: standIn(
      {},
      {
        reactNativeVersion: {major: 0, minor: 86, patch: 3},
        Version: 34,
        Release: '14',
        uiMode: isTelevision ? 'tv' : 'normal',
      },
    ),
    SourceCode: standIn({}, {scriptURL: 'assets://index.android.bundle'}),
  };
};
