/*
 * Ties each language code to a function that reads its table, and derives the type, the list and
 * the check of codes from that one record. English comes with the module itself; the others are
 * imported on demand, and a failed import is handed to `importAgain`.
 */
import {importAgain} from './importAgain';
import type {TranslationTable} from './TranslationTable';
import english from './en.json';

/**
 * Keeps nothing itself: each call starts the import anew, so a later call can succeed after a
 * failure.
 */
const lazy = (read: () => Promise<{default: TranslationTable}>) => async () =>
  (await read().catch(importAgain)).default;

/** One table per built-in language, read when first needed. */
export const lazyTranslationLoaders = {
  de: lazy(() => import('./de.json')),
  el: lazy(() => import('./el.json')),
  // Async only to match the other loaders; there is no import left that could fail.
  en: async (): Promise<TranslationTable> => english,
  es: lazy(() => import('./es.json')),
  fr: lazy(() => import('./fr.json')),
  he: lazy(() => import('./he.json')),
  it: lazy(() => import('./it.json')),
  nl: lazy(() => import('./nl.json')),
  pt: lazy(() => import('./pt.json')),
  ru: lazy(() => import('./ru.json')),
};

export type AvailableLanguage = keyof typeof lazyTranslationLoaders;

export const availableLanguages = Object.keys(lazyTranslationLoaders) as AvailableLanguage[];

/**
 * Looks at own keys only, so inherited names such as "toString" are not taken for languages.
 */
export const isAvailableLanguage = (code: string): code is AvailableLanguage =>
  Object.hasOwn(lazyTranslationLoaders, code);
