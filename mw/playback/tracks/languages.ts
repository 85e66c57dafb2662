/*
 * Brings language codes into one short form, so that different spellings compare as equal and
 * share a dictionary key: 'FRA', 'fr-FR' and 'fr' all become 'fr'.
 */
import {Log} from '@/foundation/core/log';
import {iso639} from './iso639';

const TAG = 'LanguageUtils';

export enum NormalizedLanguageCode {
  Auto = 'auto',
  Und = 'und',
  Empty = '',
  Off = 'off',
  Teletext = 'teletext',
}

export const keyWords = new Map<string, string>([
  [NormalizedLanguageCode.Auto, 'originalLanguage'],
  [NormalizedLanguageCode.Und, 'originalLanguage'],
  [NormalizedLanguageCode.Empty, 'originalLanguage'],
  [NormalizedLanguageCode.Off, 'noSubtitles'],
  [NormalizedLanguageCode.Teletext, 'teletext'],
]);

/** The two-letter code, else the code in lower case. */
export const getLanguageCode = (code: string): string => {
  const lowerCase = code.toLowerCase();
  let language = lowerCase;
  // The lengths of a code with a region: 'eng-US' is cut to 'eng', which the table then turns into
  // 'en'.
  if (code.length === 5 || code.length === 6) {
    language = /(\w{2,3})-\w{2}/.exec(lowerCase)?.[1] ?? lowerCase;
  }
  if (language.length !== 3) return language;
  const short = iso639.get(language);
  if (!short) Log.error(TAG, `Failed to convert language code ${code} to ISO 639-1 format`);
  // An unknown code keeps its region: 'xyz-US' gives 'xyz-us'.
  return short ?? lowerCase;
};

export const areLanguagesEqual = (a: string, b: string): boolean =>
  a === b || getLanguageCode(a) === getLanguageCode(b);

export const getLanguageTestID = (code: string): string =>
  (keyWords.get(code.toLowerCase()) ?? getLanguageCode(code)).replace(/\s+/g, '_').toLowerCase();
