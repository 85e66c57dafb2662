import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isMobile} from '@/foundation/platform';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {places} from '@/mw/customer/places';
import {SystemNotification} from '@/mw/developer/SystemNotification';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {watchOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {preloadPlayers} from '@/mw/playback/preloadPlayers';
import {ReasonForCheckingSubscription, SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import {keepStores} from '@/platform/keyValueStore/keepStores';
import {mark} from './marks';
import {preloadData} from './preloadData';
import {makeSessionSteps} from './sessionSteps';

const TAG = 'MW';

/**
 * The road from a login to `MWEvent.initialized`. Each step ends in the event that starts the next one:
 * loggedIn, uidUsageAgreementConfirmed, CustomerDataLoaded, DeviceRegistered, SubscriptionStatusValid,
 * ProfileChangeFinished. All but the first run once for each set of modules.
 */
export const followLogin = (mw: Middleware): void => {
  const {bo, cms, customer, eas, subscriptions, userAgreement} = mw;
  const {fail, setUpBackOffice, signal, step} = makeSessionSteps(mw);

  bo.on(BackOfficeEvent.loggedIn, async () => {
    try {
      mark('loggedIn');
      mw.parts.surroundings.deviceManager().setId(boProxy.bo.generateCpeId());
      mark('set deviceId');
      startSessionServices(mw);
      await setUpBackOffice();
      if (!signal.aborted) await userAgreement.checkUidUsageAgreement();
    } catch (error) {
      fail('MW initialization failed', 'setParameters', error);
    }
  });

  mw.initializeRegistration();

  mw.once(MWEvent.initialized, () => {
    void reportLogin();
    boProxy.notificationsManager?.start();
    void eas.initialize();
    void mw.popupNotifications.initialize();
    void preloadPlayers();
    if (!customer.isAnonymous) void keepStores();
    watchOpenPurchases().catch((error: unknown) => Log.error(TAG, 'Open purchases are not watched', error));
  });

  bo.once(BackOfficeEvent.logoutInProgress, () => {
    mw.clearOnLogoutInProgress();
    // Only as long as the viewer is signed in do the servers take the bookmark and the end of the stream.
    bo.setToAsyncCallBeforeLogout(() => mw.players.stopBeforeLogout());
  });

  const loadCustomer = step(async () => {
    try {
      await customer.initialize();
    } catch (error) {
      // The login screen may follow, and another customer sign in there.
      userAgreement.once(UserAgreementEvent.uidUsageAgreementConfirmed, loadCustomer);
      if (!(error instanceof Error) || error.type !== ErrorType.BOInvalidCustomerID) {
        fail('MW initialization failed', 'customer initialization', error);
      } else if (!signal.aborted) {
        mw.notify(MWEvent.boInvalidCustomerID, error);
      }
    }
  });
  userAgreement.once(UserAgreementEvent.uidUsageAgreementConfirmed, loadCustomer);

  const registerDevice = step(async () => {
    try {
      if (customer.stylingName) await cmsInTime(cms.setCustomerStyling(customer.stylingName));
    } catch (error) {
      // Without the customer's own look the application still works.
      Log.error(TAG, 'set customer styling failed', error);
    }
    if (signal.aborted) return;
    try {
      await customer.registerDevice();
    } catch (error) {
      Log.error(TAG, 'Register device failed', error);
    }
  });
  customer.once(CustomerEvent.CustomerDataLoaded, registerDevice);

  const checkSubscription = step(async () => {
    try {
      await subscriptions.checkSubscriptionStatus(
        ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired,
      );
    } catch (error) {
      fail('Checking subscription status failed', 'Checking subscription status', error);
    }
  });
  customer.once(CustomerEvent.DeviceRegistered, checkSubscription);

  const chooseProfile = step(async () => {
    try {
      customer.setLoadLastUsedProfileOnInit(isMobile);
      await customer.initProfiles();
    } catch (error) {
      fail('Customer profiles initialization failed', 'Customer profiles initialization', error);
    }
  });
  subscriptions.once(SubscriptionEvent.SubscriptionStatusValid, chooseProfile);

  customer.once(
    CustomerEvent.ProfileChangeFinished,
    step(() => preloadData(mw)),
  );
  customer.on(CustomerEvent.ProfileChangeFinished, () => void places.tellAll());
};

const reportLogin = async (): Promise<void> => {
  try {
    await boProxy.reportingManager?.handleLoginEvent();
  } catch (error) {
    Log.error(TAG, 'Reporting the login failed', error);
  }
};

const startSessionServices = (mw: Middleware): void => {
  const {configuration, liveEventStatusUpdater, parts, reactions} = mw;
  liveEventStatusUpdater.initialize();
  if (configuration.isDownloadEnabled) SystemNotification.initialize();
  if (configuration.amazonFireTVAdsEnabled) {
    mw.adService = parts.modules.amazonAdService(
      configuration.amazonAdIds,
      channelId => mw.catalog.getChannelById(channelId)?.name,
    );
  }
  reactions.arm();
};
