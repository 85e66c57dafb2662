import {createInstance, type TOptions} from 'i18next';
import {initReactI18next} from 'react-i18next';
import {brandedLocales} from '@/packages/brand/current/texts';
import english from './en.json';
import {
  capitalizePostProcessor,
  hasInterpolationLangTag,
  replaceInterpolationTags,
  toLowerCasePostProcessor,
  toUpperCasePostProcessor,
} from './postProcessors';

export enum Namespaces {
  /** The language's own table with the operator's texts laid over it. */
  Translation = 'translation',
  /** The brand's texts: searched first, in the current language and in English. */
  Branded = 'branded',
}

/** Always resident: it answers what the current language lacks. */
export const fallbackLanguage = 'en';

export const fallbackLanguageResource = {
  [fallbackLanguage]: {
    [Namespaces.Translation]: english,
    [Namespaces.Branded]: brandedLocales[fallbackLanguage] ?? {},
  },
};

const caseProcessors = [toUpperCasePostProcessor, toLowerCasePostProcessor, capitalizePostProcessor];
const changesCase = (postProcessor: unknown) => caseProcessors.some(({name}) => name === postProcessor);

/** Screens look texts up through `useTranslation` of react-i18next, everything else here. */
export const i18n = createInstance();

for (const processor of caseProcessors) i18n.use(processor);

void i18n.use(initReactI18next).init({
  // The engine replaces the bundles of this record.
  resources: {[fallbackLanguage]: {...fallbackLanguageResource[fallbackLanguage]}},
  lng: fallbackLanguage,
  fallbackLng: fallbackLanguage,
  load: 'currentOnly',
  initAsync: false,
  ns: [Namespaces.Branded, Namespaces.Translation],
  defaultNS: Namespaces.Branded,
  fallbackNS: Namespaces.Translation,
  keySeparator: '.',
  // Some texts are looked up by themselves and hold a colon.
  nsSeparator: false,
  interpolation: {escapeValue: false},
  missingInterpolationHandler: (_text, [placeholder]: [string], {postProcess}) =>
    changesCase(postProcess) && hasInterpolationLangTag(placeholder)
      ? replaceInterpolationTags(placeholder)
      : '',
  // A group is no text.
  returnedObjectHandler: (key, _group, {defaultValue}: {defaultValue?: string}) => defaultValue ?? key,
  react: {useSuspense: false},
});

const {exists} = i18n;
Object.assign(i18n, {
  exists: (key: string, options?: TOptions) => exists(key, {...options, returnObjects: false}),
});
