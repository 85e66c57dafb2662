import type {TranslationTable} from '@/i18n/TranslationTable';

/**
 * What this brand words in its own way, per language, in the shape of a translation table. An English text
 * given here is shown in every language that has none here, even where the language's table has one.
 */
export const brandedLocales: Partial<Record<string, TranslationTable>> = {};
