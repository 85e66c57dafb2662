import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Middleware} from '@/mw/Middleware';
import {MWEvent} from '@/mw/MWEvent';
import {makeFail} from './fail';
import {mark} from './marks';

/** An account whose registration is incomplete gets payments and subscriptions, no more. */
export const followRegistration = (mw: Middleware): void => {
  const {bo, subscriptions, modulesSignal} = mw;
  const fail = makeFail(mw);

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
      if (!modulesSignal.aborted) mw.notify(MWEvent.registrationInitialized);
    } catch (error) {
      fail('MW initialization failed', 'setParameters', error);
    }
  });
};
