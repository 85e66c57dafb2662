/*
 * Turns middleware events into the one step that the first page should show. Starting attaches the
 * listeners, initializes the middleware, its CMS and the language, and then tries a saved login;
 * from there events drive the state. A logout tears the middleware down and runs the same start
 * again with the same setter.
 */
import {useEffect, useState} from 'react';
import {paletteVersion, StylesUpdater} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {testAutomationFeatures} from '@/foundation/environment';
import {initializeLanguage} from '@/i18n/language';
import {translationsVersion} from '@/i18n/translationsVersion';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CMSEvent} from '@/mw/cms/CMSEvent';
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

interface Session {
  step: Step;
  error?: Error | undefined;
}

type Tell = (session: Session) => void;

/**
 * Error is the app's own class here, so a native TypeError is wrapped as an unknown error with its
 * text kept.
 */
const asError = (reason: unknown) =>
  reason instanceof Error ? reason : new Error(ErrorType.UnknownError, String(reason));

/** A logout replaces the modules, and their listeners with them. */
const follow = (tell: Tell) => {
  const {bo, cms, customer, subscriptions} = mw;
  // A login error alone changes no step; it is held until loginRequired opens the form that shows
  // it.
  let loginError: Error | undefined;
  const fail = (reason: unknown) => tell({step: Step.Failed, error: asError(reason)});
  cms.on(CMSEvent.newStyling, styling => StylesUpdater.update(styling));
  bo.on(BackOfficeEvent.loginInProgress, () => tell({step: Step.Loading}));
  bo.on(BackOfficeEvent.loginError, error => (loginError = error));
  bo.on(BackOfficeEvent.loginRequired, () => tell({step: Step.SignIn, error: loginError}));
  bo.on(BackOfficeEvent.showLogoutPrompt, fail);
  bo.on(BackOfficeEvent.loggedOut, async reason => {
    tell({step: Step.Loading});
    // Must finish before the new start, which attaches its listeners to the replaced modules.
    await mw.uninitialize();
    await start(tell, reason);
  });
  customer.on(CustomerEvent.ProfileChoiceRequired, () => tell({step: Step.Profiles}));
  customer.on(CustomerEvent.TooManyDevices, () => fail(new Error(ErrorType.TooManyDevices)));
  subscriptions.on(SubscriptionEvent.RenewSubscriptionRequired, () => tell({step: Step.RenewSubscription}));
  mw.on(MWEvent.initializationFailed, fail);
  mw.on(MWEvent.initialized, () => tell({step: Step.Ready}));
};

const start = async (tell: Tell, reason?: Error): Promise<void> => {
  // Comes before initialization, so that no event raised during it is missed.
  follow(tell);
  mw.cms.setSupportedStylingVersion(paletteVersion);
  mw.cms.setSupportedTranslationsVersion(translationsVersion);
  try {
    await mw.initialize();
    await mw.cms.initialize();
    await initializeLanguage({loadTranslationOpts: {force: true}});
  } catch (problem) {
    // Ends the start here, as a login needs an initialized middleware.
    tell({step: Step.Failed, error: asError(problem)});
    return;
  }
  // Without a saved login, or with a refused one, an event asks for the next.
  await mw.bo.autologin().catch(() => undefined);
  // The new listeners know no earlier error, so the reason for the logout is told last, over
  // whatever step autologin led to.
  if (reason) tell({step: Step.SignIn, error: reason});
};

if (testAutomationFeatures.exposeMiddleware) Object.assign(globalThis, {mw});

/** Where the session stands, told by the middleware's own events. */
export function useSession(): Session {
  const [session, setSession] = useState<Session>({step: Step.Loading});
  useEffect(() => {
    // Runs once per mount; the setter stays valid through later logouts.
    void start(setSession);
  }, []);
  return session;
}
