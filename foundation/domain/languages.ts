const getBaseLanguage = (language: string) => language.split(/[-_]/)[0];

/** The same language, else the first variant of it ("fr" for "fr-CA"). */
export const findClosestLanguage = (languages: readonly string[], wanted: string): string | undefined =>
  languages.find(language => language === wanted) ??
  languages.find(language => getBaseLanguage(language) === getBaseLanguage(wanted));
