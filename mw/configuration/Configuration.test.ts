/*
 * Checks the configuration accessors against layers laid over the default settings. Before each
 * test a fake back office, a new Configuration and a fake mw are set up, and tests replace single
 * parts of these to change the answers. The second suite reloads the modules for each device,
 * because the platform flags are constants fixed at import.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {BOType} from '@/mw/bo-proxy/BOType';
import type {MW} from '@/mw/mw';
import {AuthenticationType, brandBuildConfig} from '@/packages/brand/current';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AccountRegistrationType, Configuration} from './Configuration';
import type {ConfigurationLayer} from './ConfigurationTree';
import {zvff} from './zvff';

/**
 * The fake back office calls whatever this variable holds at that moment, so a test changes the
 * answers by assigning to it, without building another proxy.
 */
let isFeatureSupported: (feature: BODependantFeatures) => boolean;
let configuration: Configuration;

/**
 * The members are spread last and replace whole entries: passing a customer with only isAnonymous
 * also drops the currentProfile key given above. The configuration variable is read at the call,
 * so it must be set by then.
 */
const install = (members: Parameters<typeof installMw>[0] = {}): MW =>
  installMw({
    configuration,
    customer: {isAnonymous: false, currentProfile: undefined},
    cms: {getUILanguages: () => []},
    pvr: {getCachedPVRQuota: () => ({available: 5, remaining: 5})},
    ...members,
  });

/** What the accessors answer once the layer lies over the defaults. */
const answers = (layer: ConfigurationLayer, names: (keyof Configuration)[]): unknown[] => {
  // Resetting first keeps layers from piling up when one test calls this several times; each call
  // sees the defaults plus its own layer.
  zvff.resetConfig();
  zvff.applyConfig(layer);
  return names.map(name => configuration[name]);
};

beforeEach(() => {
  isFeatureSupported = () => true;
  setBoProxy(
    fake<BOProxy>({initialized: true, bo: {isFeatureSupported: feature => isFeatureSupported(feature)}}),
  );
  // Has to precede install(), which hands the current instance to mw; the other way round,
  // mw.configuration would still be the one of the previous test. A new instance also drops the
  // language, ratings and address kept by the last.
  configuration = new Configuration();
  zvff.resetConfig();
  install();
});
afterEach(() => vi.restoreAllMocks());

describe('Configuration', () => {
  it('answers plain keys as they stand at the moment of the call', () => {
    expect([configuration.httpRequestTimeout, configuration.epgFastScrollConfig.VerticalVelocityMax]).toEqual(
      [15_000, 45],
    );
    zvff.applyConfig({BOIntegration: {HTTPRequestTimeout: 1}});
    // The same instance answered 15,000 a moment ago, so this shows that the value is not kept
    // between reads.
    expect(configuration.httpRequestTimeout).toBe(1);
    expect(configuration.notificationService).toBe(zvff.getConfig().NotificationService);
    expect(configuration.defaultChannelID).toBeUndefined();
  });

  // Each row holds a layer, the accessors to read and their answers in the same order. Several
  // rows sit at a limit: a retry delay of 5 is expected to give 30 while 6 stays 6, a negative
  // live window gives 0 while an unset one gives the default, and a session timeout of 2 comes out
  // as 2000 milliseconds. Others show a flag that is not enough by itself, such as channel
  // filtering without its genre setting.
  it.each<[ConfigurationLayer, (keyof Configuration)[], unknown[]]>([
    [{Playback: {CDNType: 'None'}}, ['BPKEnabled', 'GRREnabled'], [false, false]],
    [{Playback: {LimitPlaybackQuality: {enabled: true}}}, ['playbackMaxResolution'], [0]],
    [{LiveEvent: {LiveTimeWindow: -10}}, ['liveEventLiveTimeWindow'], [0]],
    [{}, ['liveEventLiveTimeWindow', 'recordingsRefreshIntervalJitter'], [1_800_000, 0.3]],
    [{Advertising: {VMAPRefreshDelta: 5, SessionIdTimeout: 2}}, ['vmapRefreshDelta'], [10]],
    [{Advertising: {VMAPRefreshDelta: 300, SessionIdTimeout: 2}}, ['sessionIdTimeoutInMilliSeconds'], [2000]],
    [{Playback: {RestorePlayback: {RetryDelay: 5}}}, ['playbackRetryDelayInSeconds'], [30]],
    [{Playback: {RestorePlayback: {RetryDelay: 6}}}, ['playbackRetryDelayInSeconds'], [6]],
    [{EPG: {EPGChannelsFilteringEnabled: true}}, ['isEPGFilteringEnabled'], [false]],
    [
      {EPG: {EPGChannelsFilteringEnabled: true, EPGChannelsFilteringGenresCS: 'urn:'}},
      ['isEPGFilteringEnabled'],
      [true],
    ],
    [
      {Subscriptions: {EnabledSubscriptions: true}},
      ['subscriptionsEnabled', 'enabledRichPlansFirst'],
      [false, true],
    ],
    [{UI: {StylingTriggeringUseCases: ['popup']}}, ['notificationsTriggerStyling'], [false]],
    [
      {UI: {EnabledShareMedia: true}, Download: {DownloadEnabled: true}},
      ['shareMediaEnabled', 'isDownloadEnabled'],
      [false, false],
    ],
  ])('with %j gives for %j %j', (layer, names, expected) => {
    expect(answers(layer, names)).toEqual(expected);
  });

  // The booleans follow the order of the names listed in the test body.
  it.each([
    [BOType.CRV7, [false, true, false, true, true, true]],
    [BOType.CRV8, [true, false, true, false, false, false]],
    [BOType.CRV8CatalogOnly, [true, false, true, false, false, false]],
  ])('tells what %s offers', (type, expected) => {
    const layer = {
      Environment: {BOType: type},
      ParentalControl: {EnabledProtectAdultContentToggle: true},
      Registration: {EnabledAccountRegistration: true},
    };
    const names = [
      'isPersonalDataEnabled',
      'areVodFiltersEnabled',
      'isLazyEntitlementCheckEnabled',
      'areSearchFiltersEnabled',
      'isOverwriteUserAgentEnabled',
      'enabledProtectAdultContentToggle',
    ] as const;
    expect(answers(layer, [...names])).toEqual(expected);
    // The layer enables account registration for all three types, so the difference here comes
    // from the back office type alone.
    const registration =
      type === BOType.CRV7 ? AccountRegistrationType.Disabled : AccountRegistrationType.Full;
    expect(configuration.registrationType).toBe(registration);
  });

  it('lets guests in only where brand, back office, configuration and sign-on agree', () => {
    const asked = vi.fn(() => true);
    isFeatureSupported = asked;
    const layer = {
      GuestBrowsing: {GuestBrowsingEnabled: true, LoginScreenEnabled: false},
      Environment: {SSOType: 'Ostreva'},
    };
    const names = [
      'isGuestBrowsingEnabled',
      'isLoginScreenEnabled',
      'isSignUpSignInEnabledInSettings',
    ] as const;
    expect(answers(layer, [...names])).toEqual([true, false, false]);
    // Changing only the sign-on type shuts guests out. The login screen then turns on although its
    // own flag is false, and the sign-up entry in the settings follows it.
    expect(answers({...layer, Environment: {SSOType: 'Vantor'}}, [...names])).toEqual([false, true, true]);

    // Forgets the calls made by the two reads above, so that the last expectation covers only the
    // reads under the changed brand.
    asked.mockClear();
    const {platforms} = brandBuildConfig;
    brandBuildConfig.platforms = {web: {features: {Authentication: AuthenticationType.SerialNumber}}};
    expect(answers(layer, [...names, 'isLogoutEnabled'])).toEqual([false, true, true, false]);
    // Put back by hand, since restoring mocks does not undo a plain assignment to a shared object.
    brandBuildConfig.platforms = platforms;
    // Logout support is the first condition of guest browsing. With serial number authentication
    // it is false, and the evaluation ends before the back office's turn.
    expect(asked).not.toHaveBeenCalled();
  });

  it('gives a guest less', () => {
    const layer = {Purchases: {VodPurchasesEnabled: true}};
    const names = [
      'enabledWatchlist',
      'isNPVRPossible',
      'isPurchaseAllowed',
      'enabledContinueWatchingManagement',
    ] as const;
    expect(answers(layer, [...names])).toEqual([true, true, true, true]);
    // Only the customer changes between the two readings; the layer is the same, so the lost
    // features are due to being anonymous.
    install({customer: {isAnonymous: true}});
    expect(answers(layer, [...names])).toEqual([false, false, false, false]);
  });

  it('asks the back office only once it is set up where an answer can do without', () => {
    isFeatureSupported = () => {
      throw new Error(ErrorType.NotImplemented);
    };
    // With the back office initialized, its error reaches the caller instead of turning into
    // false.
    expect(() => configuration.isNPVREnabled).toThrow();
    // This proxy has no bo member at all, so the two accessors must find their answer from the
    // initialized flag without touching it.
    setBoProxy(fake<BOProxy>({initialized: false}));
    expect([configuration.favoriteChannelsSupported, configuration.isEPGFilteringEnabled]).toEqual([
      false,
      false,
    ]);
  });

  it('takes only a UI language that is offered, and prefers those that the UX manager announces', () => {
    zvff.applyConfig({Languages: {AvailableUILanguages: ['en', 'pl']}});
    // The rows depend on their order, as they write to one instance: the first choice is accepted,
    // then an unknown and an empty language each leave it in place.
    for (const [written, read] of [
      ['pl', 'pl'],
      ['xx', 'pl'],
      ['', 'pl'],
    ] as const) {
      configuration.uiLanguage = written;
      expect(configuration.uiLanguage).toBe(read);
    }
    expect(configuration.audioLanguages).toContain('ja');
    // Until now the fake announced no languages and the configured lists applied. One announced
    // language replaces all three lists, including the content languages.
    install({cms: {getUILanguages: () => ['de']}});
    expect([
      configuration.uiLanguages,
      configuration.audioLanguages,
      configuration.subtitlesLanguages,
    ]).toEqual([['de'], ['de'], ['de']]);
  });

  it('uses the profile’s formats unless they are empty', () => {
    // One empty and one filled format in the same profile show that each falls back on its default
    // separately.
    install({customer: {currentProfile: {dateFormat: '', timeFormat: 'h:mm A'}}});
    expect([configuration.dateFormat, configuration.timeFormat]).toEqual(['DD/MM/YYYY', 'h:mm A']);
  });

  it.each([
    ['https://cdn/path', 'https', 'cdn/path'],
    ['cdn/path', '', 'cdn/path'],
    ['a://b://c', 'a', 'b'],
    ['', '', ''],
  ])('splits the address %j of the content delivery network, once for its life', (CDNURL, protocol, path) => {
    zvff.applyConfig({Playback: {CDNURL}});
    expect(configuration.playbackCdnURL).toEqual({protocol, path});
    // The instance has already split the first address, so the changed one must not show.
    zvff.applyConfig({Playback: {CDNURL: 'changed'}});
    expect(configuration.playbackCdnURL).toEqual({protocol, path});
  });

  it('keeps the rating authorities of its first reading', () => {
    zvff.applyConfig({ParentalControl: {SupportedPCRatings: [{authority: 'MPAA', ratings: ['G', 'R']}]}});
    expect(configuration.supportedPCAuthorities).toEqual(['MPAA']);
    // Reading the authorities has filled the ratings as well, because mw holds this same instance.
    // They therefore survive the reset, though they were never read directly before it.
    zvff.resetConfig();
    expect(configuration.supportedPCRatings.map(({ratings}) => ratings)).toEqual([['G', 'R']]);
  });

  it('answers no picture types for an unknown kind or purpose', () => {
    // In order: a known kind and purpose, a known kind with an unknown purpose, and an unknown
    // kind.
    const asked = [
      ['Title', 'vertical'],
      ['Title', 'logo'],
      ['Radio', 'logo'],
    ] as const;
    expect(asked.map(([kind, purpose]) => configuration.getPictureTypes(kind, purpose))).toEqual([
      ['poster', 'banner'],
      [],
      [],
    ]);
  });
});

describe('on other devices', () => {
  const layer = {
    Playback: {
      LimitPlaybackQuality: {enabled: true, platformMapping: [{platform: 'android', maxResolution: 720}]},
      EnabledPlaybackStatisticsView: true,
    },
    Environment: {SSOType: 'Vantor', BOType: 'CRV8'},
    Subscriptions: {EnabledSubscriptions: true},
    Advertising: {EnabledIFA: true},
    UI: {AppStoreRedirectionBanner: {GoogleAppStoreURI: 'google'}},
  };
  const names = [
    'playbackMaxResolution',
    'enabledPlaybackStatisticsView',
    'isLoginSessionRenewEnabled',
    'subscriptionsEnabled',
    'ifaEnabled',
    'AppStoreURI',
  ] as const;
  // Base flags for the native rows. The browser rows leave it out, so any flag they don't name
  // keeps its value from the real platform module.
  const none = {isWeb: false, isDesktopBrowser: false, isAnyBrowser: false, isBigScreen: false};
  const phone = {...none, isMobile: true, isNativeMobileApp: true};

  // All rows share one layer, so differences come from the flags alone. The resolution limit of
  // 720 shows only on the Android phone, and the store address only in the Android browser, since
  // the layer sets no address but Google's.
  it.each([
    [
      'an Android phone',
      {...phone, isAndroid: true, isAndroidMobile: true},
      [720, true, true, false, true, ''],
    ],
    [
      'Android TV',
      {...none, isAndroid: true, isATV: true, isBigScreen: true},
      [0, true, false, false, true, ''],
    ],
    ['an iPhone', {...phone, isIOS: true}, [0, false, true, false, false, '']],
    [
      'Apple TV',
      {...none, isIOS: true, isTVOS: true, isBigScreen: true},
      [0, false, false, false, false, ''],
    ],
    [
      'a phone’s browser',
      {isDesktopBrowser: false, isMobileBrowser: true, isMobile: true, isAndroidMobileBrowser: true},
      [0, false, true, true, true, 'google'],
    ],
    [
      'an iPhone’s browser, where no address is set',
      {isDesktopBrowser: false, isMobileBrowser: true, isMobile: true, isIOSMobileBrowser: true},
      [0, false, true, true, true, ''],
    ],
  ])('%s', async (_, flags, expected) => {
    // Empties the module cache first; otherwise the import below would return the Configuration
    // already bound to the earlier flags. The mock must also be registered before that import, as
    // it affects only later ones.
    vi.resetModules();
    vi.doMock('@/foundation/platform', async original => ({...(await original<object>()), ...flags}));
    const fresh = await import('./Configuration');
    // The loader has to come from the same fresh set of modules. The zvff imported at the top is a
    // different object by now, and a layer applied to it would not reach the new Configuration.
    const loader = (await import('./zvff')).zvff;
    loader.applyConfig(layer);
    const onDevice = new fresh.Configuration();
    expect(names.map(name => onDevice[name])).toEqual(expected);
    vi.doUnmock('@/foundation/platform');
  });
});
