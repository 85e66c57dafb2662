/*
 * Finds the dictionary key for a language code: 'OFF' gives 'settings.noSubtitles'.
 */
import {getLanguageCode, keyWords} from './languages';

export const getLanguageDictionaryKey = (code: string): string => {
  const word = keyWords.get(code.toLowerCase());
  return word ? `settings.${word}` : `languages.${getLanguageCode(code)}`;
};
