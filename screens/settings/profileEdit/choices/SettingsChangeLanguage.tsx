import type {ComponentProps} from 'react';
import {useTranslation} from 'react-i18next';
import {availableLanguages} from '@/i18n';
import {mw} from '@/mw/mw';
import {getLanguageDictionaryKey} from '@/mw/playback/tracks/getLanguageDictionaryKey';
import {ChoiceRow} from './ChoiceRow';

const hasTable = (code: string) => availableLanguages.some(language => language === code);

const rows = {
  uiLanguages: {
    title: 'settings.interface',
    question: 'settings.chooseUILanguage',
    getCodes: () => mw.configuration.uiLanguages.filter(hasTable),
  },
  audioLanguages: {
    title: 'settings.audio',
    question: 'settings.chooseAudioLanguage',
    getCodes: () => ['auto', ...mw.configuration.audioLanguages],
  },
  subtitlesLanguages: {
    title: 'settings.subtitles',
    question: 'settings.chooseSubtitlesLanguage',
    getCodes: () => ['off', ...mw.configuration.subtitlesLanguages],
  },
};

interface Props extends Pick<ComponentProps<typeof ChoiceRow>, 'value' | 'onChange'> {
  type: keyof typeof rows;
}

export function SettingsChangeLanguage({type, ...row}: Props) {
  const {t} = useTranslation();
  const {title, question, getCodes} = rows[type];
  return (
    <ChoiceRow
      {...row}
      type={type}
      title={t(title)}
      description={t(question)}
      values={[...new Set(getCodes())]}
      getLabel={code => t(getLanguageDictionaryKey(code))}
      upperCaseOptions
    />
  );
}
SettingsChangeLanguage.displayName = 'SettingsChangeLanguage';
