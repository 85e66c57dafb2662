/*
 * Loads the platform module afresh for a given device and checks the flags that it exports. A
 * helper fakes the browser's globals and the modules underneath, then imports the module, so a
 * case is just a set of inputs laid over a plain desktop. One table compares the result with what
 * the bundler takes for known about a build, and the other lists devices with the flags expected
 * of them. The last two tests need no such loading: they use the module as imported here and the
 * browser check with a made-up detector.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {getAudience, getKnownFlags} from '@/bundling/flags';
import {isTouchDevice} from '@/bundling/secondBuild';
import * as platform from '.';
import {makeIsBrowser} from './isBrowser';

type PlatformInputs = {
  os: string;
  isTV: boolean;
  setting: string | undefined;
  userAgent: string;
  maxTouchPoints: number;
  /** The first pointer is a finger. */
  isCoarse: boolean;
  isTablet: () => boolean;
  hasFireTVFeature: () => boolean;
};

/**
 * Answers yes to the one query text for a coarse pointer and no to other media queries.
 */
const stubPointer = (isCoarse: boolean) =>
  vi.stubGlobal('matchMedia', (query: string) => ({matches: query === '(pointer: coarse)' && isCoarse}));
/**
 * The order matters: the module cache is emptied and the fakes are in place before the import,
 * because the flags are worked out while the module loads. `doMock` is not hoisted, so it can take
 * the inputs of the current case.
 */
const getPlatformFlags = (inputs: PlatformInputs) => {
  vi.resetModules();
  vi.stubGlobal('navigator', {userAgent: inputs.userAgent, maxTouchPoints: inputs.maxTouchPoints});
  stubPointer(inputs.isCoarse);
  vi.doMock('react-native', () => ({Platform: {OS: inputs.os, isTV: inputs.isTV}}));
  vi.doMock('./platformSetting', () => ({platformSetting: inputs.setting}));
  vi.doMock('@/platform/deviceFacts', () => ({
    deviceFacts: {isTablet: inputs.isTablet, hasSystemFeatureSync: inputs.hasFireTVFeature},
  }));
  return import('.');
};
// Gives back the real `navigator` and `matchMedia`; the module mocks stay until the next call
// replaces them.
afterEach(() => void vi.unstubAllGlobals());

/**
 * The base of the cases: a row states just what differs from it.
 */
const desktop: PlatformInputs = {
  os: 'web',
  isTV: false,
  setting: undefined,
  userAgent: 'Mozilla/5.0 (X11; Linux x86_64) Chrome/140',
  maxTouchPoints: 0,
  isCoarse: false,
  isTablet: () => false,
  hasFireTVFeature: () => false,
};
/**
 * Contains "Mac" and "Mobi" as well as "iPhone", so with touch points it shows that a phone is not
 * taken for an iPad posing as a Mac.
 */
const iPhone = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) Mobile/15E148 Safari/604.1';
/**
 * Has no word that tells an iPad from a Mac; the number of touch points has to decide.
 */
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1.15';
/**
 * A row names the flags it cares about, and `toMatchObject` ignores the others.
 */
type Flags = Partial<typeof platform>;

// The upper-case "TIZEN" also covers settings that are not written in lower case.
it.each(['web', 'phonebrowser', 'stbbrowser', 'TIZEN', 'webos', 'vidaa'])(
  'the constants of the "%s" build are what any browser would find',
  async setting => {
    // Eight agents with three kinds of pointer make 24 loads of the module for a setting.
    for (const userAgent of [
      desktop.userAgent,
      iPhone,
      mac,
      'iPad',
      'Android Silk',
      'Android CrKey',
      'X11; Linux CrKey',
      'VIDAA',
    ])
      for (const [maxTouchPoints, isCoarse] of [
        [0, false],
        [5, false],
        [5, true],
      ] as const) {
        // The pointer is not an argument of `isTouchDevice`, so the global must be set before that
        // call and not just inside `getPlatformFlags`.
        stubPointer(isCoarse);
        // Only the "web" setting leaves the audience to the device; the others name it themselves.
        const isTouch = setting === 'web' && isTouchDevice({userAgent, maxTouchPoints});
        const known = getKnownFlags(isTouch ? 'touch' : getAudience(setting));
        expect(
          await getPlatformFlags({...desktop, setting, userAgent, maxTouchPoints, isCoarse}),
        ).toMatchObject(known);
      }
  },
);

it.each<[string, Partial<PlatformInputs>, Flags]>([
  [
    'a television build',
    {setting: 'TIZEN'},
    {
      isTizen: true,
      isWebTV: true,
      isSmartTV: true,
      isBigScreen: true,
      isTV: true,
      isDesktopBrowser: false,
      isMobile: false,
      isPiGOnEpgEnabled: false,
      isApplicationExitConfirmationRequired: true,
    },
  ],
  [
    'an Android tablet browser',
    {userAgent: 'Mozilla/5.0 (Linux; Android 14) Silk/1'},
    {
      platformOverride: 'tabletbrowser',
      isMobileBrowser: true,
      isTablet: true,
      isMobile: true,
      isAndroidMobileBrowser: true,
      isAmazonMobileBrowser: true,
      isPhone: false,
      isDesktopBrowser: false,
    },
  ],
  [
    'an iPhone',
    {setting: 'web', userAgent: iPhone, maxTouchPoints: 5},
    {
      platformOverride: 'phonebrowser',
      isPhone: true,
      isIOSMobileBrowser: true,
      isAndroidMobileBrowser: false,
    },
  ],
  [
    'an iPad that passes for a Mac',
    {userAgent: mac, maxTouchPoints: 5},
    {platformOverride: 'tabletbrowser', isTablet: true, isIOSMobileBrowser: true},
  ],
  [
    'an Android tablet that passes for a Linux desktop',
    {setting: 'web', maxTouchPoints: 5, isCoarse: true},
    {platformOverride: 'tabletbrowser', isTablet: true, isMobileBrowser: true, isDesktopBrowser: false},
  ],
  [
    'a Linux laptop with a touch screen',
    {setting: 'web', maxTouchPoints: 10},
    {platformOverride: 'web', isTablet: false, isDesktopBrowser: true},
  ],
  ['a Mac', {userAgent: mac}, {isDesktopBrowser: true, isIOSMobileBrowser: false}],
  [
    'a desktop browser',
    {setting: 'web'},
    {
      platformOverride: 'web',
      isDesktopBrowser: true,
      isNonMobileWeb: true,
      isBigScreen: true,
      isTV: false,
      isAnyBrowser: true,
    },
  ],
  ['an unknown setting', {setting: 'kiosk'}, {platformOverride: 'kiosk', isDesktopBrowser: true}],
  [
    'a set-top box browser',
    {setting: 'stbbrowser'},
    {isSTBBrowser: true, isTV: true, isDesktopBrowser: false, isNonMobileWeb: true},
  ],
  [
    'a Hisense television',
    {userAgent: 'Mozilla/5.0 Hisense'},
    {isVidaa: true, isWebTV: true, isSmartTV: true, isDesktopBrowser: false},
  ],
  [
    'a cast receiver',
    {userAgent: 'Mozilla/5.0 CrKey/1.5'},
    {isChromecast: true, isTV: true, isBigScreen: true},
  ],
  [
    'a cast receiver with a touch screen',
    {userAgent: `${desktop.userAgent} CrKey/1.56`, maxTouchPoints: 5, isCoarse: true},
    {isChromecast: true, isBigScreen: true, isTablet: false, isMobileBrowser: false},
  ],
  [
    'the Android phone',
    {os: 'android', userAgent: ''},
    {
      isAndroid: true,
      isAndroidMobile: true,
      isNativeMobileApp: true,
      isMobile: true,
      isPhone: true,
      isAndroidMobileBrowser: false,
    },
  ],
  [
    'the Android tablet',
    {os: 'android', userAgent: '', isTablet: () => true},
    {isTablet: true, isPhone: false, isMobile: true},
  ],
  [
    'the Android launcher',
    {os: 'android', isTV: true, userAgent: '', setting: 'androidlauncher', hasFireTVFeature: () => true},
    {
      isATV: true,
      isAndroidLauncher: true,
      isAmazonFireTV: true,
      isSmartTV: true,
      isBigScreen: true,
      isTV: true,
      isWebTV: false,
    },
  ],
  [
    'the Apple TV',
    {os: 'ios', isTV: true, userAgent: '', hasFireTVFeature: () => true},
    {isIOS: true, isTVOS: true, isATV: false, isAmazonFireTV: false, isBigScreen: true},
  ],
])('%s', async (_, inputs, flags) => {
  // The spread turns the module's namespace into a plain object for the comparison. Later inputs
  // win over those of the desktop.
  expect({...(await getPlatformFlags({...desktop, ...inputs}))}).toMatchObject(flags);
});

// The three exports taken out are the ones that are not flags: an enum, a text that may be
// undefined, and a function.
it('answers yes or no to everything, also where the toolkit is silent', () => {
  const {
    PlatformOverrides: _overrides,
    platformOverride: _override,
    isBrowser: _isBrowser,
    ...flags
  } = platform;
  // A single flag left undefined would add "undefined" to the set and fail the comparison.
  expect(new Set(Object.values(flags).map(flag => typeof flag))).toEqual(new Set(['boolean']));
});

it('knows the browser in use', () => {
  expect(makeIsBrowser(false, () => 'ios')('safari')).toBe(true);
  expect(makeIsBrowser(false, () => 'chrome')('safari')).toBe(false);
  expect(makeIsBrowser(false, () => undefined)('chrome')).toBe(false);
  // On Tizen the answer is no even though the detected name matches.
  expect(makeIsBrowser(true, () => 'chrome')('chrome')).toBe(false);
});
