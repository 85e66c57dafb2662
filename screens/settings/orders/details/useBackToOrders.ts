import {useFunction, useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {useSettingsNavigators} from '@/screens/settings/navigation';
import {historyPlace} from '../historyPlace';

/** Answers true, as a handler of Back does that has taken the press. */
export function useBackToOrders(): () => true {
  const navigation = useNavigation();
  const navigators = useSettingsNavigators();
  return useFunction(() => {
    if (isBigScreen) {
      historyPlace.comeBack();
      navigators?.settingsOrders();
    } else navigation?.navigate(AppRoutes.SettingsOrders, {});
    return true;
  });
}
