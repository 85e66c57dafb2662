import {CommonActions} from '@react-navigation/native';
import {useMemo, useState} from 'react';
import type {ListItemProps} from '@/components/kit/lists/basic';
import {isUnlockCancelled} from '@/components/kit/parentalControl/UnlockModalRejection';
import {isPinProtected} from '@/components/navigation/isPinProtected';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useNavigation, useRouteParams} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {AppRoutes as R} from '@/foundation/ui/routes';
import {authorizedRoute} from './authorizedRoute';
import {getDefaultSubRoute} from './settingsRules';
import {isSubScreenRoute} from './subScreenRoutes';

const TAG = 'SettingsUtils';

export interface SubRouteProps<Params extends object = object> {
  params?: Params | undefined;
  /** Just entered at the gate. It proves nothing: see `authorizedRoute`. */
  pin?: string | undefined;
}

type AuthorizeWithPin = (createIfMissing: boolean) => Promise<string>;

type SettingsParams = {subRoute: string; subRouteProps: SubRouteProps; operatorLogoUrl: string};
type Open = (route: R, params?: object) => void;

function createNavigators(open: Open, navigate: (route: R, params: object) => void, initialRoute: R) {
  const opening = (route: R) => () => open(route);
  return {
    initial: (route = initialRoute) => open(route),
    info: opening(R.SettingsName),
    customerID: opening(R.SettingsCustomer),
    registeredDevices: opening(R.SettingsRegisteredDevices),
    applicationVersion: opening(R.SettingsAppVersion),
    backOfficeSelector: opening(R.SettingsBackOffice),
    channelLists: doNothing,
    language: opening(R.SettingsLanguage),
    timeAndDate: opening(R.SettingsTimeAndDate),
    parentalControl: opening(R.SettingsParentalControl),
    myPin: opening(R.SettingsPin),
    deleteProfile: opening(R.SettingsDeleteProfile),
    profileWizard: () => navigate(R.CreateProfileWizard, {pin: ''}),
    myAccount: (accountSettingsItems: ListItemProps[]) => navigate(R.SettingsAccount, {accountSettingsItems}),
    settingsOrders: opening(R.SettingsOrders),
    subscriptions: opening(R.SettingsSubscriptions),
    orderDetails: (order: object) => open(R.OrderDetails, order),
    help: opening(R.SettingsHelp),
    feedback: (definition: object) => open(R.SettingsFeedback, {definition}),
    adsSettings: opening(R.SettingsAds),
    paymentMethods: opening(R.PaymentMethods),
    personalData: opening(R.SettingsPersonalData),
    consentsOptional: opening(R.SettingsConsentsOptional),
    consentsMandatory: opening(R.SettingsConsentsMandatory),
  };
}

export type SettingsNavigators = ReturnType<typeof useSettingsNavigation>['navigators'];

/** Opens sub-screens, behind the PIN where they need one: on the stack under the finger, else in the pane. */
export function useSettingsNavigation(authorizeWithPin: AuthorizeWithPin) {
  const navigation = useNavigation();
  const {subRoute: asked, subRouteProps: askedProps, operatorLogoUrl = ''} = useRouteParams<SettingsParams>();
  const [initialRoute] = useState(() => (isSubScreenRoute(asked) ? asked : getDefaultSubRoute()));
  const [pane, setPane] = useState<{subRoute?: R; subRouteProps?: SubRouteProps | undefined}>({});

  useChangeEffect(() => {
    if (!isMobile && isSubScreenRoute(asked)) setPane({subRoute: asked, subRouteProps: askedProps});
  }, [asked, askedProps]);

  const navigate = useFunction((route: string, params: object) => navigation?.navigate(route, params));
  const go = (route: R, given: SubRouteProps = {}) => {
    const props: SubRouteProps = route === R.SettingsName ? {params: {operatorLogoUrl}} : given;
    if (isMobile) navigate(route, {...props.params, pin: props.pin});
    else navigation?.setParams({subRoute: route, subRouteProps: props});
  };
  const open: Open = useFunction((route, params) => {
    // From one protected pane to another, the new one asks for itself.
    if (!isPinProtected(route) || (pane.subRoute && isPinProtected(pane.subRoute))) {
      go(route, {params});
      return;
    }
    authorizeWithPin(route === R.SettingsParentalControl).then(
      pin => {
        authorizedRoute.grant(route);
        go(route, {params, pin});
      },
      (rejection: unknown) => {
        if (!isUnlockCancelled(rejection)) Log.error(TAG, 'Error when authorizing with pin: ', rejection);
        if (!isMobile && !pane.subRoute) go(getDefaultSubRoute());
      },
    );
  });

  /** Some rows of the account are known only after its screen has been opened. */
  const updateMyAccount = useFunction((accountSettingsItems: ListItemProps[]) => {
    const account = navigation?.getState().routes.find(({name}) => name === R.SettingsAccount);
    if (account)
      navigation?.dispatch({...CommonActions.setParams({accountSettingsItems}), source: account.key});
  });

  const navigators = useMemo(
    () => ({...createNavigators(open, navigate, initialRoute), updateMyAccount}),
    [open, navigate, initialRoute, updateMyAccount],
  );
  return {navigators, subRoute: pane.subRoute, subRouteProps: pane.subRouteProps};
}
