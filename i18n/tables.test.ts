/*
 * Holds every built-in table against the English one, and some of them together with the
 * operator's texts, to find keys, placeholders or plural forms that do not fit. Tables are first
 * flattened into dotted keys, and the checks then collect the offending keys, so a failure names
 * them. Known deviations stand in lists above the tests. The totals and the placeholder lists are
 * compared exactly, so a change to a table can call for a change here.
 */
import {describe, expect, it} from 'vitest';
import {translations} from '@/operator/cms/translations';
import english from './en.json';
import {availableLanguages, lazyTranslationLoaders, type AvailableLanguage} from './tables';
import type {TranslationTable} from './TranslationTable';

/**
 * Walks down the groups and carries the path along: {common: {now: 'Now'}} becomes the pair
 * "common.now" and "Now".
 */
const flatten = (table: TranslationTable, path = ''): [key: string, text: string][] =>
  Object.entries(table).flatMap(([name, value]) =>
    typeof value === 'string' ? [[path + name, value]] : flatten(value, `${path}${name}.`),
  );

const englishTexts = new Map(flatten(english));

/**
 * Exact numbers of texts, counted after flattening; a key added to or removed from a table has to
 * be reflected here.
 */
const totals: Record<AvailableLanguage, number> = {
  de: 352,
  el: 803,
  en: 1702,
  es: 1383,
  fr: 1377,
  he: 1287,
  it: 1371,
  nl: 1371,
  pt: 1388,
  ru: 1371,
};

/**
 * Takes the key up to the first comma or closing bracket, so "$t(common.now, {...})" yields
 * "common.now".
 */
const references = (text: string) => [...text.matchAll(/\$t\(([^,)]+)/g)].map(([, key = '']) => key);

/** The placeholders of a text and of the texts that it refers to. */
const placeholders = (text: string, texts: Map<string, string>): string[] =>
  [
    ...[...text.matchAll(/\{\{(\w+)\}\}/g)].map(([, name = '']) => name),
    ...references(text).flatMap(key => placeholders(texts.get(key) ?? englishTexts.get(key) ?? '', texts)),
  ].sort();

const unitWords = ['time.minute_one', 'time.minute_other', 'time.second_one', 'time.second_other'];
const planNotChanged = 'subscription.changePlan.immediateUpgradeNotPossible';

/** Texts that name other values than the English ones, or none. */
const otherPlaceholders: Partial<Record<AvailableLanguage, string[]>> = {
  el: ['payments.dialog.purchased', 'payments.dialog.rented', 'unlock.pinResetConfirmationPopup.message'],
  es: ['mediaDetails.recordingLimitations.channel', planNotChanged, ...unitWords],
  fr: [
    planNotChanged,
    'subscription.changePlan.immediateUpgradePriceDecreased',
    'subscription.changePlan.upgradeFromNextPeriod',
    ...unitWords,
  ],
  he: [
    'common.dateFormats.default',
    'common.episodesAmount_one',
    'common.episodesAmount_other',
    'mediaDetails.recordingLimitations.channel',
    'mediaDetails.recordingLimitations.startingSeason',
    'payments.dialog.accessAcquired',
    'payments.dialog.day_one',
    'payments.dialog.purchased',
    'payments.dialog.rented',
    'recordings.fromChannel',
    'recordings.hourString',
    'recordings.recordingConfigPopup.boundToChannel',
    'search.resultsFor',
    'settings.confirmDeleteProfile',
    'settings.currentPIN',
    'settings.parentalControl.authorityDescription.overlay',
    'settings.parentalControl.authorityDescription.settings',
    planNotChanged,
    ...unitWords,
    'unlock.enterProfilePin',
    'unlock.pinChangeFailurePopup.message',
    'unlock.pinChangeSuccessPopup.message',
    'unlock.pinResetConfirmationPopup.message',
    'unlock.pinResetFailurePopup.message',
  ],
  it: [planNotChanged, ...unitWords],
  nl: [planNotChanged, ...unitWords],
  pt: ['mediaDetails.recordingLimitations.channel', planNotChanged, ...unitWords],
  ru: [planNotChanged, ...unitWords],
};

/**
 * Keys that a table may hold although English has none of that name.
 */
const ownKeys = ['registration.errors.email.email'];
/**
 * Entries are a code and a key; for them the other plural form may be absent.
 */
const withoutPartner = ['he mediaDetails.rental.day_other'];
/**
 * No-break and zero-width spaces and direction marks, which cannot be seen when a table is edited,
 * and also the opening of a language tag.
 */
const invisible = /[\u00a0\u200b-\u200f\u202a-\u202e\u2066-\u2069]|\{\{lang/;

/**
 * Turns "day_one" into "day_other" and back. A key without such an ending is returned unchanged
 * and so counts as its own partner.
 */
const partner = (key: string) =>
  key.replace(/_(one|other)$/, (_, form) => (form === 'one' ? '_other' : '_one'));

// The callback is async: the table is read while the tests are being collected, so the checks
// inside can use it directly.
describe.each(availableLanguages)('the table %s', async code => {
  const texts = new Map(flatten(await lazyTranslationLoaders[code]()));
  const keys = [...texts.keys()];
  const keysWhere = (isWrong: (key: string, text: string, english: string) => boolean) =>
    keys.filter(key => isWrong(key, texts.get(key) ?? '', englishTexts.get(key) ?? ''));

  it('holds its keys', () => {
    expect(keys.length).toBe(totals[code]);
    expect(keysWhere(key => !englishTexts.has(key) && !ownKeys.includes(key))).toEqual([]);
    // A key has two to five parts: "common.now" fits, "now" alone does not. Hyphens are allowed
    // from the second part on.
    expect(keysWhere(key => !/^\w+(\.[\w-]+){1,4}$/.test(key))).toEqual([]);
    expect(keysWhere(key => !texts.has(partner(key)) && !withoutPartner.includes(`${code} ${key}`))).toEqual(
      [],
    );
  });

  it('keeps what screens and the engine rely on', () => {
    // Names are sorted and freed of repeats, so a translation may reorder or repeat its
    // placeholders. References are followed in the language's own table first and in English where
    // it lacks the key.
    const names = (text: string) => [...new Set(placeholders(text, texts))].join();
    const englishNames = (text: string) => [...new Set(placeholders(text, englishTexts))].join();
    // Equality works both ways: a new deviation fails, and so does a listed one that has since
    // been put right.
    expect(
      keysWhere((key, text, en) => englishTexts.has(key) && names(text) !== englishNames(en)).sort(),
    ).toEqual([...(otherPlaceholders[code] ?? [])].sort());
    expect(keysWhere((_, text) => references(text).some(key => !englishTexts.has(key)))).toEqual([]);
    // Checked in one direction only: a space at either end of the English text must be kept, while
    // an additional one in the translation is not reported.
    expect(
      keysWhere(
        (_, text, en) =>
          (en.startsWith(' ') && !text.startsWith(' ')) || (en.endsWith(' ') && !text.endsWith(' ')),
      ),
    ).toEqual([]);
    expect(keysWhere((_, text) => invisible.test(text))).toEqual([]);
  });
});

/** One that only refers to others is in the language as soon as those are. */
const hasOwnWords = (text: string) => /\w/.test(text.replaceAll(/\$t\([^()]+\)/g, ''));

it.each(['de', 'he'] as const)(
  'the table %s and the texts of the operator leave nothing in English',
  async code => {
    const own = new Set(flatten(await lazyTranslationLoaders[code]()).map(([key]) => key));
    // A text counts as missing when it has words of its own and neither source has its key. One
    // that consists only of "$t(common.now)" has nothing left once the reference is cut out, and
    // is passed over.
    const missing = [...englishTexts].filter(
      ([key, text]) => hasOwnWords(text) && !own.has(key) && !(key in (translations[code] ?? {})),
    );
    expect(missing.map(([key]) => key)).toEqual([]);
  },
);

it.each(availableLanguages)(
  'the table %s and the texts of the operator count in one language',
  async code => {
    const own = new Set(flatten(await lazyTranslationLoaders[code]()).map(([key]) => key));
    // Forms may be split between the two sources, so the keys of both are put together before
    // counting.
    for (const key of Object.keys(translations[code] ?? {})) own.add(key);
    // The numbers 1, 2 and 5 bring out the forms that a language tells apart: English gives one,
    // other, other, while Russian gives one, few, many.
    const forms = [1, 2, 5].map(count => new Intl.PluralRules(code).select(count));
    // Each key ending in "_other" is expanded to those forms: for Russian, "day_other" asks for
    // "day_one", "day_few" and "day_many".
    const needed = [...own]
      .filter(key => key.endsWith('_other'))
      .flatMap(key => forms.map(form => key.replace(/other$/, form)));
    expect(needed.filter(key => !own.has(key))).toEqual([]);
  },
);
