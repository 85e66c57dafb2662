/*
 * Supplies an extra popup button, label and handler together, as props to be spread into the error
 * popup.
 */
import {useTranslation} from 'react-i18next';
import {useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {AccountDeletionErrorCode} from '@/mw/bo-proxy/bo/AccountDeletionErrorCode';
import {useSettingsNavigators} from '../../navigation';
import {isOnWebsite, isRefusal} from './mapAccountDeletionErrorToPopupError';

/** Leads to the subscriptions that stand in the way, where they can be cancelled. */
export function useAccountDeletionErrorPopupAction(failure: unknown) {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const navigators = useSettingsNavigators();
  // Has to follow the hooks, which must run on every render. Outside a browser there is no button,
  // and the popup's message is the `goToWebsite` one.
  if (!isOnWebsite || !isRefusal(failure, AccountDeletionErrorCode.SubscriptionNotCancelled)) return {};
  return {
    positiveButtonLabel: t('settings.accountDeletion.error.subscriptionNotCancelled.goToSubscriptions'),
    // Big screens go through the settings navigators, the others straight to the route.
    onPositive: () =>
      isBigScreen ? navigators?.subscriptions() : navigation?.navigate(AppRoutes.SettingsSubscriptions, {}),
  };
}
