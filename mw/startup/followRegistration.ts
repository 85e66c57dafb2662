import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {mark} from './marks';
import {makeSessionSteps} from './sessionSteps';

/** An account whose registration is incomplete gets payments and subscriptions, no more. */
export const followRegistration = (mw: Middleware): void => {
  const {bo, subscriptions, modulesSignal} = mw;
  const {fail, isOver} = makeSessionSteps(mw);

  bo.on(BackOfficeEvent.loggedInRegistrationIncomplete, async () => {
    try {
      mark('loggedInRegistrationIncomplete');
      mw.parts.surroundings.deviceManager().setId(boProxy.bo.generateCpeId());
      mark('set deviceId');
      mark('begin bo set');
      await bo.setParameters();
      if (modulesSignal.aborted) return;
      mark('begin bo set end');
      await mw.initializePaymentModule();
      await subscriptions.initialize();
      if (!(await isOver())) mw.notify(MWEvent.registrationInitialized);
    } catch (error) {
      await fail('MW initialization failed', 'setParameters', error);
    }
  });
};
