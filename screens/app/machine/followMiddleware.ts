import {AppState} from '@/components/app/AppState';
import {StylesUpdater} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {EASEvent} from '@/mw/eas/EAS';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {PopupNotificationsEvent} from '@/mw/popups/PopupNotification';
import {ReasonForCheckingSubscription, SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import type {AppMachine} from './AppMachine';
import {appTag, toCredentials} from './AppStore';

const registrationFailures = [
  [CustomerEvent.TooManyDevices, ErrorType.TooManyDevices],
  [CustomerEvent.TooManyDeviceSwaps, ErrorType.TooManyDeviceSwaps],
] as const;

/** While one of them is shown, the viewer is seeing to the device's registration. */
const registrationErrors = new Set<ErrorType | undefined>([
  ErrorType.DeviceUnregistered,
  ErrorType.FailedToRegisterNewDevice,
  ErrorType.TooManyDevices,
  ErrorType.TooManyDeviceSwaps,
]);

/** What each event means to the application. The listeners go with the modules, so every start does this anew. */
export function followMiddleware(app: AppMachine): void {
  const {store, login, profiles, language} = app;
  const {bo, cms, customer, subscriptions, userAgreement} = mw;

  cms.on(CMSEvent.newStyling, styling => {
    profiles.lastStyling = styling;
    if (!mw.isInitialized || !styling) StylesUpdater.update(styling);
  });

  // The middleware goes the road from a login to its end once for each set of modules.
  let isRoadTaken = false;
  bo.on(BackOfficeEvent.backOfficeChanged, () =>
    store.set({defaultCredentials: toCredentials(mw.configuration.defaultCredentials)}),
  );
  language.isOperatorNew = false;
  bo.on(BackOfficeEvent.backOfficeConfigChanged, () => {
    language.isOperatorNew = true;
  });
  bo.on(BackOfficeEvent.backOfficeUnavailable, login.handleMWError);
  bo.on(BackOfficeEvent.loginInProgress, () => store.enter(AppState.Loading));
  bo.on(BackOfficeEvent.loginDelayed, app.onLoginDelayed);
  bo.on(BackOfficeEvent.loginUserActionRequired, login.onCustomStep);
  bo.on(BackOfficeEvent.loginError, login.handleMWError);
  bo.on(BackOfficeEvent.loginRequired, login.showLoginScreen);
  bo.on(BackOfficeEvent.loggedInRegistrationIncomplete, () => onLoggedIn(app, false));
  bo.on(BackOfficeEvent.loggedIn, registrationCompleted => {
    onLoggedIn(app, registrationCompleted === true);
    if (isRoadTaken) app.reinitialize();
    isRoadTaken = true;
  });
  bo.on(BackOfficeEvent.loggedOut, app.onLoggedOut);
  bo.on(BackOfficeEvent.customerChangedElsewhere, app.onCustomerChangedElsewhere);
  bo.on(BackOfficeEvent.remoteZvfdError, app.fail);
  bo.on(BackOfficeEvent.showLogoutPrompt, appError => {
    // A box needs nobody to sign in, so it also finds out by itself once it is let in.
    if (appError.type === ErrorType.SSODeviceNotRegisteredOrAlreadyActivated) app.fail(appError);
    else store.enter(AppState.AppError, {appError});
  });

  mw.on(MWEvent.initialized, () => onInitialized(app));
  mw.on(MWEvent.registrationInitialized, login.onRegistrationIncomplete);
  mw.on(MWEvent.initializationFailed, cause => {
    Log.error(appTag, 'MW initialization failed', cause);
    app.fail(new Error(ErrorType.InitializationFailed).setUnderlyingError(cause));
  });
  mw.on(MWEvent.boInvalidCustomerID, authError => {
    Log.error(appTag, 'Got customer-related error', authError);
    isRoadTaken = false;
    store.enter(AppState.LoginScreen, {authError});
  });

  subscriptions.on(SubscriptionEvent.RenewSubscriptionRequired, request => {
    const changes = {
      mainSubscription: request?.userSubscription,
      checkSubscriptionMenu: app.getCheckSubscriptionMenu(),
    };
    if (
      request?.reasonForCheckingSubscription ===
      ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired
    ) {
      store.enter(AppState.RenewSubscription, changes);
    } else store.set({...changes, isCheckingSubscription: true});
  });
  subscriptions.on(SubscriptionEvent.SubscriptionStatusValid, () =>
    store.set({mainSubscription: undefined, isCheckingSubscription: false}),
  );

  customer.on(CustomerEvent.UILanguageChanged, language.onInitialChange);
  customer.on(CustomerEvent.ProfileChoiceRequired, profiles.askForChoice);
  customer.on(CustomerEvent.ProfilePinRequired, profiles.askForPin);
  customer.on(CustomerEvent.ProfileChangeFinished, ({to}) => {
    if (!to) return;
    customer.off(CustomerEvent.ProfileChoiceRequired, profiles.askForChoice);
    customer.off(CustomerEvent.ProfilePinRequired, profiles.askForPin);
  });
  for (const [event, type] of registrationFailures) {
    customer.on(event, () => store.enter(AppState.Loading, {appError: new Error(type)}));
  }
  customer.on(CustomerEvent.FailedToRegisterNewDevice, () =>
    app.onRegistrationFailed(new Error(ErrorType.FailedToRegisterNewDevice)),
  );
  customer.on(CustomerEvent.DeviceRegistered, () => {
    if (store.values.state === AppState.Loading) store.set({appError: undefined});
  });

  userAgreement.on(UserAgreementEvent.uidUsageAgreementRequired, () =>
    store.set({isAskingUidAgreement: true}),
  );
}

function onLoggedIn({store}: AppMachine, registrationCompleted: boolean): void {
  Log.info(appTag, 'onLoggedIn');
  Object.assign(store.start, {isAfterLogout: false, hasTriedGuest: false});
  store.set({
    isSignedIn: true,
    registrationCompleted,
    volatileCredentials: undefined,
    authError: undefined,
    appError: undefined,
    isStuck: false,
  });
  mw.customer
    .clearSavedCredentials()
    .catch((error: unknown) => Log.error(appTag, 'Error while clearing saved credentials', error));
}

function onInitialized(app: AppMachine): void {
  const {store, login, profiles, language, entrance, host} = app;
  const {bo, cms, customer, eas, popupNotifications} = mw;
  Log.info(appTag, 'MW was successfully initialized');
  bo.off(BackOfficeEvent.backOfficeUnavailable, login.handleMWError);
  cms.on(CMSEvent.newStylingApplied, entrance.refreshMenu);
  // Protected viewers get no entries for adults.
  customer.on(CustomerEvent.PCSettingsChanged, ({pcChangeStatus}) => {
    if (pcChangeStatus === PCChangeStatus.NeedChange) void entrance.refreshMenu();
  });
  customer.on(CustomerEvent.ProfileChangeStarted, profiles.onSwitchStarted);
  customer.on(CustomerEvent.ProfileChangeFinished, profiles.onSwitchFinished);
  customer.on(CustomerEvent.ProfileChangeFailed, profiles.onSwitchFailed);
  const onRegisteredAgain = () => {
    store.enter(AppState.Loading, {appError: undefined});
    void entrance.checkNewConsents();
  };
  customer.on(CustomerEvent.DeviceUnregistered, () => {
    // Each refused request sends it again.
    if (registrationErrors.has(store.values.appError?.type)) return;
    customer.once(CustomerEvent.DeviceRegistered, onRegisteredAgain);
    store.enter(AppState.AppError, {appError: new Error(ErrorType.DeviceUnregistered)});
  });
  customer.off(CustomerEvent.UILanguageChanged, language.onInitialChange);
  customer.on(CustomerEvent.UILanguageChanged, language.onChange);
  eas.on(EASEvent.AlertReceived, host.onEASAlertReceived);
  eas.on(EASEvent.AlertUpdated, host.onEASAlertUpdated);
  // This module outlives a logout; the same listener is not added twice.
  popupNotifications.on(PopupNotificationsEvent.Update, host.onNotificationMessageUpdated);
  store.set({authError: undefined, appError: undefined});
  void entrance.pass().then(() => {
    if (store.values.state !== AppState.AppError) store.start.delays = 0;
  });
}
