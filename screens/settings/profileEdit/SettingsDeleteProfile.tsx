import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {useProfileProperties} from '@/components/kit/mwHooks';
import {isUnlockCancelled} from '@/components/kit/parentalControl/UnlockModalRejection';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {ErrorPopup, MessagePopup, ModalTestID, useErrorPopup} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {withMessage} from '@/components/settings/EditResult';
import {Log} from '@/foundation/core/log';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {shouldAuthorizeWithAdultProfile} from '../navigation/settingsRules';
import {useFieldWidth} from './useFieldWidth';

const TAG = 'SettingsDeleteProfile';
const {margins, icon} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    block: {alignItems: 'center', paddingVertical: margins.xxLarge},
    warning: {alignItems: 'center', gap: margins.medium, marginBottom: margins.xxLarge},
    text: {color: settingsScreen.contentText, textAlign: 'center'},
  }),
);

function useProfileDeletion(pin: string) {
  const {t} = useTranslation();
  const [stage, setStage] = useState<'idle' | 'confirming' | 'deleting'>('idle');
  const {authorizeProfile, authorizeWithAdultProfile, renderModal} = useUnlockModal();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const ask = async () => {
    const profile = mw.customer.currentProfile;
    try {
      // The limits of a child would go with its profile.
      if (profile && shouldAuthorizeWithAdultProfile()) await authorizeWithAdultProfile();
      else if (profile?.isPinRequired) await authorizeProfile(profile);
      setStage('confirming');
    } catch (failure) {
      if (isUnlockCancelled(failure)) Log.info(TAG, 'Unlocking delete profile popup was canceled');
    }
  };
  const confirm = async () => {
    const profile = mw.customer.currentProfile;
    setStage('deleting');
    try {
      if (profile) await mw.customer.deleteProfile(profile, pin);
    } catch (failure) {
      const message = `${t('settings.errors.profileDeletionFailed')} ${JSON.stringify(failure) ?? ''}`;
      showError(withMessage(failure, message.trim()));
    }
    setStage('idle');
  };
  return {stage, ask, confirm, end: () => setStage('idle'), renderModal, error, onCloseErrorPopup};
}

/** Removes the current profile. The application sees to it that another takes its place. */
export function SettingsDeleteProfile({pin = ''}: {pin?: string | undefined}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const width = useFieldWidth();
  const profileName = useProfileProperties()?.name ?? '';
  const {stage, ask, confirm, end, renderModal, error, onCloseErrorPopup} = useProfileDeletion(pin);

  return (
    <FocusParent style={styles.block}>
      <View style={[styles.warning, {maxWidth: isBigScreen ? 662 : width}]} testID="text_warning">
        <Icon type={IconType.Warning} size={icon.medium} />
        <ZelvoText textType={TextType.Callout} style={styles.text}>
          {t('settings.deleteProfileWarning')}
        </ZelvoText>
      </View>
      <ZelvoButton
        testID="button_delete_profile"
        theme={isBigScreen ? undefined : ZelvoButtonTheme.Destructive}
        text={t('settings.deleteProfileButton')}
        loading={stage === 'deleting'}
        style={{minHeight: 50, minWidth: isBigScreen ? 345 : width}}
        onPress={() => stage === 'idle' && void ask()}
      />
      <ModalTestID id="modal_delete_profile">
        <MessagePopup
          visible={stage === 'confirming'}
          title={t('settings.deleteProfile')}
          message={t('settings.confirmDeleteProfile', {profileName})}
          positiveLabel={t('settings.yes')}
          negativeLabel={t('settings.cancel')}
          onClose={end}
          onNegative={end}
          onPositive={() => void confirm()}
        />
      </ModalTestID>
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
      {renderModal()}
    </FocusParent>
  );
}
SettingsDeleteProfile.displayName = 'SettingsDeleteProfile';
