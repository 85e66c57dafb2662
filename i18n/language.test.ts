/*
 * Runs whole switches against the engine and the storage, with the middleware, the platform flag
 * and the page address replaced. Font and direction calls are written into one shared list, so a
 * test can compare their order as well as their arguments. Before each test the state goes back to
 * English, an empty store and "it" as the configured language.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {extendedMoment} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {i18n, lazyTranslationLoaders} from '@/i18n';
import {installMw} from '@/testing/installMw';
import {directionManager} from './direction';
import {changeLanguage, initializeLanguage, initLastLanguage} from './language';
import {provideUpperLayers} from './upperLayers';

/**
 * Mock factories are lifted above the imports, so the object they read has to be lifted with them.
 * Tests change its fields to pose as another platform or address.
 */
const address = vi.hoisted(() => ({isAnyBrowser: true, parameters: {} as Record<string, string>}));
vi.mock('@/foundation/platform', async original => ({
  ...(await original<object>()),
  // A getter is asked at each access, so a row of the table below can change the platform after
  // the modules have been loaded.
  get isAnyBrowser() {
    return address.isAnyBrowser;
  },
}));
vi.mock('@/foundation/core/urls', () => ({getHashQueryParams: () => address.parameters}));

const savedLanguageKey = 'Customer-uiLanguage';
const steps: unknown[] = [];
let configuration: {uiLanguage: string};
const getTranslations = vi.fn(async () => ({}));
const setPersistentItem = vi.spyOn(asyncStorage, 'setPersistentItem');
vi.spyOn(directionManager, 'setRtl').mockImplementation((rtl, options) => {
  steps.push([rtl ? 'rtl' : 'ltr', options?.profileSelected]);
});
provideUpperLayers({setFontFamily: language => steps.push(`font ${language}`)});

const saved = () => asyncStorage.getPersistentItem(savedLanguageKey);

// The order matters: the switch to English itself saves "en", writes the configuration and adds
// two steps. Clearing the store, setting "it" and emptying the list must follow it, or each test
// would begin with those traces.
beforeEach(async () => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockClear().mockReturnValue();
  address.isAnyBrowser = true;
  address.parameters = {};
  configuration = {uiLanguage: ''};
  installMw({cms: {getTranslations}, customer: {isProfileSelected: () => true}, configuration});
  await changeLanguage({to: 'en'}, {loadTranslationOpts: {onlyLocalResources: true}});
  await asyncStorage.clear();
  configuration.uiLanguage = 'it';
  getTranslations.mockClear();
  setPersistentItem.mockClear();
  steps.length = 0;
});

describe('changeLanguage', () => {
  it('switches texts, dates, the saved choice, font, direction and configuration', async () => {
    await changeLanguage({from: 'en', to: 'he'});
    expect([i18n.language, extendedMoment.locale(), await saved(), configuration.uiLanguage]).toEqual([
      'he',
      'he',
      'he',
      'he',
    ]);
    expect(steps).toEqual(['font he', ['rtl', true]]);
  });

  it('goes on when the choice cannot be saved, and when the language is there already', async () => {
    // The rejected write is caught inside the switch, so font, direction and configuration still
    // follow while the store stays empty.
    setPersistentItem.mockRejectedValueOnce(new Error('full'));
    await changeLanguage({to: 'en'});
    expect(steps).toEqual(['font en', ['ltr', true]]);
    expect(configuration.uiLanguage).toBe('en');
    expect(await saved()).toBeNull();
  });

  it('shows a language without a table in English, left to right', async () => {
    await changeLanguage({to: 'ar'});
    // No loader exists for "ar", so nothing is loaded and the engine answers from English, though
    // its language does become "ar". The date locale stays where it was.
    expect([i18n.language, i18n.t('common.yes'), extendedMoment.locale()]).toEqual(['ar', 'Yes', 'en']);
    expect(steps).toEqual(['font ar', ['ltr', true]]);
  });

  it('leaves everything to the later of two switches', async () => {
    const arrival = createVoidPromise();
    // Holds the German table back, so that the French switch begins and ends while the German one
    // still waits for its texts.
    vi.spyOn(lazyTranslationLoaders, 'de').mockImplementationOnce(() =>
      arrival.promise.then(() => ({}) as never),
    );
    const overtaken = changeLanguage({to: 'de'});
    await changeLanguage({to: 'fr'});
    // Only now does the German switch go on. It finds a newer number than its own and returns
    // before dates, store, font or direction, so only French steps are in the list.
    arrival.resolve();
    await overtaken;
    expect([i18n.language, await saved(), configuration.uiLanguage]).toEqual(['fr', 'fr', 'fr']);
    expect(steps).toEqual(['font fr', ['ltr', true]]);
  });
});

describe('at start', () => {
  it('changes nothing when nothing was saved', async () => {
    // Neither store holds a language, so the request is empty and ends at the warning.
    await initLastLanguage();
    expect(Log.warn).toHaveBeenCalledWith('changeLanguage', 'changeLanguage no change requested');
    expect([i18n.language, await saved(), configuration.uiLanguage, steps.length]).toEqual([
      'en',
      null,
      'it',
      0,
    ]);
  });

  it('takes the saved language, moved from the secure store, without asking the operator', async () => {
    // Put into the secure store only, so the persistent one answers null and the migration has to
    // run.
    await asyncStorage.setSecureItem(savedLanguageKey, 'de');
    await initLastLanguage();
    expect([i18n.language, await saved()]).toEqual(['de', 'de']);
    expect(Log.info).toHaveBeenCalledWith('changeLanguage', 'Got language from migration', 'de');
    expect(getTranslations).not.toHaveBeenCalled();
  });

  // Each row gives the platform, the address parameters and the expected language.
  // "en.translation" fails the check of the code's form because of its dot, so the configured "it"
  // is taken.
  it.each([
    ['the address', true, {language: 'fr'}, 'fr'],
    ['the configuration', true, {}, 'it'],
    ['the configuration on a television', false, {language: 'fr'}, 'it'],
    ['the configuration when the address names no language', true, {language: 'en.translation'}, 'it'],
  ])('then follows %s', async (_source, isAnyBrowser, parameters, language) => {
    Object.assign(address, {isAnyBrowser, parameters});
    await initializeLanguage({loadTranslationOpts: {force: true}});
    expect(i18n.language).toBe(language);
    expect(getTranslations).toHaveBeenCalledOnce();
  });
});
