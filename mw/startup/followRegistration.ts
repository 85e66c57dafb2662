import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';
import {makeSessionSteps} from './sessionSteps';

/** An account whose registration is incomplete gets payments and subscriptions, no more. */
export const followRegistration = (mw: Middleware): void => {
  const {fail, setUpBackOffice, signal} = makeSessionSteps(mw);

  mw.bo.on(BackOfficeEvent.loggedInRegistrationIncomplete, async () => {
    try {
      mark('loggedInRegistrationIncomplete');
      mw.parts.surroundings.deviceManager().setId(boProxy.bo.generateCpeId());
      mark('set deviceId');
      await setUpBackOffice();
      if (!signal.aborted) mw.notify(MWEvent.registrationInitialized);
    } catch (error) {
      fail('MW initialization failed', 'setParameters', error);
    }
  });
};
