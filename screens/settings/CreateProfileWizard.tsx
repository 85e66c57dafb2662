/*
 * Runs the steps that add a profile, open only while the current profile is the main one.
 * Finishing, cancelling and a refused entry share one way out: back where there is something to go
 * back to, otherwise to the settings.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useSTBMenu} from '@/components/kit/contexts/stbMenu';
import {Wizard} from '@/components/wizard/Wizard';
import {useEffectOnce, useNavigation, useRouteParams} from '@/foundation/hooks';
import {TestIDContext} from '@/foundation/ui/testID';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {useProfileSteps} from './profileWizard/useProfileSteps';

const testIDs = {ZelvoSafeArea: 'screen_settings_create_profile_wizard'};

/** Adds a profile to the household. */
export function CreateProfileWizard() {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const menu = useSTBMenu();
  const steps = useProfileSteps(useRouteParams<{pin: string}>().pin ?? '');
  // A link leads anybody here.
  const [isAllowed] = useState(() => mw.customer.currentProfile?.isMain === true);

  const leave = () => {
    if (navigation?.canGoBack()) navigation.goBack();
    else navigation?.navigate(AppRoutes.Settings);
    // The zero timeout lets the current call stack, with the navigation call in it, finish before
    // the menu takes the focus.
    if (menu) setTimeout(menu.focusMenu, 0);
  };
  // Navigating is a side effect, so it waits for the effect while the render below returns null.
  useEffectOnce(() => {
    if (!isAllowed) leave();
  });

  if (!isAllowed) return null;
  return (
    <TestIDContext value={testIDs}>
      <Wizard
        title={t('settings.createProfile')}
        steps={steps}
        numberOfSteps={3}
        onDone={leave}
        onCancel={leave}
      />
    </TestIDContext>
  );
}

export default CreateProfileWizard;
