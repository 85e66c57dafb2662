/*
 * Answers a login with incomplete registration by setting the device id and the back office's
 * parameters, awaiting payments and then telling `registrationInitialized`.
 */
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {fail} from './fail';
import {mark} from './marks';
import {setUpPayments} from './setUpPayments';

/** An account whose registration is incomplete gets payments and subscriptions, no more. */
export const followRegistration = (mw: Middleware): void => {
  const {signal} = mw.start;

  mw.bo.on(BackOfficeEvent.loggedInRegistrationIncomplete, async () => {
    try {
      mark('loggedInRegistrationIncomplete');
      mw.parts.surroundings.deviceManager().setId(boProxy.bo.generateCpeId());
      mark('set deviceId');
      mark('begin bo set');
      await mw.bo.setParameters();
      // A start that ended meanwhile must not set up payments.
      if (signal.aborted) return;
      mark('begin bo set end');
      // Awaited here, unlike in `followLogin`, so a failure reaches the `catch` below directly.
      await setUpPayments(mw);
      if (!signal.aborted) mw.notify(MWEvent.registrationInitialized);
    } catch (error) {
      fail(mw, signal, 'setParameters', error);
    }
  });
};
