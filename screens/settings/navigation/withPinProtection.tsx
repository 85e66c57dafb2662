import {StackActions} from '@react-navigation/native';
import {useState, type ComponentType} from 'react';
import {useOnStackBlurred} from '@/components/kit/focus';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {isPinProtected} from '@/components/navigation/isPinProtected';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useNavigation, useRoute, useSafeAwait, useUnmountEffect} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {authorizedRoute} from './authorizedRoute';
import {useSettingsNavigators, useSettingsSubRoute} from './SettingsNavigationContext';
import {getDefaultSubRoute, shouldAuthorizeWithAdultProfile} from './settingsRules';

const TAG = 'withPinProtection';

/** Asks for the PIN when the screen was reached without the gate; the screen is not mounted before. */
export function withPinProtection<Props extends object>(Screen: ComponentType<Props>) {
  function Protected(props: Props) {
    const navigation = useNavigation();
    const navigators = useSettingsNavigators();
    const names = [useSettingsSubRoute(), useRoute()?.name];
    const [route] = useState(names[0] ?? names[1] ?? '');
    const [isOpen, setOpen] = useState(() => !isPinProtected(route) || authorizedRoute.covers(route));
    const {authorizeWithAdultProfile, authorizeWithCurrentProfile, renderModal} = useUnlockModal();
    const safeAwait = useSafeAwait();
    const leave = () => {
      if (navigators) navigators.initial(getDefaultSubRoute());
      else navigation?.dispatch(StackActions.popTo(AppRoutes.Settings, {}));
    };

    useEffectOnce(() => {
      if (isOpen) return;
      const needsAdult = route === AppRoutes.SettingsParentalControl && shouldAuthorizeWithAdultProfile();
      safeAwait(needsAdult ? authorizeWithAdultProfile() : authorizeWithCurrentProfile()).then(
        () => setOpen(true),
        (rejection: unknown) => {
          Log.error(TAG, 'Error while authorization', rejection);
          leave();
        },
      );
    });
    // The settings stay mounted behind the other tabs, and whoever comes back to them need not know the PIN.
    useOnStackBlurred(() => isPinProtected(route) && leave());
    useUnmountEffect(() => authorizedRoute.revoke(route));

    return isOpen ? <Screen {...props} /> : renderModal();
  }
  Protected.displayName = `withPinProtection(${Screen.displayName ?? Screen.name})`;
  return Protected;
}
