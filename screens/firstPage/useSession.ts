import {useEffect, useState} from 'react';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useFunction} from '@/foundation/hooks';
import {initializeLanguage} from '@/i18n/language';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';

export enum Step {
  Loading = 'loading',
  SignIn = 'signIn',
  Profiles = 'profiles',
  Ready = 'ready',
  RenewSubscription = 'renewSubscription',
  Failed = 'failed',
}

const orderOfStart = [
  () => mw.initialize(),
  () => mw.cms.initialize(),
  () => initializeLanguage({loadTranslationOpts: {force: true}}),
  () => mw.bo.autologin(),
];

/** Where the session stands, told by the middleware's own events. */
export function useSession() {
  const [step, setStep] = useState(Step.Loading);
  const [error, setError] = useState<Error>();

  const fail = (reason?: unknown) => {
    setError(reason instanceof Error ? reason : new Error(ErrorType.UnknownError, String(reason)));
    setStep(Step.Failed);
  };

  /** A logout replaces the modules, and their listeners with them. */
  const start = useFunction(async (reason?: Error) => {
    setError(reason);
    mw.bo.on(BackOfficeEvent.loginInProgress, () => setStep(Step.Loading));
    mw.bo.on(BackOfficeEvent.loginRequired, () => setStep(Step.SignIn));
    mw.bo.on(BackOfficeEvent.loginError, setError);
    mw.bo.on(BackOfficeEvent.loggedIn, () => setError(undefined));
    mw.bo.on(BackOfficeEvent.showLogoutPrompt, fail);
    mw.bo.on(BackOfficeEvent.loggedOut, async cause => {
      setStep(Step.Loading);
      await mw.uninitialize();
      await start(cause);
    });
    mw.customer.on(CustomerEvent.ProfileChoiceRequired, () => setStep(Step.Profiles));
    mw.customer.on(CustomerEvent.TooManyDevices, () => fail(new Error(ErrorType.TooManyDevices)));
    mw.subscriptions.on(SubscriptionEvent.RenewSubscriptionRequired, () => setStep(Step.RenewSubscription));
    mw.on(MWEvent.initializationFailed, fail);
    mw.on(MWEvent.initialized, () => setStep(Step.Ready));
    try {
      for (const next of orderOfStart) await next();
    } catch (problem) {
      // A login that fails is told by an event.
      if (!mw.isConfigurationInitialized) fail(problem);
    }
  });

  useEffect(() => {
    void start();
  }, [start]);

  return {step, error};
}
