/*
 * Checks the translation engine from key to finished text: lookup with fallbacks, plural forms,
 * inserted values, nested texts and case changes. All tests share one i18n instance, so the tables
 * are loaded once beforehand and the language is set back after each test.
 */
import {afterEach, beforeAll, describe, expect, it} from 'vitest';
import {i18n, Namespaces, PostProcessors} from '@/i18n';

// Texts of its own: what the built-in tables say is theirs to change.
const texts = {
  en: {
    unit: {min: 'min'},
    test: {
      both: 'English',
      onlyEnglish: 'English only',
      branded: 'Table',
      empty: 'not empty',
      hour_one: '{{count}} hour',
      hour_other: '{{count}} hours',
      later: '{{count}} $t(unit.min) later',
      season: 'Season {{seasonNumber}}',
      seasonReference: '$t(test.season, {{seasonNumber}})',
      chain: '$t(test.seasonReference, {{seasonNumber}})!',
      lost: '$t(test.nowhere)',
      greeting: 'Hello {{name}}, {{wish}}.',
      greekInside: 'one {{lang:el}}Ήχος{{lang}} two',
      englishInside: 'one {{lang:en}}Ήχος{{lang}} two',
      broken: 'one {{lang:el}}Ήχος\nΉχος{{lang}} two',
      unclosed: 'one {{lang:el}}Ήχος',
    },
  },
  de: {
    test: {
      both: 'Deutsch',
      branded: 'Tabelle',
      empty: '',
      hour_one: '{{count}} Stunde',
      hour_other: '{{count}} Stunden',
    },
  },
  ru: {test: {hour_one: '{{count}} час', hour_other: '{{count}} часа'}},
  el: {unit: {min: 'λεπ.'}, test: {both: 'Ήχος'}},
};

// Arabic gets no table here, which lets a case below show the fallback to English.
beforeAll(() => {
  for (const [language, table] of Object.entries(texts)) {
    i18n.addResourceBundle(language, Namespaces.Translation, table);
    i18n.addResourceBundle(language, Namespaces.Branded, {});
  }
  // This comes after the loop, which first gives English an empty branded table like the others.
  i18n.addResourceBundle('en', Namespaces.Branded, {test: {branded: 'Brand'}});
});

// Returning the promise makes the runner wait, so the next test cannot start before English is
// current again.
afterEach(() => i18n.changeLanguage('en'));

type Values = Record<string, string | number>;

describe('finds a text', () => {
  // A branded English text wins over a German one from the plain table, and an empty text counts
  // as found. A group such as "test" is no text, so the key comes back. Russian puts 21 in the
  // "one" form, but 2 and 5 need forms its table lacks, so the English text is used rather than
  // the Russian "other". A nested reference starts again from the current language: the English
  // "later" gets the Greek unit. Inserted values are final: "{{wish}}" inside a name stays as it
  // is.
  it.each<[string, string, Values, string]>([
    ['de', 'test.both', {}, 'Deutsch'],
    ['de', 'test.onlyEnglish', {}, 'English only'],
    ['de', 'test.branded', {}, 'Brand'],
    ['de', 'test.empty', {}, ''],
    ['ar', 'test.both', {}, 'English'],
    ['en', 'test.nowhere', {}, 'test.nowhere'],
    ['en', 'test.nowhere', {defaultValue: 'DE'}, 'DE'],
    ['en', 'test', {}, 'test'],
    ['en', '12:30', {}, '12:30'],
    ['en', 'test.hour', {count: 0}, '0 hours'],
    ['en', 'test.hour', {count: 1}, '1 hour'],
    ['ru', 'test.hour', {count: 21}, '21 час'],
    ['ru', 'test.hour', {count: 2}, '2 hours'],
    ['ru', 'test.hour', {count: 5}, '5 hours'],
    ['en', 'test.later', {count: 5}, '5 min later'],
    ['el', 'test.later', {count: 5}, '5 λεπ. later'],
    ['en', 'test.seasonReference', {seasonNumber: 3}, 'Season 3'],
    ['en', 'test.chain', {seasonNumber: 3}, 'Season 3!'],
    ['en', 'test.lost', {}, 'test.nowhere'],
    ['en', 'test.greeting', {name: 'Ann'}, 'Hello Ann, .'],
    [
      'en',
      'test.greeting',
      {name: '{{wish}}', wish: '$t(test.both) <b> $&'},
      'Hello {{wish}}, $t(test.both) <b> $&.',
    ],
    ['en', 'test.greekInside', {}, 'one Ήχος two'],
    ['en', 'test.greekInside', {postProcess: 'shout'}, 'one Ήχος two'],
  ])('in %s for %s with %o', async (language, key, values, text) => {
    // The lookup must wait for the switch, since t reads the language that is current when it is
    // called.
    await i18n.changeLanguage(language);
    expect(i18n.t(key, values)).toBe(text);
  });

  // Greek is current while the lookups are fixed to German and English. Without the branded
  // namespace, German finds its own "Tabelle", where the full lookup above gives "Brand". An
  // unknown namespace still leads to the text.
  it('in the language and namespaces of a fixed lookup', async () => {
    await i18n.changeLanguage('el');
    const inGerman = i18n.getFixedT('de', [Namespaces.Translation]);
    expect(inGerman('test.branded')).toBe('Tabelle');
    // Case rules stay those of the current language.
    expect(
      i18n.getFixedT('en', ['unknown'])('test.greekInside', {postProcess: PostProcessors.ToUpperCase}),
    ).toBe('ONE ΗΧΟΣ TWO');
  });

  it('tells whether there is one', () => {
    // A group does not count as a text here either, so "test" gives false.
    expect(['test.both', 'test.nowhere', 'test'].map(key => i18n.exists(key))).toEqual([true, false, false]);
  });
});

describe('changes the case', () => {
  // In English, only the stretch marked as Greek loses its accent. Under Greek, the accent goes
  // even inside a stretch marked as English. A line break within the stretch, or a missing end
  // mark, keeps the Greek rule from applying, yet the marks still vanish from the result.
  it.each<[string, string, PostProcessors, string]>([
    ['en', 'test.both', PostProcessors.ToUpperCase, 'ENGLISH'],
    ['en', 'test.both', PostProcessors.ToLowerCase, 'english'],
    ['en', 'unit.min', PostProcessors.Capitalize, 'Min'],
    ['de', 'test.empty', PostProcessors.Capitalize, ''],
    ['el', 'test.both', PostProcessors.ToUpperCase, 'ΗΧΟΣ'],
    ['el', 'test.both', PostProcessors.ToLowerCase, 'ήχος'],
    ['en', 'test.greekInside', PostProcessors.ToUpperCase, 'ONE ΗΧΟΣ TWO'],
    ['en', 'test.englishInside', PostProcessors.ToUpperCase, 'ONE ΉΧΟΣ TWO'],
    ['el', 'test.englishInside', PostProcessors.ToUpperCase, 'ONE ΗΧΟΣ TWO'],
    ['en', 'test.broken', PostProcessors.ToUpperCase, 'ONE ΉΧΟΣ\nΉΧΟΣ TWO'],
    ['en', 'test.unclosed', PostProcessors.ToUpperCase, 'ONE ΉΧΟΣ'],
  ])('in %s of %s with %s', async (language, key, postProcess, text) => {
    await i18n.changeLanguage(language);
    expect(i18n.t(key, {postProcess})).toBe(text);
  });
});
