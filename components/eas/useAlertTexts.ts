import type {TFunction} from 'i18next';
import {useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {fallbackLanguage, i18n, lazyTranslationLoaders, Namespaces, type TranslationTable} from '@/i18n';
import {isAvailableLanguage} from '@/i18n/tables';
import type {EASInfo} from '@/mw/eas/EASAlert';
import {mw} from '@/mw/mw';

/** Apart from the application's own table, of which only one language is kept at a time. */
const alertNamespace = 'alert';

const isResident = (language: string) => i18n.hasResourceBundle(language, Namespaces.Translation);

const addTexts = (language: string, {eas = {}, common = {}}: TranslationTable, isOperators: boolean) =>
  i18n.addResourceBundle(language, alertNamespace, {eas, common}, true, isOperators);

async function loadBuiltIn(language: string): Promise<void> {
  if (isResident(language) || !isAvailableLanguage(language)) return;
  try {
    addTexts(language, await lazyTranslationLoaders[language](), false);
  } catch (error) {
    Log.error('EASAlertModal', `Failed to load the texts of "${language}"`, error);
  }
}

async function loadOperators(languages: readonly string[]): Promise<void> {
  if (languages.every(isResident)) return;
  const texts = await mw.cms.getTranslations().catch(() => undefined);
  for (const language of languages) if (texts?.[language]) addTexts(language, texts[language], true);
}

interface AlertTexts {
  t: TFunction;
  /** Announces a page in this language; empty where the language has no text for it. */
  announcement: string;
  getMessage: (info: EASInfo) => string;
}

function getTexts(language: string): AlertTexts {
  const t = i18n.getFixedT(language, isResident(language) ? null : alertNamespace);
  return {
    t,
    announcement: t('eas.delimiter', {fallbackLng: false, defaultValue: ''}),
    getMessage({message, senderName, event, areasDescriptions, instruction}) {
      if (message) return message;
      const facts = {senderName, event, areasDescriptions: areasDescriptions.join(', '), instruction};
      const composed = t('eas.message', {replace: facts});
      return Object.values(facts).every(fact => composed.includes(fact))
        ? composed
        : i18n.getFixedT(fallbackLanguage)('eas.message', {replace: facts});
    },
  };
}

/** The texts of each page. An alert does not wait for them: until a table is there it reads in English. */
export const useAlertTexts = (infos: readonly EASInfo[]): AlertTexts[] => {
  const read = () => infos.map(({uiLanguage}) => getTexts(uiLanguage));
  const [texts, setTexts] = useState(read);
  useEffect(() => {
    const languages = infos.map(({uiLanguage}) => uiLanguage);
    for (const load of [...languages.map(loadBuiltIn), loadOperators(languages)])
      void load.then(() => setTexts(read()));
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- `read` is of the same alert
  }, [infos]);
  return texts;
};
