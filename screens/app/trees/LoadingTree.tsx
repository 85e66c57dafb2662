import {useTranslation} from 'react-i18next';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {mw} from '@/mw/mw';
import {LoadingScreen} from '@/screens/login/LoadingScreen';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

const ProfileSelect = loadDialog(
  async () => (await import('@/components/kit/profiles/ProfileSelectView')).default,
  <LoadingScreen />,
);
const UnlockModal = loadDialog(
  async () => (await import('@/components/kit/parentalControl/UnlockModal')).UnlockModal,
);
const ErrorPopup = loadDialog(async () => (await import('@/components/kit/popups/ErrorPopup')).ErrorPopup);
const UidUsageAgreementPopup = loadDialog(
  async () => (await import('@/components/app/UidUsageAgreementPopup')).UidUsageAgreementPopup,
);
const AppStoreBanner = loadOnDemand(
  async () => (await import('@/components/appStoreBanner/AppStoreBanner')).AppStoreBanner,
);
const DeviceRegistrationErrorHandler = loadDialog(
  async () =>
    (await import('@/screens/login/errors/DeviceRegistrationErrorHandler')).DeviceRegistrationErrorHandler,
);

/** What the viewer may be asked on the way from a login to the menu, or from one profile to another. */
export function LoadingTree({app, values, overlays}: TreeProps) {
  const {t} = useTranslation();
  const {store, profiles, login} = app;
  const {profileToUnlock, appError, profileSwitchError} = values;
  const logout = () => login.logout();
  return (
    <TreeFrame>
      {profileToUnlock && (
        <UnlockModal
          visible
          type="any"
          profile={profileToUnlock}
          onClose={profiles.askForChoice}
          onSuccess={profiles.unlock}
        />
      )}
      {overlays.easAlert}
      {values.isChoosingProfile && (
        <ProfileSelect
          disabled={overlays.easAlertVisible || values.isShowingAppStoreBanner}
          onSelect={profiles.choose}
          refreshProfilesOnAppear={false}
          preventClosingOnBack
          fullscreen
          markCurrent={false}
          hasLogoutButton={mw.configuration.isLogoutEnabled}
          onLogout={logout}
        />
      )}
      {values.isShowingAppStoreBanner && (
        <AppStoreBanner
          visible
          fullScreenModal
          onSettingsPress={() => store.set({isShowingAppStoreBanner: false})}
        />
      )}
      {overlays.exitConfirmation}
      {values.isAskingUidAgreement && (
        <UidUsageAgreementPopup visible onConfirm={app.confirmUidAgreement} onCancel={logout} />
      )}
      {appError && <DeviceRegistrationErrorHandler error={appError} />}
      {profileSwitchError && (
        <ErrorPopup
          error={{mwError: profileSwitchError, message: t('common.switchProfileError')}}
          onClose={profiles.closeSwitchError}
        />
      )}
    </TreeFrame>
  );
}
