import {getEmojiFlag} from '@/components/kit/tiles/info/getEmojiFlag';

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'.split('');

/** Of a country that is given by its two letters, or by its name in that language or in English. */
export function findCountryCode(text: string, language: string): string | undefined {
  if (getEmojiFlag(text)) return text.toUpperCase();
  // The two letters that the British themselves use.
  if (/^uk$/i.test(text)) return 'GB';
  // Some hosts do not know the names.
  if (!text || typeof Intl.DisplayNames !== 'function') return undefined;
  const {compare} = new Intl.Collator(language, {sensitivity: 'base', ignorePunctuation: true});
  const names = [language, 'en'].map(each => new Intl.DisplayNames(each, {type: 'region'}));
  return letters
    .flatMap(first => letters.map(second => first + second))
    .find(code => getEmojiFlag(code) && names.some(each => compare(each.of(code) ?? '', text) === 0));
}
