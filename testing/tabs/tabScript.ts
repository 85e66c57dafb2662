import '@/mw';
import {AppState} from '@/components/app/AppState';
import {getStartPosition, toSeconds} from '@/components/mediadetails/launcher/startPosition';
import {ErrorType} from '@/foundation/core/errors';
import {doNothing, doNothingAsync} from '@/foundation/core/functions';
import {populateDeviceInfo} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {i18n} from '@/i18n';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {lookForNewLimits} from '@/mw/customer/newLimits';
import type {Profile} from '@/mw/customer/Profile';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {AppMachine} from '@/screens/app/machine/AppMachine';
import {getErrorPopupProps} from '@/screens/login/errors/errorPopupProps';

/** A tab without its views: what a viewer sees and can do there. */
const start = async () => {
  await asyncStorage.initialize();
  await populateDeviceInfo();
  const app = new AppMachine({
    unmountApp: doNothingAsync,
    onEASAlertReceived: doNothing,
    onEASAlertUpdated: doNothing,
    onNotificationMessageUpdated: doNothing,
  });
  const {store, login} = app;
  const chooseProfile = () => {
    if (store.values.isChoosingProfile) app.profiles.choose(mw.customer.mainProfile?.id ?? '');
  };
  store.subscribe(chooseProfile);
  app.start();

  const popup = () => {
    const {appError: error, state} = store.values;
    return state === AppState.AppError && error
      ? getErrorPopupProps({
          t: ((key: string) => key) as never,
          error,
          forceRelogin: login.forceRelogin,
          reinitialize: app.reinitialize,
          logout: login.logout,
          showLoginScreen: login.showLoginScreen,
        })
      : undefined;
  };
  const getCustomer = (): string => {
    if (mw.customer.isAnonymous) return 'guest';
    return boProxy.sso.isLoggedIn() ? boProxy.sso.getIdentity().id : 'nobody';
  };
  return {
    get mw() {
      return mw;
    },
    see: () => {
      const {state, appError, authError} = store.values;
      return {
        state,
        error: appError && ErrorType[appError.type],
        cause: appError?.cause instanceof Error ? appError.cause.name : undefined,
        authError: authError && ErrorType[authError.type],
        button: popup()?.buttonLabel,
        customer: state === AppState.Ready ? getCustomer() : undefined,
        isRegistering: state === AppState.LoginScreen && mw.bo.isLoggedIntoAnIncompleteAccount(),
        canPay: state === AppState.Ready && mw.payment.paymentsEnabled,
        menu: store.values.mainMenu?.title,
        language: i18n.language,
      };
    },
    chooseProfile,
    /** As "Watch" on the page of a film begins. */
    findPlace: async (film: MediaObject): Promise<number> => {
      const place = await getStartPosition(film, {refreshBookmark: true});
      return place === 'ask' ? film.bookmark : toSeconds(film, place);
    },
    /** As each start of a film or a channel begins, up to the picture. */
    beginToWatch: () => {
      Object.assign(mw.players.main, {wish: {}});
      lookForNewLimits();
    },
    signIn: (username: string, password: string) => login.onLoginPressed({username, password}),
    becomeGuest: () => login.loginAnonymously(),
    /** Whatever the sign-on asks. */
    answer: () => login.endCustomStep({selectedChoices: [store.values.customStep?.choices[0]?.alias ?? 'A']}),
    giveUp: () => login.endCustomStep(),
    signOut: () => login.logout(),
    press: () => popup()?.onClose?.(),
    switchProfile: () => {
      const {currentProfile, profiles} = mw.customer;
      const isOther = ({id, isPinRequired}: Profile) => id !== currentProfile?.id && !isPinRequired;
      app.profiles.choose(profiles.find(isOther)?.id ?? '');
    },
    switchLanguage: (language: string) => mw.customer.getProfile().setUILanguage(language),
    /** A film tells its place when it stops, for which it needs a token. */
    watch: () => {
      mw.players.main.stop = () => boProxy.sso.getToken().then(doNothing, doNothing);
    },
    /** The statistics carry the token, too. */
    praise: () => {
      const praise = {eventId: 'praise', eventTimestamp: Date.now(), profileId: ''};
      boProxy.analytics?.sendFeedbackEvents([praise]).catch(doNothing);
    },
    renew: async () => {
      const {sso} = boProxy;
      if (!sso.isLoggedIn()) return;
      const token = await sso.getToken().catch(doNothing);
      if (token) sso.invalidateToken(token);
      await mw.customer.refreshProfiles();
    },
  };
};

export type TabApplication = Awaited<ReturnType<typeof start>>;
Object.assign(globalThis, {start});
