import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {asyncStorage} from '@/foundation/storage';
import type {BOAdapter, StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {CMS, CMSEvent, CMSState} from './CMS';
import {Menu} from './model/Menu';

const device = vi.hoisted(() => ({isBigScreen: false, isWebOS: false}));
vi.mock('@/foundation/platform', async importOriginal => ({
  ...(await importOriginal<object>()),
  get isBigScreen() {
    return device.isBigScreen;
  },
  get isWebOS() {
    return device.isWebOS;
  },
}));
vi.mock('@/foundation/device', async importOriginal => ({
  ...(await importOriginal<object>()),
  deviceInfo: {deviceType: 'phonebrowser'},
}));

const minute = 60_000;
const configuration = {
  isLauncher: false,
  notificationsTriggerStyling: false,
  uiStylingDefaultName: 'zelvo5',
  uiStylingRefreshInterval: 60,
  uiStylingClearOnLogout: false,
  uiLanguages: ['en', 'de'],
  uiLanguage: 'en',
  customerFeedbackSlug: 'feedback',
  welcomePage: '',
  purchaseTermsSlug: 'terms',
};
const getSavedUILanguage = vi.fn(async () => '');
let cms: CMS;
let stored: Map<string, string>;

const install = (bo: Parameters<typeof fake<BOAdapter>>[0]) => setBoProxy(fake<BOProxy>({bo}));

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(device, {isBigScreen: false, isWebOS: false});
  installMw({
    configuration: {...configuration},
    customer: {currentProfile: undefined, getSavedUILanguage},
  });
  stored = new Map();
  vi.spyOn(asyncStorage, 'getPersistentItem').mockImplementation(async key => stored.get(key) ?? null);
  vi.spyOn(asyncStorage, 'setPersistentItem').mockImplementation(async (key, value) => {
    stored.set(key, value);
  });
  vi.spyOn(asyncStorage, 'removePersistentItem').mockImplementation(async key => {
    stored.delete(key);
  });
  vi.spyOn(asyncStorage, 'migrate').mockResolvedValue(null);
  cms = new CMS();
});
afterEach(() => {
  cms.uninitialize();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe('menus', () => {
  const slugsOf = (menu: Menu) => menu.items.map(({slug}) => slug).join(' ');
  const adjust = (...slugs: string[]) => {
    const items = slugs.map(slug => new Menu({title: slug, slug, screen: slug}));
    return slugsOf(cms.adjustMainMenu(new Menu({title: '', slug: '', screen: '', items})));
  };

  it('offers nothing but the login and settings before somebody is logged in', () => {
    device.isWebOS = true;
    const menu = cms.getUnauthenticatedMainMenu();
    expect(slugsOf(menu)).toBe(
      'home live-tv vod pvr search email-change password-reset settings login registration quit',
    );
    expect(menu.items.filter(({isDisabled}) => isDisabled)).toEqual(menu.items.slice(0, 5));
  });

  it('has a main menu built in, without what the back office does not offer', async () => {
    const items = [new Menu({title: 'Home', slug: 'home', screen: 'home'})];
    install({getUnauthenticatedMainMenu: async () => new Menu({title: '', slug: '', screen: '', items})});
    expect(slugsOf(await cms.getBuiltInMainMenu())).toBe('home email-change password-reset settings');
  });

  it('fits the main menu to phones, televisions and launchers', () => {
    expect(adjust('home', 'launcher-apps-games', 'search-assistant', 'my-settings')).toBe(
      'home my-settings email-change password-reset',
    );
    device.isBigScreen = true;
    expect(adjust('big-screen-notifications')).toBe('settings profile');
    installMw({configuration: {...configuration, isLauncher: true}, customer: {currentProfile: undefined}});
    expect(adjust('launcher-apps-games')).toBe(
      'launcher-apps-games big-screen-notifications settings profile',
    );
  });
});

describe('the look', () => {
  const look = (revision: number | undefined, brand = 'zelvo5'): StylingRecord =>
    JSON.parse(JSON.stringify({brand, version: '5', revision, images: {a: 'http://a'}, styling: {}}));
  const getStyling = vi.fn<(name: string, version: string) => Promise<StylingRecord>>();
  const events: unknown[] = [];
  let downloadFiles: ReturnType<typeof vi.spyOn>;
  let removeNamespaces: ReturnType<typeof vi.spyOn>;

  const start = () => {
    cms = new CMS();
    downloadFiles = vi.spyOn(cms.filesStorage, 'downloadFiles').mockResolvedValue({a: 'file://a'});
    removeNamespaces = vi.spyOn(cms.filesStorage, 'removeNamespaces').mockResolvedValue([]);
    events.length = 0;
    cms.on(CMSEvent.newStyling, styling => events.push(styling?.revision ?? null));
    cms.on(CMSEvent.newStylingApplied, styling => events.push(`applied ${styling?.revision}`));
    cms.on(CMSEvent.cmsInitialized, () => events.push('initialized'));
    cms.setSupportedStylingVersion('5');
  };
  beforeEach(() => {
    getStyling.mockReset().mockResolvedValue(look(7));
    install({getStyling});
    start();
  });

  it('is cached once the user interface has confirmed it, and announced again after a restart', async () => {
    await cms.initialize();
    expect([events, cms.cmsState, [...stored.keys()]]).toEqual([[7], CMSState.initializing, ['styling-7']]);
    await cms.stylingApplied(7, true);
    expect(events).toEqual([7, 'applied 7', 'initialized']);
    expect(await cms.getCachedImages()).toEqual({a: 'file://a'});
    expect(removeNamespaces).toHaveBeenCalledWith(expect.any(Function), ['7']);
    expect(await cms.getCrossLoginData()).toMatchObject([{key: 'cachedStyling'}]);

    start();
    await cms.initialize();
    expect(events).toEqual([7]);
    expect(downloadFiles).not.toHaveBeenCalled();
  });

  it('is refreshed by the clock, and announced only when it has changed', async () => {
    await cms.initialize();
    await cms.stylingApplied(7, true);
    events.length = 0;
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect([getStyling.mock.calls.length, events]).toEqual([2, []]);
    getStyling.mockResolvedValue(look(8));
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect(events).toEqual([8]);
    cms.uninitialize();
    await vi.advanceTimersByTimeAsync(600 * minute);
    expect(getStyling).toHaveBeenCalledTimes(3);
  });

  it.each([0, -1, '1h'])('is not refreshed at an interval of %j', async uiStylingRefreshInterval => {
    Object.assign(mw.configuration, {uiStylingRefreshInterval});
    await cms.initialize();
    await vi.advanceTimersByTimeAsync(600 * minute);
    expect(getStyling).toHaveBeenCalledOnce();
  });

  it('does not go on after the end, though a request was under way', async () => {
    const refresh = cms.initialize();
    cms.uninitialize();
    await refresh;
    expect(vi.getTimerCount()).toBe(0);
  });

  it('falls back to the default name, but not for the customer’s own look', async () => {
    const notFound = new Error(ErrorType.CMSStylingNotFound);
    await cms.initialize();
    getStyling.mockImplementation(async name => {
      if (name === 'harbour') throw notFound;
      return look(7);
    });
    await expect(cms.setCustomerStyling('harbour')).rejects.toBe(notFound);
    expect(await cms.refreshStyling()).toMatchObject({brand: 'zelvo5'});
    getStyling.mockRejectedValue(notFound);
    events.length = 0;
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect(events).toEqual([null]);
  });

  it('is the built-in one when there is no other', async () => {
    cms.stylingVersion = null;
    await cms.initialize();
    expect([events, cms.cmsState, vi.getTimerCount()]).toEqual([
      [null, 'initialized'],
      CMSState.initialized,
      0,
    ]);
    expect(getStyling).not.toHaveBeenCalled();
  });

  it('keeps the cached pictures when a newer one could not be applied', async () => {
    stored.set('cachedStyling', JSON.stringify(look(5)));
    await cms.stylingApplied(7, false);
    expect(removeNamespaces).toHaveBeenCalledWith(expect.any(Function), ['5']);
    expect(events).toEqual(['applied undefined']);
    await cms.stylingApplied(null, true);
    expect([...stored.keys()]).toEqual([]);
  });

  it('without a revision matches only the very same document', async () => {
    stored.set('cachedStyling', JSON.stringify(look(undefined)));
    getStyling.mockResolvedValue(look(undefined));
    const announced = await cms.initialize().then(() => cms.getCachedStyling());
    expect(downloadFiles).toHaveBeenCalledTimes(1);
    expect(announced?.revision).toBeUndefined();
    expect(events).toEqual([expect.any(Number)]);
  });

  it('reaches the screen though storage is full', async () => {
    vi.spyOn(asyncStorage, 'setPersistentItem').mockRejectedValue(new RangeError('full'));
    await cms.initialize();
    await cms.stylingApplied(7, true);
    expect(events).toEqual([7, 'applied undefined', 'initialized']);
  });
});

describe('languages', () => {
  it('takes the saved one without asking for the operator’s', async () => {
    const getDefaultUILanguage = vi.fn(async () => 'de');
    install({getAvailableUILanguages: async () => ['en', 'de'], getDefaultUILanguage});
    const {configuration: settings} = installMw({
      configuration: {...configuration},
      customer: {getSavedUILanguage: async () => 'fr'},
    });
    await cms.initializeI18N();
    expect([cms.getUILanguages(), settings.uiLanguage]).toEqual([['en', 'de'], 'fr']);
    expect(getDefaultUILanguage).not.toHaveBeenCalled();
  });

  it('takes a saved one that only the operator offers', async () => {
    install({getAvailableUILanguages: async () => ['en', 'he']});
    const settings = {
      chosen: 'en',
      get uiLanguages() {
        return ['en', ...cms.getUILanguages()];
      },
      set uiLanguage(language: string) {
        if (this.uiLanguages.includes(language)) this.chosen = language;
      },
    };
    installMw({configuration: settings, customer: {getSavedUILanguage: async () => 'he'}});
    await cms.initializeI18N();
    expect(settings.chosen).toBe('he');
  });

  it('gives the texts of the languages on offer, and none where the operator has none', async () => {
    const getTranslations = vi.fn(async () => ({en: {}, de: {}, fr: {}}));
    install({getTranslations});
    expect(await cms.getTranslations()).toEqual({});
    cms.setSupportedTranslationsVersion('1');
    expect(Object.keys(await cms.getTranslations())).toEqual(['en', 'de']);
    getTranslations.mockRejectedValue(new Error(ErrorType.TranslationsNotFound));
    expect(await cms.getTranslations()).toEqual({});
    const type = ErrorType.BOServerError;
    getTranslations.mockRejectedValue(new Error(type));
    await expect(cms.getTranslations()).rejects.toMatchObject({type});
  });
});

it('never fails for want of a special page', async () => {
  const getPage = vi.fn().mockRejectedValue(new Error(ErrorType.HttpNotFound));
  install({getPage});
  const {getPurchaseTermsDefinition} = cms;
  expect([
    await cms.getWelcomePage(),
    await cms.getFeedbackDefinition(),
    await getPurchaseTermsDefinition(),
  ]).toEqual([null, {type: 'None'}, null]);
  expect(getPage.mock.calls).toEqual([
    [{type: 'page-slug', slug: 'feedback'}],
    [{type: 'page-slug', slug: 'terms'}],
  ]);
  getPage.mockRejectedValue(new Error(ErrorType.BOServerError));
  await expect(getPurchaseTermsDefinition()).rejects.toThrow();
});
