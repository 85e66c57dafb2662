import {useLinkedScreenExits} from '@/components/login/navigation/useLinkedScreenExits';
import type {WebOnlyRoutes} from '@/components/payments/subscription/addMethod/WebOnlyRoutes';
import {useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';

/** Without a page address the application's start (null) and the request for a new link are screens. */
export function useRouteRedirection(): (route: WebOnlyRoutes.PasswordResetTrigger | null) => void {
  const navigation = useNavigation();
  const {openFirstScreen} = useLinkedScreenExits();
  return route =>
    route ? navigation?.navigate(AppRoutes.PasswordResetTriggerScreen, {}) : openFirstScreen();
}
