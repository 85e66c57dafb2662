/*
 * Decides how someone signs up and hosts the result: the operator's page, the configured form, or
 * no step at all for a signed-in user who has nothing left to fill in. The road begins as Loading;
 * start reads the configuration once after mounting and sets the road, and the render draws the
 * matching branch. Errors, leaving and finishing go through useRegistrationExits, which the
 * external page and the form share. The popups for an inactive account and for logging out have
 * state of their own and lie beside the branches.
 */
import {useContext, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {AppContext} from '@/components/app/AppContext';
import {assets} from '@/components/brand/assets';
import {ZelvoLogo} from '@/components/brand/ZelvoLogo';
import {MobileBackButtonManager} from '@/components/header/MobileBackButtonManager';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {ErrorPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '@/components/login/AccountAlreadyRegisteredPopup';
import {Spinner} from '@/components/login/Spinner';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {LogoutOverlay} from '@/components/settings/LogoutOverlay';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useOnNavigationDidFocus, useSafeAwait} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {platform} from '@/mw/configuration/environment';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';
import {mw} from '@/mw/mw';
import {AccountRegistrationType} from '@/packages/brand/current';
import {ExternalRegistration} from './external/ExternalRegistration';
import {
  createRegistrationFormConfiguration,
  type RegistrationFormConfiguration,
} from './model/formConfiguration';
import {RegistrationForm} from './RegistrationForm';
import {useBrowserBack} from './useBrowserBack';
import {useRegistrationExits} from './useRegistrationExits';

const TAG = 'RegistrationScreen';
const {margins, registration} = dimensions;

const styles = createStyles({
  content: {
    flexGrow: 1,
    paddingHorizontal: margins.xxLarge,
    paddingVertical: isMobile ? margins.xxLarge : margins.medium,
  },
  logo: {...registration.logo, alignSelf: 'center', marginBottom: margins.medium},
  form: {flexGrow: 1},
});

enum RegistrationScreenState {
  Loading = 0,
  ExternalRegistration = 1,
  Form = 2,
}
/**
 * Shortens the values only. A constant can't qualify a type, so the type declarations spell out
 * the enum's full name.
 */
const State = RegistrationScreenState;

/**
 * The state tells the variants apart, so url and configuration can be read only in the branch
 * where they exist.
 */
type Road =
  | {state: RegistrationScreenState.Loading}
  | {state: RegistrationScreenState.ExternalRegistration; url: string}
  | {state: RegistrationScreenState.Form; configuration: RegistrationFormConfiguration};

/**
 * Drives AccountAlreadyRegisteredPopup: with tryAgain it is of the Login type and offers another
 * attempt, without it of the Registration type.
 */
interface InactiveAccount {
  emailOrUsername: string;
  /** Of an account that was made just now. */
  tryAgain?: () => void;
}

/** Nothing for a signed-in user of whom nothing more is asked. */
async function readRoad(): Promise<Road | undefined> {
  const answer = await boProxy.bo.getRegistrationConfiguration();
  const configuration = createRegistrationFormConfiguration(answer, platform);
  const {stages, externalRegistrationUrl: url} = configuration;
  if (mw.bo.isLoggedIn) {
    // Someone signed in already has an account, so creation stages don't count. CreateAccount
    // alone, or no stage at all, is complete; any other stage opens the form.
    const isComplete = stages.every(({action}) => action === RegistrationStepAction.CreateAccount);
    return isComplete ? undefined : {state: State.Form, configuration};
  }
  // The operator's page takes precedence over the form, but only for someone not signed in, as the
  // case above has already returned.
  if (url) return {state: State.ExternalRegistration, url};
  // Without an account the other stages have nothing to work on, so creation must come first. An
  // empty list fails this test too and ends in the error below.
  if (stages[0]?.action === RegistrationStepAction.CreateAccount) return {state: State.Form, configuration};
  throw new Error(ErrorType.NotSupported, 'No step of the registration creates an account');
}

/** Signing up: on the operator's own page, or in the form that the operator has configured. */
export function RegistrationScreen() {
  const {t} = useTranslation();
  const {loginAnonymously, setVolatileCredentials} = useContext(AppContext);
  const safeAwait = useSafeAwait();
  const exits = useRegistrationExits();
  const {showError, failAndLeave, openCredentials, leave, finishRegistration} = exits;
  const [road, setRoad] = useState<Road>({state: State.Loading});
  const [inactiveAccount, setInactiveAccount] = useState<InactiveAccount | undefined>(undefined);
  const [isLogoutVisible, setLogoutVisible] = useState(false);
  const scrollView = useRef<ScrollView>(null);
  const [onFormReady, focusForm] = useFocusParent();
  useOnNavigationDidFocus(focusForm);
  // Takes effect only while the form is on view. The function it returns is called when the back
  // button leads to the credentials.
  const releaseBrowserBack = useBrowserBack(road.state === State.Form);

  const start = async () => {
    // readRoad throws when no step creates an account, and the request may fail as well; both
    // happen inside readOrLeave, which has the texts to show.
    const chosen = await safeAwait(
      exits.readOrLeave('Registration configuration fetch error', readRoad, {
        title: t('registration.errors.configuration.title'),
        message: t('registration.errors.configuration.message'),
      }),
    );
    // No road is readRoad's answer for a signed-in user with nothing left to do, so registration
    // is finished without drawing a form.
    if (chosen) return setRoad(chosen);
    Log.debug(TAG, 'No additional registration steps are required, finishing registration');
    // Catches a failure of the final step, which would otherwise be an unhandled rejection, since
    // the effect drops the promise of start.
    return finishRegistration().catch(failAndLeave);
  };
  useEffectOnce(() => {
    // Comes before any request: with a type other than Full the configuration is not even read.
    if (mw.configuration.registrationType !== AccountRegistrationType.Full) {
      Log.error(TAG, 'Account registration is disabled in configuration');
      leave();
      return;
    }
    // Placed after the early return, so a disabled registration leaves the header's back button
    // untouched.
    if (isMobile) MobileBackButtonManager.hide();
    void start();
  });

  const onBackButtonPressed = () => {
    // False says that the press was not handled here, so someone who is typing is not taken off
    // the form.
    if (mw.system.isKeyboardFocused() || mw.system.isInputFocused()) return false;
    // Who is signed in has an account but may not have finished, so going back offers to log out.
    // Anyone else is taken to the credentials.
    if (mw.bo.isLoggedIn) setLogoutVisible(true);
    else {
      releaseBrowserBack();
      openCredentials();
    }
    return true;
  };
  const onAccountRegistered = (username: string) => {
    Log.debug(TAG, 'onExternalRegistrationCompleted: username:', username);
    // The external page may report no name, which arrives as an empty text. Passing undefined then
    // avoids handing on credentials with a blank username.
    setVolatileCredentials(username ? {username} : undefined);
    leave();
  };
  const browseAsGuest = () => {
    // The external page can ask for guest mode whatever the configuration says, so the permission
    // is checked on arrival.
    if (!mw.configuration.isGuestBrowsingEnabled) {
      failAndLeave(new Error(ErrorType.NotSupported, 'Guest browsing is not supported'));
      return;
    }
    // A failure is only logged and the road stays the same, so the external page remains on view.
    loginAnonymously().catch((failure: unknown) =>
      Log.error(TAG, 'browseAsGuest: error during anonymous login', failure),
    );
  };

  return (
    <ZelvoScreen
      testID="screen_registration"
      showLiveChat
      shouldUnblockIdleActionsOnAppear={false}
      onBackButtonPressed={onBackButtonPressed}
    >
      {road.state === State.Loading && <Spinner />}
      {road.state === State.ExternalRegistration && (
        <ExternalRegistration
          url={road.url}
          onAccountRegistered={onAccountRegistered}
          onRegistrationCancelled={leave}
          onBrowseAsGuest={browseAsGuest}
          onError={failure => {
            // Takes the failed page down and puts the spinner in its place while failAndLeave
            // deals with the error.
            setRoad({state: State.Loading});
            failAndLeave(failure);
          }}
        />
      )}
      {road.state === State.Form && (
        <ScrollView
          ref={scrollView}
          bounces={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          <ZelvoLogo
            pictureUrl={assets.common[isMobile ? 'mobileHeaderLogo' : 'loginScreenLogo']}
            style={styles.logo}
          />
          <FocusParent rememberLastFocused onReady={onFormReady} style={styles.form}>
            <RegistrationForm
              configuration={road.configuration}
              finishRegistration={finishRegistration}
              onClose={leave}
              onUnexpectedError={exits.onUnexpectedError}
              readOrLeave={exits.readOrLeave}
              onAccountAlreadyExist={emailOrUsername => setInactiveAccount({emailOrUsername})}
              onAccountNotActivated={emailOrUsername =>
                new Promise(tryAgain => setInactiveAccount({emailOrUsername, tryAgain}))
              }
              onAccountAlreadyActive={() =>
                showError({
                  title: t('registration.registrationResult.error.title'),
                  message: t('registration.errors.accountAlreadyActive'),
                })
              }
              onLoginError={goOn => showError({message: t('registration.errors.autologinError'), goOn})}
              onBackButtonPressed={onBackButtonPressed}
              onStepIndexChanged={() => scrollView.current?.scrollTo({y: 0, animated: false})}
            />
          </FocusParent>
        </ScrollView>
      )}
      <ErrorPopup error={exits.error} onClose={exits.closeError} />
      <AccountAlreadyRegisteredPopup
        visible={inactiveAccount !== undefined}
        type={AccountAlreadyRegisteredPopupType[inactiveAccount?.tryAgain ? 'Login' : 'Registration']}
        emailOrUsername={inactiveAccount?.emailOrUsername ?? ''}
        onTryLoginAgain={
          inactiveAccount?.tryAgain &&
          (() => {
            // The callback holds the account of its own render, so tryAgain is still at hand on
            // the next line after the state has been cleared.
            setInactiveAccount(undefined);
            // Resolves the promise that onAccountNotActivated gave to the form, and whatever
            // awaits it goes on.
            inactiveAccount.tryAgain?.();
          })
        }
        onClose={() => {
          // If the form is waiting on tryAgain, its promise stays unsettled here: closing means no
          // further attempt, and the credentials open instead.
          setInactiveAccount(undefined);
          openCredentials();
        }}
      />
      <LogoutOverlay visible={isLogoutVisible} onClose={() => setLogoutVisible(false)} onLogout={leave} />
    </ZelvoScreen>
  );
}

export default RegistrationScreen;
