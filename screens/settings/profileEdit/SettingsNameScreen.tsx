import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {toEditResult, unexpectedError, type EditResult} from '@/components/settings/EditResult';
import {useNavigation, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {Avatar} from '@/mw/customer/Avatar';
import {mw} from '@/mw/mw';
import {useSettingsRouteProps} from '../navigation';
import {WizardNamePage} from './name/WizardNamePage';
import {profileNotFound, validateProfileName} from './profileValidation';
import {handleProfileEditSubmitResponse, SettingsProfileEdit} from './SettingsProfileEdit';
import {useWriteQueue} from './useWriteQueue';

async function saveName(text: string, pin: string): Promise<EditResult> {
  const name = text.trim();
  const profile = mw.customer.currentProfile;
  if (!profile) return {ok: false, error: profileNotFound()};
  if (name === profile.name) return {ok: true};
  try {
    const refusal = validateProfileName(name);
    if (!refusal) await profile.setName(name, pin);
    return toEditResult(refusal);
  } catch (error) {
    return {ok: false, error};
  }
}

/** The name and the avatar of the current profile. */
export function SettingsNameScreen() {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const enqueue = useWriteQueue();
  const params = useRouteParams<{pin: string}>();
  const pin = useSettingsRouteProps().pin ?? params.pin ?? '';
  // Also for the deletion, which must stay when its profile has gone.
  const [opened] = useState(() => mw.customer.currentProfile);
  const [name, setName] = useState(opened?.name ?? '');
  const [avatar, setAvatar] = useState(opened?.avatar);
  const [isTyping, setTyping] = useState(false);
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const save = (text: string) => enqueue(() => saveName(text, pin));
  const submitText = async (text: string) =>
    handleProfileEditSubmitResponse(await safeAwait(save(text)), navigation, showError);
  const changeAvatar = (chosen: Avatar) => {
    setAvatar(chosen);
    enqueue(async () => mw.customer.currentProfile?.setAvatar(chosen)).catch(() => {
      setAvatar(shown => (shown === chosen ? mw.customer.currentProfile?.avatar : shown));
      showError(unexpectedError());
    });
  };

  return (
    <SettingsProfileEdit
      testID="screen_settings_profile_name"
      title={t('settings.profileName')}
      onSubmit={() => save(name)}
      buttonsVisible={isTyping}
    >
      <WizardNamePage
        embedded
        showTitle={false}
        name={name}
        onNameChanged={setName}
        avatar={avatar}
        onAvatarChanged={changeAvatar}
        onSubmitEditting={text => void submitText(text)}
        onInputFocusChange={setTyping}
        deleteProfileVisible={isBigScreen && opened?.isMain === false}
        pin={pin}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsProfileEdit>
  );
}

export default SettingsNameScreen;
