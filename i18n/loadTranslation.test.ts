/*
 * Loads languages into the engine with small German and French tables and mocked answers of the
 * operator, and looks at the bundles that result. It covers merging, the removal of the former
 * language, failures with their retries, and requests that overlap. The loader remembers its
 * latest language between tests, so each test starts by loading English.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {i18n, lazyTranslationLoaders, Namespaces, type TranslationTable} from '@/i18n';
import {installMw} from '@/testing/installMw';
import {loadTranslation} from './loadTranslation';

type Lazy = 'de' | 'fr';
const tables: Record<Lazy, TranslationTable> = {
  de: {test: {now: 'Jetzt', more: {info: 'Mehr', kept: 'Bleibt'}}},
  fr: {test: {now: 'Maintenant'}},
};
/**
 * Kept apart from the spies, so that a test can count the reads of one language or replace a
 * single answer.
 */
const read = {de: vi.fn(), fr: vi.fn()};
const getTranslations = vi.fn();

const text = (code: string, key = 'test.now') => i18n.getResource(code, Namespaces.Translation, key);

beforeEach(async () => {
  vi.restoreAllMocks();
  for (const level of ['debug', 'info', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  for (const code of ['de', 'fr'] as const) {
    // Every read hands out the same object, as a cached module would. Operator's texts written
    // into it would therefore still be there at the next load.
    read[code].mockReset().mockImplementation(async () => tables[code]);
    vi.spyOn(lazyTranslationLoaders, code).mockImplementation(read[code]);
  }
  getTranslations.mockReset().mockResolvedValue({});
  installMw({cms: {getTranslations}});
  // Moving to English removes a German or French bundle left by the test before and ends its
  // pending retry, so the next load of either is a first one.
  await loadTranslation('en', {onlyLocalResources: true});
});

it('lays the texts of the operator over a table, which stays clean', async () => {
  getTranslations.mockResolvedValue({de: {test: {more: {info: 'Infos'}, added: 'Neu'}}});
  await loadTranslation('de');
  // The merge goes into groups: "info" is replaced, "kept" survives beside it and "added" is new.
  const merged = {now: 'Jetzt', more: {info: 'Infos', kept: 'Bleibt'}, added: 'Neu'};
  expect(i18n.getResourceBundle('de', Namespaces.Translation)).toEqual({test: merged});

  // With nothing to lay over it, the forced load shows the bare table. "Infos" or "Neu" would turn
  // up here if the first merge had changed the table itself.
  getTranslations.mockResolvedValue({});
  await loadTranslation('de', {force: true});
  expect(i18n.getResourceBundle('de', Namespaces.Translation)).toEqual(tables.de);
});

it('keeps English and one more language', async () => {
  await loadTranslation('de', {onlyLocalResources: true});
  await loadTranslation('fr', {onlyLocalResources: true});
  expect([text('de'), text('fr'), text('en', 'common.yes')]).toEqual([undefined, 'Maintenant', 'Yes']);
  expect(i18n.hasResourceBundle('de', Namespaces.Branded)).toBe(false);
  expect(getTranslations).not.toHaveBeenCalled();
});

it('reads a language once unless forced, and refuses an unknown one', async () => {
  await loadTranslation('de');
  // An unknown code is refused before the remembered language is touched, so German stays loaded
  // and the next request finds it.
  await loadTranslation('ar');
  await loadTranslation('de');
  expect(read.de).toHaveBeenCalledTimes(1);
  expect(Log.error).toHaveBeenCalledWith('loadTranslation', 'Unknown language "ar"');
  expect(Log.debug).toHaveBeenCalledWith('loadTranslation', 'Translations "de" already loaded');
  await loadTranslation('de', {force: true});
  expect(read.de).toHaveBeenCalledTimes(2);
});

it('loads a language again after its table could not be read', async () => {
  read.de.mockRejectedValueOnce(new TypeError('no such file'));
  await loadTranslation('de');
  expect(text('de')).toBeUndefined();
  // The second load follows a failed one and counts as a retry, so it announces the language once
  // more for screens already drawn without its texts.
  const redraw = vi.fn();
  i18n.on('languageChanged', redraw);
  await loadTranslation('de');
  i18n.off('languageChanged', redraw);
  expect(text('de')).toBe('Jetzt');
  expect(redraw).toHaveBeenCalledOnce();
});

it("keeps the operator's texts when they cannot be read again, and asks for missing ones until they come", async () => {
  // Must come before the first failure, since the retry waits on a timer that the test moves
  // forward.
  vi.useFakeTimers();
  const redraw = vi.fn();
  i18n.on('languageChanged', redraw);
  try {
    const texts = {de: {test: {now: 'Gleich'}}, fr: {test: {now: 'Tout de suite'}}};
    getTranslations.mockResolvedValueOnce(texts);
    await loadTranslation('de');
    // The table can be read but the operator's texts cannot. Adding the table alone would turn
    // "Gleich" back into "Jetzt", so the bundle in place is left as it is.
    getTranslations.mockRejectedValueOnce(new TypeError('lost'));
    await loadTranslation('de', {force: true});
    expect(text('de')).toBe('Gleich');

    // One failure, then success. French has no bundle yet, so its own table shows meanwhile, and
    // no redraw is announced on a first try.
    getTranslations.mockRejectedValueOnce(new TypeError('lost')).mockResolvedValue(texts);
    await loadTranslation('fr');
    expect([text('fr'), redraw.mock.calls.length]).toEqual(['Maintenant', 0]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([text('fr'), redraw.mock.calls.length]).toEqual(['Tout de suite', 1]);
    // A complete load ends the series of retries, so no timer may be left.
    expect(vi.getTimerCount()).toBe(0);
  } finally {
    i18n.off('languageChanged', redraw);
    vi.useRealTimers();
  }
});

it('lets a second request wait for the texts', async () => {
  const arrival = createVoidPromise();
  read.de.mockReturnValue(arrival.promise.then(() => tables.de));
  // Not awaited, so the second request arrives while the table is still on its way. It gets the
  // promise of the first load; one that resolved at once would find no text.
  void loadTranslation('de');
  const second = loadTranslation('de').then(() => text('de'));
  arrival.resolve();
  expect(await second).toBe('Jetzt');
});

it('adds nothing for a language that a later request has overtaken', async () => {
  const arrival = createVoidPromise();
  read.de.mockReturnValue(arrival.promise.then(() => tables.de));
  const overtaken = loadTranslation('de');
  await loadTranslation('fr');
  // The German table arrives when French is already the latest load, so it is dropped before
  // anything is added.
  arrival.resolve();
  await overtaken;
  expect([text('de'), text('fr')]).toEqual([undefined, 'Maintenant']);
});
