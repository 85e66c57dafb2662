export {i18nUtils} from './caseRules';
export {fallbackLanguage, fallbackLanguageResource, i18n, Namespaces} from './engine';
export {
  capitalizePostProcessor,
  hasInterpolationLangTag,
  PostProcessors,
  replaceInterpolationTags,
  toLowerCasePostProcessor,
  toUpperCasePostProcessor,
} from './postProcessors';
export {availableLanguages, lazyTranslationLoaders, type AvailableLanguage} from './tables';
export type {TranslationTable} from './TranslationTable';
export {useLocalized, withLocalized, type Localized} from './useLocalized';
