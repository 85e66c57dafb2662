import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {toEditResult, unexpectedError, type EditResult} from '@/components/settings/EditResult';
import {useNavigation, useRouteParams, useSafeAwait, useSynchronizedState} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {Avatar} from '@/mw/customer/Avatar';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {useSettingsRouteProps} from '../navigation';
import {WizardNamePage} from './name/WizardNamePage';
import {profileNotFound, validateProfileName} from './profileValidation';
import {handleProfileEditSubmitResponse, SettingsProfileEdit} from './SettingsProfileEdit';
import {useProfileSettings} from './useProfileSettings';

async function saveName(profile: Profile | undefined, name: string, pin: string): Promise<EditResult> {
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
  const {shown, store} = useProfileSettings();
  const params = useRouteParams<{pin: string}>();
  const pin = useSettingsRouteProps().pin ?? params.pin ?? '';
  // Also for the deletion, which must stay when its profile has gone.
  const [opened] = useState(() => mw.customer.currentProfile);
  const {name: heldName = ''} = shown;
  /** Not stored yet. */
  const [{state: typed, getStateSync: getTyped}, setTyped] = useSynchronizedState<string | undefined>(
    undefined,
  );
  const [isTyping, setTyping] = useState(false);
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const save = async (): Promise<EditResult> => {
    const text = getTyped();
    // Else he would undo what another device has just changed.
    if (text === undefined) return {ok: true};
    const name = text.trim();
    let result: EditResult = {ok: true};
    await store({name}, async profile => (result = await saveName(profile, name, pin)));
    if (result.ok && getTyped() === text) setTyped(undefined);
    return result;
  };
  const submitText = async () =>
    handleProfileEditSubmitResponse(await safeAwait(save()), navigation, showError);
  const changeAvatar = (avatar: Avatar) =>
    void store({avatar}, profile => profile?.setAvatar(avatar)).catch(() => showError(unexpectedError()));

  return (
    <SettingsProfileEdit
      testID="screen_settings_profile_name"
      title={t('settings.profileName')}
      onSubmit={save}
      buttonsVisible={isTyping}
    >
      <WizardNamePage
        embedded
        showTitle={false}
        name={typed ?? heldName}
        onNameChanged={text => setTyped(text === heldName ? undefined : text)}
        avatar={shown.avatar ?? undefined}
        onAvatarChanged={changeAvatar}
        onSubmitEditting={() => void submitText()}
        onInputFocusChange={setTyping}
        deleteProfileVisible={isBigScreen && opened?.isMain === false}
        pin={pin}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsProfileEdit>
  );
}

export default SettingsNameScreen;
