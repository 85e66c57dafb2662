import {useContext, useMemo} from 'react';
import {AppContext, type Credentials} from '@/components/app/AppContext';
import {FormConsentsSection} from '@/components/form/consents/FormConsentsSection';
import {Spinner} from '@/components/login/Spinner';
import {
  AccountNotActivatedError,
  Error,
  ErrorType,
  ValidationError,
  ValidationErrorCode,
} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useSafeAwait} from '@/foundation/hooks';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import {mw} from '@/mw/mw';
import {
  getKeysWithNonEmptyValues,
  getUsernameFromRegistrationData,
  prepareAccountData,
  prepareAccountValidationData,
  prepareFormConfigData,
  type FormValues,
} from '../model/accountData';
import {isActiveAccountAlreadyExistsError, isInactiveAccountAlreadyExistsError} from '../model/fieldChecks';
import {getSubSteps, type RegistrationFormConfiguration} from '../model/formConfiguration';
import {FormValidationError} from '../model/formErrors';
import type {ReadOrLeave} from '../useRegistrationExits';
import {awaitedActivation} from './awaitedActivation';
import {CreateAccountStageResult} from './CreateAccountStageResult';
import {RegistrationFormStage, type AccountStageProps} from './RegistrationFormStage';
import {useRegistrationConsents} from './useRegistrationConsents';
import {useRegistrationLogin} from './useRegistrationLogin';

const TAG = 'CreateAccountStage';

const emailExists: string = ValidationErrorCode.InactiveAccountWithEmailExists;
const showUsernameErrorsAtEmail = (field: string) => (field === 'username' ? 'email' : undefined);

export interface CreateAccountHandlers {
  /** Where it may have passed, "OK" tries again. */
  onLoginError: (tryAgain?: () => void) => void;
  onAccountAlreadyActive: () => void;
  onAccountAlreadyExist: (emailOrUsername: string) => void;
  /** The letter that activates the account waits for its reader. Resolves when he wants to try again. */
  onAccountNotActivated: (username: string) => Promise<void>;
  onUnexpectedError: (error: unknown) => void;
}

interface Props extends AccountStageProps, CreateAccountHandlers {
  formConfiguration: RegistrationFormConfiguration;
  displayResult: boolean;
  readOrLeave: ReadOrLeave;
  onLoginSuccess: (consentStates: ConsentsStates) => Promise<void>;
}

/** Asks for the new account's data and consents, registers it and signs in to it. */
export function CreateAccountStage(props: Props) {
  const {formConfiguration, configuration, displayResult, stepIndex, onUnexpectedError} = props;
  const {volatileCredentials, setVolatileCredentials} = useContext(AppContext);
  const safeAwait = useSafeAwait();
  const signIn = useRegistrationLogin();
  const {consents, states, areMandatoryAccepted, answer} = useRegistrationConsents(props.readOrLeave);
  const initialData = useMemo(() => prepareFormConfigData(configuration.fields), [configuration]);
  const awaitsActivation = displayResult && !formConfiguration.autoActivationEnabled;
  useEffectOnce(() => {
    if (!awaitsActivation) return;
    safeAwait(awaitedActivation.read()).then(username => {
      if (!username) return;
      setVolatileCredentials({username});
      props.changeStep(getSubSteps(configuration).length);
    }, doNothing);
  });
  if (!consents) return <Spinner />;

  const getUsername = (values: FormValues) => getUsernameFromRegistrationData(formConfiguration, values);

  /** Reports what is no matter for the inputs; answers what the step is to fail with. */
  const explainRefusal = (error: unknown, values: FormValues): unknown => {
    if (!(error instanceof ValidationError)) {
      onUnexpectedError(error);
      return error;
    }
    const inactive = error.errors.find(isInactiveAccountAlreadyExistsError);
    if (error.errors.some(isActiveAccountAlreadyExistsError)) props.onAccountAlreadyActive();
    else if (!inactive) return new FormValidationError(error.errors);
    else
      props.onAccountAlreadyExist(
        (inactive.errorCode === emailExists ? values.email : getUsername(values)) ?? '',
      );
    return error;
  };
  const validate = async (values: FormValues) => {
    try {
      const account = {...prepareAccountValidationData(configuration, values), username: getUsername(values)};
      await safeAwait(mw.customer.validate(account));
    } catch (error) {
      throw explainRefusal(error, values);
    }
  };

  /** The screen says why it has failed; after what may pass the card still stands. */
  const goOn = async () => {
    try {
      await safeAwait(props.onLoginSuccess(states));
    } catch (error) {
      if (!isPassingError(error)) props.onLoginError();
    }
  };
  const login = async ({username, password}: Credentials, isLastTry = false): Promise<void> => {
    if (!username || !password) {
      onUnexpectedError(new Error(ErrorType.UnknownError, 'Failed to login due to incomplete credentials'));
      return;
    }
    try {
      await signIn({username, password});
    } catch (error) {
      Log.error(TAG, 'Failed to perform autologin:', error);
      const isInactive = error instanceof AccountNotActivatedError;
      if (isInactive) await safeAwait(props.onAccountNotActivated(error.username));
      else if (isLastTry || isRefusal(error)) return props.onLoginError();
      else await safeAwait(new Promise<void>(props.onLoginError));
      return login({username, password}, !isInactive);
    }
    return goOn();
  };
  const loginFromResult = async () => {
    if (mw.bo.isLoggedIn) await goOn();
    else if (volatileCredentials?.password) await login(volatileCredentials);
    // The page was loaded anew, and his password is written down nowhere.
    else if (volatileCredentials) props.onCancel();
    else
      onUnexpectedError(
        new Error(ErrorType.UnknownError, 'Login failed due to missing credentials in AppContext'),
      );
  };

  const submit = async (data: FormValues) => {
    Log.debug(TAG, 'createAccount: filled inputs:', getKeysWithNonEmptyValues(data));
    const username = getUsername(data);
    const accountData = {...prepareAccountData(configuration, data), username};
    const userConsents = Object.fromEntries([...states].map(([{name}, accepted]) => [name, accepted]));
    try {
      await safeAwait(mw.customer.register({accountData, userConsents}));
    } catch (error) {
      // The address was free when its page was left, and may have been taken since, in another tab say.
      if (explainRefusal(error, data) instanceof FormValidationError) onUnexpectedError(error);
      throw error;
    }
    const credentials = {username: username ?? '', password: data.password};
    setVolatileCredentials(credentials);
    if (!displayResult) await login(credentials);
  };

  const renderResult = () => (
    <CreateAccountStageResult
      hasFurtherSteps={!props.isLastStage}
      autoActivation={formConfiguration.autoActivationEnabled}
      username={volatileCredentials?.username}
      onLogin={loginFromResult}
    />
  );
  return (
    <RegistrationFormStage
      {...props}
      initialData={initialData}
      fieldKeyErrorMapper={formConfiguration.emailAsUsername ? showUsernameErrorsAtEmail : undefined}
      nextDisabled={stepIndex === 0 && !areMandatoryAccepted}
      onValidate={validate}
      onSubmit={submit}
      renderResult={displayResult ? renderResult : undefined}
    >
      {stepIndex === 0 && consents.length > 0 && (
        <FormConsentsSection
          consents={consents}
          initialConsentStates={states}
          onConsentSelectionChange={answer}
        />
      )}
    </RegistrationFormStage>
  );
}
