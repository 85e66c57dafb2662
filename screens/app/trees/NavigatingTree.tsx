/*
 * Builds the navigation that a tree shows and hands it back to that tree through a render
 * function. The menu and the two flags yield the screens; useLinking takes these with the inbox
 * and gives the container its initial state and its change listener. The container encloses
 * TreeFrame, so the providers, dialogs and error boundary in the frame can all reach the
 * navigation. Two popups, for the voucher and for the phone menu, are opened from menu presses and
 * kept in local state.
 */
import {
  BaseNavigationContainer,
  useNavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import {useMemo, useState, type ComponentProps, type ReactNode} from 'react';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {CustomMenuItemRoute} from '@/mw/cms/predefinedMenus';
import {mw} from '@/mw/mw';
import {clearPageAddress} from '@/screens/links/pageAddressWriter';
import {useLinking} from '@/screens/links/useLinking';
import {AppNavigation} from '@/screens/navigation/AppNavigation';
import {getTabScreens} from '@/screens/navigation/getTabScreens';
import type {NavigationRef} from '@/screens/navigation/NavigationRef';
import {appTag} from '../machine/AppStore';
import {getMenuOfState} from '../machine/getMenuOfState';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

/**
 * The import stands inside a function, so the module is not fetched until loadDialog calls it.
 */
const AppNavigationPopup = loadDialog(
  async () => (await import('@/screens/navigation/piccolo/AppNavigationPopup')).AppNavigationPopup,
);
const AppVoucherRedeem = loadDialog(async () => (await import('../AppVoucherRedeem')).AppVoucherRedeem);

/** Its parameters may hold tokens. */
const logUnhandled = ({type, payload}: {type: string; payload?: object}) =>
  Log.warn(appTag, `No navigator took ${type}`, payload && 'name' in payload ? payload.name : '');

interface Props extends TreeProps, Pick<ComponentProps<typeof TreeFrame>, 'Providers'> {
  withWelcomeScreen?: boolean;
  /**
   * Both flags go to getTabScreens alone and default to false, so a tree names just what it adds.
   */
  withAppStoreNavigation?: boolean;
  /** Places the navigation among what else the state shows. */
  children: (parts: {navigation: ReactNode; navigationRef: NavigationRef; isLinked: boolean}) => ReactNode;
}

/** The tree of a state that shows the menu. Each has its own container, so none inherits the routes of another. */
export function NavigatingTree({
  values,
  inbox,
  withWelcomeScreen = false,
  withAppStoreNavigation = false,
  children,
  ...frame
}: Props) {
  const menu = getMenuOfState(values);
  const navigationRef = useNavigationContainerRef<ParamListBase>();
  // Rebuilt when the menu or a flag changes. This relies on getMenuOfState giving the same object
  // for an unchanged menu; a fresh one on each render would make new screens each time, for the
  // linking too.
  const screens = useMemo(
    () => getTabScreens({menu, withWelcomeScreen, withAppStoreNavigation}),
    [menu, withWelcomeScreen, withAppStoreNavigation],
  );
  const {initialState, onStateChange} = useLinking({inbox, appState: values.state, navigationRef, screens});
  const [isRedeeming, setRedeeming] = useState(false);
  const [isPhoneMenuOpen, setPhoneMenuOpen] = useState(false);

  // Returns true when a popup has taken the press and false when the caller must deal with it. The
  // subscription check is separate from that answer: a voucher target sets off the check and also
  // opens the popup, while a target containing the Settings route skips the check.
  const onNavigationPress = useFunction((target: string) => {
    if (!target.includes(AppRoutes.Settings)) mw.subscriptions.checkIfSubscriptionStatusChanged();
    if (target.includes(CustomMenuItemRoute.VoucherRedemption)) setRedeeming(true);
    else if (target.includes(CustomMenuItemRoute.PhoneMenu)) setPhoneMenuOpen(true);
    else return false;
    return true;
  });

  const navigation = (
    <>
      <AppNavigation
        {...{menu, screens, onNavigationPress}}
        registrationCompleted={values.registrationCompleted}
      >
        {isPhoneMenuOpen && (
          <AppNavigationPopup visible navigationRef={navigationRef} onClose={() => setPhoneMenuOpen(false)} />
        )}
      </AppNavigation>
      {isRedeeming && <AppVoucherRedeem navigationRef={navigationRef} onClose={() => setRedeeming(false)} />}
    </>
  );
  // The container reads initialState at its first mount, so a later value does not navigate. The
  // prop is left out, not passed as undefined, when there is no link; isLinked tells the children
  // which case holds.
  return (
    <BaseNavigationContainer
      ref={navigationRef}
      {...(initialState && {initialState})}
      onStateChange={onStateChange}
      onUnhandledAction={logUnhandled}
    >
      {/* "Reload" must not lead back into the screen that has failed. */}
      <TreeFrame {...(frame.Providers && {Providers: frame.Providers})} onError={clearPageAddress}>
        {children({navigation, navigationRef, isLinked: initialState !== undefined})}
      </TreeFrame>
    </BaseNavigationContainer>
  );
}
