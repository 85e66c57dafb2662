import {useTranslation} from 'react-i18next';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useNativeActionHandler} from '@/foundation/hooks';
import {KeyState, NativeActionEvent} from '@/foundation/nativeActions';
import {isBigScreen} from '@/foundation/platform';
import {navigationRouteMap} from '@/foundation/ui/routes';
import {TestIDContext} from '@/foundation/ui/testID';
import {mw} from '@/mw/mw';
import {ProfileSelectGrosso} from './ProfileSelectGrosso';
import {ProfileSelectPiccolo} from './ProfileSelectPiccolo';
import type {ProfileSelectProps} from './ProfileSelectProps';
import {useProfileSwitch} from './useProfileSwitch';
import {useShownProfiles} from './useShownProfiles';

const ProfileChoice = isBigScreen ? ProfileSelectGrosso : ProfileSelectPiccolo;
const testIDs = {Modal: 'modal_profile_select'};

export default function ProfileSelectView(props: Omit<ProfileSelectProps, 'visible'>) {
  const {disabled = false, profilesType, refreshProfilesOnAppear = true, refreshProfilesParams} = props;
  const {t} = useTranslation();
  const shown = useShownProfiles(profilesType);
  const {switchProfile, close, renderModal} = useProfileSwitch(props);
  const {title = t('common.switchProfile'), onSelect = switchProfile} = props;

  useEffectOnce(() => {
    if (refreshProfilesOnAppear) void mw.customer.refreshProfiles(refreshProfilesParams);
  });
  useNativeActionHandler({
    actionType: NativeActionEvent,
    requestedKeyState: KeyState.KeyUp,
    handler: ({action}) => {
      // No word of other keys: a PIN may be among them.
      if (!navigationRouteMap.has(action)) return;
      Log.debug('ProfileSelect', 'handleRCUNavigationAction:', action);
      close();
    },
  });

  if (disabled) return null;
  return (
    <TestIDContext value={testIDs}>
      <ProfileChoice {...props} {...shown} title={title} onSelect={onSelect} onClose={close} />
      {renderModal()}
    </TestIDContext>
  );
}
