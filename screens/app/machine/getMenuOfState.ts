import {AppState, isLoadingState} from '@/components/app/AppState';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import type {AppValues} from './AppStore';

/** The menu that the navigation shows now. */
export function getMenuOfState(values: AppValues): Menu {
  const {state, isCheckingSubscription, checkSubscriptionMenu, unauthenticatedMenu, mainMenu} = values;
  if (isCheckingSubscription || state === AppState.RenewSubscription) return checkSubscriptionMenu;
  const isOutside =
    isLoadingState(state) ||
    state === AppState.LoginScreen ||
    state === AppState.LoginCustomStep ||
    (state === AppState.AppError && mw.configuration.handsFreeAuthenticationEnabled);
  return isOutside ? unauthenticatedMenu : (mainMenu ?? unauthenticatedMenu);
}
