import type {TFunction} from 'i18next';
import {useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {i18n, lazyTranslationLoaders, Namespaces} from '@/i18n';
import {isAvailableLanguage} from '@/i18n/tables';
import type {EASInfo} from '@/mw/eas/EASAlert';

/** Apart from the application's own table, of which only one language is kept at a time. */
const alertNamespace = 'alert';

const isResident = (language: string) => i18n.hasResourceBundle(language, Namespaces.Translation);

async function load(language: string): Promise<void> {
  if (isResident(language) || !isAvailableLanguage(language)) return;
  try {
    const {eas, common} = await lazyTranslationLoaders[language]();
    i18n.addResourceBundle(language, alertNamespace, {eas, common});
  } catch (error) {
    Log.error('EASAlertModal', `Failed to load the texts of "${language}"`, error);
  }
}

const translatorsOf = (infos: readonly EASInfo[]): TFunction[] =>
  infos.map(({uiLanguage}) => i18n.getFixedT(uiLanguage, isResident(uiLanguage) ? null : alertNamespace));

/** One translation function for each page. An alert does not wait for them: until a table is there it reads in English. */
export const useAlertTranslations = (infos: readonly EASInfo[]): TFunction[] => {
  const [translators, setTranslators] = useState(() => translatorsOf(infos));
  useEffect(() => {
    void Promise.all(infos.map(({uiLanguage}) => load(uiLanguage))).then(() =>
      setTranslators(translatorsOf(infos)),
    );
  }, [infos]);
  return translators;
};
