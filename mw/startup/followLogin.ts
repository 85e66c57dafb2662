/*
 * Carries a set of modules from the back office's login to the end of the start-up. The `loggedIn`
 * handler gives the device its id, starts the session services, sets the back office's parameters
 * and asks about the agreement; the confirmation of that agreement then runs `leadHome`, which
 * goes through customer, device, payments, subscription, profile and lineup in turn. The two
 * halves share the `payments` promise and the signal of the start, which is looked at after the
 * awaited steps so that an ended start goes no further.
 */
import {comesInTime} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import type {EventEmitter} from '@/foundation/events';
import {isMobile} from '@/foundation/platform';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {places} from '@/mw/customer/places';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {ReasonForCheckingSubscription, SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import {fail, type Stage} from './fail';
import {mark} from './marks';
import {
  startDownloads,
  startGuideAndRecordings,
  startOnceInitialized,
  startSessionServices,
} from './sessionServices';
import {setUpPayments} from './setUpPayments';

const TAG = 'MW';

/** Agreeing, paying and choosing may take a person's time: such a step ends with its event. */
const until = <Event extends PropertyKey>(
  emitter: Pick<EventEmitter<Record<Event, unknown>>, 'once'>,
  event: Event,
  begin: () => Promise<void>,
): Promise<void> =>
  new Promise((resolve, reject) => {
    // The listener stands before `begin` runs, so an event sent while `begin` is still at work is
    // not missed. That `begin` has resolved means nothing here.
    emitter.once(event, () => resolve());
    begin().catch(reject);
  });

/**
 * The road from a login to `MWEvent.initialized`, once for each set of modules: it awaits what the next step needs, and
 * starts the rest beside it.
 */
export const followLogin = (mw: Middleware): void => {
  const {bo, catalog, cms, customer, subscriptions, userAgreement} = mw;
  const {signal} = mw.start;
  // Set by the `loggedIn` handler before it asks about the agreement, and awaited by `leadHome`
  // after the confirmation.
  let payments: Promise<void>;

  bo.on(BackOfficeEvent.loggedIn, async () => {
    try {
      mark('loggedIn');
      mw.parts.surroundings.deviceManager().setId(boProxy.bo.generateCpeId());
      mark('set deviceId');
      startSessionServices(mw);
      mark('begin bo set');
      await bo.setParameters();
      if (signal.aborted) return;
      mark('begin bo set end');
      payments = setUpPayments(mw);
      // A failure may come long before `leadHome` awaits the promise, and would count as an
      // unhandled rejection until then. The promise itself still rejects, so `leadHome` gets the
      // error.
      payments.catch(doNothing);
      subscriptions.askAhead();
      // Comes last because a confirmation sets off `leadHome`, which needs `payments` to be
      // assigned.
      await userAgreement.checkUidUsageAgreement();
    } catch (error) {
      fail(mw, signal, 'setParameters', error);
    }
  });

  const leadHome = async (): Promise<void> => {
    if (signal.aborted) return;
    let stage: Stage = 'customer initialization';
    // Turns an ended start into an exception, so the whole road is left through one `catch`. A
    // step's own rejection passes unchanged, and a value that is no promise, such as a missing
    // `look`, is simply let through.
    const inThisStart = async (step: unknown): Promise<void> => {
      await step;
      if (signal.aborted) throw new Error(ErrorType.OperationCanceled);
    };
    try {
      await inThisStart(customer.initialize());
      // Without the customer's own look the application still works.
      const look =
        customer.stylingName &&
        cmsInTime(cms.setCustomerStyling(customer.stylingName)).catch((error: unknown) =>
          Log.error(TAG, 'set customer styling failed', error),
        );
      // A failed registration is logged and does not reject, so `until` goes on waiting for
      // `DeviceRegistered`.
      const register = () =>
        customer.registerDevice().catch((error: unknown) => Log.error(TAG, 'Register device failed', error));
      await inThisStart(until(customer, CustomerEvent.DeviceRegistered, register));

      stage = 'setParameters';
      // Payments have been under way since the login; if they failed, the error surfaces here
      // under the stage of the back office's parameters.
      await inThisStart(payments);

      stage = 'Checking subscription status';
      const check = () =>
        subscriptions.checkSubscriptionStatus(
          ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired,
        );
      await inThisStart(until(subscriptions, SubscriptionEvent.SubscriptionStatusValid, check));
      // The styling was requested before the device registration and has run beside it. It is
      // awaited before the profiles are shown the way, and its own `catch` keeps a failure from
      // stopping the road.
      await inThisStart(look);

      stage = 'Customer profiles initialization';
      customer.setLoadLastUsedProfileOnInit(isMobile);
      await inThisStart(until(customer, CustomerEvent.ProfileChangeFinished, () => customer.initProfiles()));

      stage = 'data preload';
      mark('data preload start');
      await inThisStart(
        comesInTime('lineup', catalog.getAllChannels()).catch((error: unknown) => {
          // An unregistered device ends the start as a failed data preload. After another error
          // the start goes on without channels.
          if (error instanceof Error && error.type === ErrorType.DeviceUnregistered) throw error;
          Log.error(TAG, 'There is no lineup yet; it is asked for again', error);
        }),
      );
      // Neither this nor the downloads are awaited, so a slow guide does not hold back
      // `MWEvent.initialized`.
      void startGuideAndRecordings(mw);
      mark('refresh npvr start');
      catalog.addCustomerEventListeners(customer);
      void startDownloads(mw);
      mw.notifyInitialized();
    } catch (error) {
      // `stage` tells how far the road got: past the customer's initialization a failure is
      // reported and no new confirmation is awaited.
      if (stage !== 'customer initialization') return fail(mw, signal, stage, error);
      // The login screen may follow, and another customer sign in there.
      listen();
      // An unknown customer is told by an event of its own instead of through `fail`, hence the
      // separate look at the signal.
      const isUnknown = error instanceof Error && error.type === ErrorType.BOInvalidCustomerID;
      if (!isUnknown) fail(mw, signal, stage, error);
      else if (!signal.aborted) mw.notify(MWEvent.boInvalidCustomerID, error);
    }
  };
  // Each registration serves one confirmation, so a second login can run `leadHome` again only
  // after a failed customer initialization has called this anew.
  const listen = () => userAgreement.once(UserAgreementEvent.uidUsageAgreementConfirmed, leadHome);
  listen();

  mw.initializeRegistration();
  mw.once(MWEvent.initialized, () => startOnceInitialized(mw));
  bo.once(BackOfficeEvent.logoutInProgress, () => {
    mw.clearOnLogoutInProgress();
    // Only as long as the viewer is signed in do the servers take the bookmark and the end of the stream.
    bo.setToAsyncCallBeforeLogout(() => mw.players.stopBeforeLogout());
  });
  customer.on(CustomerEvent.ProfileChangeFinished, () => void places.tellAll());
};
