import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {useCurrentProfile} from '@/components/kit/mwHooks';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {Spinner} from '@/components/login/Spinner';
import {withMessage} from '@/components/settings/EditResult';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {useEventListener} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {SettingsChangeLanguage} from './choices/SettingsChangeLanguage';
import {SettingsRows} from './SettingsRows';
import {useProfileSettings} from './useProfileSettings';

const styles = createStyles({spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'}});

/** The languages of the interface, the sound and the subtitles. */
export function SettingsLanguageScreen() {
  const {t} = useTranslation();
  const {configuration, customer} = mw;
  const profile = useCurrentProfile();
  const {shown, store} = useProfileSettings();
  const [isChanging, setChanging] = useState(false);
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  // The application is then built anew, without this screen, but for a language that it already has.
  useEventListener(CustomerEvent.UILanguageChanged, () => setChanging(false), customer);

  const follow = (storing: Promise<void>) =>
    void storing.catch((failure: unknown) =>
      showError(withMessage(failure, t('settings.errors.languageChangeError'))),
    );
  const storeInterface = async (code: string, viewer: Profile | undefined): Promise<void> => {
    if (!viewer) return customer.handleUILanguageChange(configuration.uiLanguage, code, false);
    setChanging(code !== viewer.uiLanguage);
    return viewer.setUILanguage(code).catch((failure: unknown) => {
      setChanging(false);
      throw failure;
    });
  };

  return (
    <SettingsDetails
      testID="screen_settings_language"
      title={t('settings.language')}
      barText={t('settings.setDefaultLanguage')}
      header={<SettingsDetailsHeader icon={IconType.LanguageBig} />}
    >
      <SettingsRows>
        {configuration.uiLanguages.length > 1 && (
          <SettingsChangeLanguage
            type="uiLanguages"
            value={shown.uiLanguage || configuration.uiLanguage || configuration.defaultUILanguage}
            onChange={code => follow(store({uiLanguage: code}, viewer => storeInterface(code, viewer)))}
          />
        )}
        {profile && configuration.audioLanguages.length > 1 && (
          <SettingsChangeLanguage
            type="audioLanguages"
            value={shown.audioLanguage || configuration.defaultAudioLanguage}
            onChange={code => follow(store({audioLanguage: code}, viewer => viewer?.setAudioLanguage(code)))}
          />
        )}
        {profile && configuration.subtitlesLanguages.length > 1 && (
          <SettingsChangeLanguage
            type="subtitlesLanguages"
            value={shown.subtitleLanguage || configuration.defaultSubtitlesLanguage}
            onChange={code =>
              follow(store({subtitleLanguage: code}, viewer => viewer?.setSubtitleLanguage(code)))
            }
          />
        )}
      </SettingsRows>
      {isChanging && <Spinner style={styles.spinner} />}
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsDetails>
  );
}
SettingsLanguageScreen.displayName = 'SettingsLanguageScreen';

export default SettingsLanguageScreen;
