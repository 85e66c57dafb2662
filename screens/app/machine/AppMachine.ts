import {StatusBar} from 'react-native';
import {AppState} from '@/components/app/AppState';
import {paletteVersion, StylesUpdater} from '@/components/kit/styling';
import {delay} from '@/foundation/core/async';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {UIEvent} from '@/foundation/domain';
import {randomizedRetryPeriod} from '@/foundation/http';
import {isTV} from '@/foundation/platform';
import {initializeLanguage} from '@/i18n/language';
import {translationsVersion} from '@/i18n/translationsVersion';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import type {Menu} from '@/mw/cms/model/Menu';
import type {EASAlert} from '@/mw/eas/EASAlert';
import {mw} from '@/mw/mw';
import {PopupNotificationsEvent, type PopupRecord} from '@/mw/popups/PopupNotification';
import {reportingManagers} from '@/mw/reporting/reportingManagers';
import {mark} from '@/mw/startup/marks';
import {AppStore, appTag, keepIfEqual, toCredentials} from './AppStore';
import {Entrance} from './Entrance';
import {followMiddleware} from './followMiddleware';
import {Language} from './Language';
import {Login} from './Login';
import {Profiles} from './Profiles';
import {Start} from './Start';

/** The pauses double, and each start takes its time: that makes a minute. */
const delaysUntilStuck = 4;

/** What the root component lends to its machine; each function keeps its identity. */
interface AppHost {
  unmountApp: () => Promise<void>;
  onEASAlertReceived: (alert: EASAlert) => void;
  onEASAlertUpdated: (alert: EASAlert) => void;
  onNotificationMessageUpdated: (notification: PopupRecord) => void;
}

interface Restart {
  /** There is nothing to tear down yet. */
  isFirst?: boolean;
  /** Runs on the modules of the session that ends; its failure holds nobody up. */
  farewell?: () => Promise<unknown>;
  lastError?: Error | undefined;
}

/** A step whose failure does not stop the start. */
async function attempt(failure: string, step: () => Promise<unknown>): Promise<void> {
  try {
    await step();
  } catch (error) {
    Log.error(appTag, failure, error);
  }
}

/** The customer's own look goes with the customer. */
async function resetLook(): Promise<void> {
  if (!(await mw.cms.getStyling())) StylesUpdater.reset();
}

/** Drives the middleware from the start to `Ready`, and again after every logout. It knows nothing of React. */
export class AppMachine {
  readonly store = new AppStore();
  readonly entrance = new Entrance(this.store, error => this.fail(error));
  readonly login = new Login(this.store, this.entrance, error => this.fail(error));
  readonly profiles = new Profiles(this.store, this.entrance);
  readonly language: Language;

  constructor(readonly host: AppHost) {
    this.language = new Language(this.store, this.entrance, host.unmountApp);
  }

  readonly start = (): void => void this.restart(new Start(), {isFirst: true});

  readonly reinitialize = (): void => void this.restart(new Start(this.store.start));

  readonly onLoggedOut = (reason?: Error): void => {
    if (reason) Log.error(appTag, 'Logged out due to error:', reason);
    const farewell = () =>
      Promise.all([
        resetLook(),
        mw.customer.clearLastUsedProfile(),
        mw.userAgreement.invalidateUidUsageAgreement(),
      ]);
    void this.restart(new Start({isAfterLogout: true}), {farewell, lastError: reason});
  };

  readonly onCustomerChangedElsewhere = (): void =>
    void this.restart(new Start(this.store.start), {farewell: resetLook});

  /** The customer is signed in, and has nothing to type: the servers are asked again until they answer. */
  readonly onLoginDelayed = (appError: Error): Promise<void> =>
    this.outlast(appError, () => {
      this.store.enter(AppState.Loading, {appError: undefined});
      return this.autologin();
    });

  /** A device that could not be registered: the viewer may leave meanwhile. */
  readonly onRegistrationFailed = (appError: Error): Promise<void> =>
    // Its own event tells of a further failure.
    this.outlast(appError, () => mw.customer.registerDevice().catch(doNothing), AppState.Loading);

  /** What has stopped begins anew by itself, but for a configuration that nobody has published yet. */
  readonly fail = (appError: Error): void => {
    if (appError.type === ErrorType.RemoteZvfdNotFound) this.store.enter(AppState.AppError, {appError});
    else void this.outlast(appError, this.reinitialize);
  };

  /** Nobody may be there to press "Try again". */
  private async outlast(appError: Error, attempt: () => unknown, state = AppState.AppError): Promise<void> {
    const {store} = this;
    const {start} = store;
    store.enter(state, {appError, isStuck: start.delays >= delaysUntilStuck});
    await delay(randomizedRetryPeriod(++start.delays));
    const isShown = store.values.state === state && store.values.appError === appError;
    if (isShown && !start.signal.aborted) await attempt();
  }

  stop(): void {
    this.store.start.abort();
    this.entrance.forgetMenu();
    mw.popupNotifications.off(PopupNotificationsEvent.Update, this.host.onNotificationMessageUpdated);
    void attempt('uninitialize', () => mw.uninitialize());
  }

  getCheckSubscriptionMenu(): Menu {
    return keepIfEqual(this.store.values.checkSubscriptionMenu, mw.cms.getCheckSubscriptionMenu());
  }

  readonly confirmUidAgreement = (): void => {
    this.store.set({isAskingUidAgreement: false});
    void attempt('Could not confirm the agreement', async () => mw.userAgreement.confirmUidUsageAgreement());
  };

  private async restart(start: Start, {isFirst = false, farewell, lastError}: Restart = {}): Promise<void> {
    const {signal} = start;
    this.store.start.abort();
    this.store.start = start;
    this.entrance.forgetMenu();
    this.store.enter(AppState.Loading, {
      appError: undefined,
      profileSwitchError: undefined,
      profileToUnlock: undefined,
      isChoosingProfile: false,
      isAskingUidAgreement: false,
      isShowingAppStoreBanner: false,
      isCheckingSubscription: false,
      mainSubscription: undefined,
    });
    try {
      if (farewell) await attempt('Could not forget the session', farewell);
      // From here on the modules may be those of a newer start.
      if (signal.aborted) return;
      if (!isFirst) await mw.uninitialize();
      if (!signal.aborted) await this.initMW(start, lastError);
    } catch (error) {
      if (!signal.aborted) this.failStart(error);
    }
  }

  private async initMW(start: Start, lastError: Error | undefined): Promise<void> {
    const {store} = this;
    Log.info(appTag, 'Starting MW initialization, last error', lastError);
    if (mw.isInitialized) return this.resume();

    followMiddleware(this);
    mw.cms.setSupportedStylingVersion(paletteVersion);
    mw.cms.setSupportedTranslationsVersion(translationsVersion);
    store.set({authError: lastError});

    let failure: {error: unknown} | undefined;
    const steps = [
      () =>
        mw.initialize(start).catch((error: unknown) => {
          Log.error(appTag, 'initMW', error);
          failure = {error};
        }),
      () => attempt('Could not read the saved credentials', () => this.readSavedCredentials()),
    ];
    for (const step of steps) {
      await step();
      if (start.signal.aborted) return undefined;
    }

    const appearance = this.initializeAppearance(start);
    if (!failure) return this.autologin(appearance);
    await appearance;
    return start.signal.aborted ? undefined : this.failStart(failure.error);
  }

  /**
   * Before the login area can be entered: it must not change under the viewer's fingers. What is asked for behind it
   * depends on his country.
   */
  private async initializeAppearance({signal}: Start): Promise<void> {
    const {store} = this;
    await Promise.all([cmsInTime(Promise.all([this.initializeLook(), this.initializeTexts()])), mw.locating]);
    if (signal.aborted) return;
    store.set({
      unauthenticatedMenu: keepIfEqual(store.values.unauthenticatedMenu, mw.cms.getUnauthenticatedMainMenu()),
    });
  }

  private initializeLook(): Promise<void> {
    return attempt('Error occurred while retrieving styling: ', async () => {
      await mw.cms.initialize();
      if (!isTV) StatusBar.setBarStyle('light-content');
    });
  }

  private initializeTexts(): Promise<void> {
    const {unmountApp} = this.host;
    return attempt('Could not set the language', () =>
      initializeLanguage({loadTranslationOpts: {force: true}, unmountApp}),
    );
  }

  private async readSavedCredentials(): Promise<void> {
    const volatileCredentials = toCredentials(await mw.customer.getSavedCredentials());
    if (volatileCredentials) this.store.set({volatileCredentials});
  }

  private async resume(): Promise<void> {
    if (mw.bo.isLoggedIn) {
      Log.info(appTag, 'MW already initialized and logged set state ready');
      await this.entrance.pass();
    } else {
      Log.info(appTag, 'MW already initialized but not logged, showing logging screen');
      this.login.showLoginScreen();
    }
  }

  private failStart(failure: unknown): void {
    const error = toError(failure);
    void attempt('Could not report the failed start', async () =>
      reportingManagers({force: true})?.handleUIEvent(UIEvent.StartUpFailed, {error}),
    );
    this.login.handleMWError(error);
    if (this.store.values.state === AppState.AppError) return;
    this.fail(new Error(ErrorType.InitializationFailed).setUnderlyingError(error));
  }

  /** What the screen shows afterwards follows from the back office's events. */
  private async autologin(after?: Promise<unknown>): Promise<void> {
    mark('begin autologin');
    try {
      await mw.bo.autologin(after);
    } catch (error) {
      if (toError(error).type === ErrorType.SSONoCredentials) {
        Log.info(appTag, 'initMW: autologin failed due to missing credentials: do not report it');
        return;
      }
      Log.error(appTag, 'initMW: autologin failed', error);
      reportingManagers()?.handleUIEvent(UIEvent.LoginFailed, {error});
    }
  }
}
