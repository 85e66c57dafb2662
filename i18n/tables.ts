import type {TranslationTable} from './TranslationTable';
import english from './en.json';

/** One table per built-in language, read when first needed. */
export const lazyTranslationLoaders = {
  de: () => import('./de.json').then(table),
  el: () => import('./el.json').then(table),
  en: async (): Promise<TranslationTable> => english,
  es: () => import('./es.json').then(table),
  fr: () => import('./fr.json').then(table),
  he: () => import('./he.json').then(table),
  it: () => import('./it.json').then(table),
  nl: () => import('./nl.json').then(table),
  pt: () => import('./pt.json').then(table),
  ru: () => import('./ru.json').then(table),
};

function table({default: texts}: {default: TranslationTable}) {
  return texts;
}

export type AvailableLanguage = keyof typeof lazyTranslationLoaders;

export const availableLanguages = Object.keys(lazyTranslationLoaders) as AvailableLanguage[];

export const isAvailableLanguage = (code: string): code is AvailableLanguage =>
  Object.hasOwn(lazyTranslationLoaders, code);
