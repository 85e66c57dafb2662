/*
 * Turns each configured stage into a form stage, that is a number of steps and a function that
 * draws one, and hands them all to a single Form. useRegistrationProgress keeps the position, the
 * account and the loading state. The stage components receive nextStage or onLoginSuccess from it
 * to report that they are done, and the Form follows its stageIndex.
 */
import {useTranslation} from 'react-i18next';
import {Form} from '@/components/form/Form';
import type {FormConfig, FormStage} from '@/components/form/FormConfig';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {ZelvoInteractiveController} from '@/components/kit/focus';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {Spinner} from '@/components/login/Spinner';
import {buttonTextPostProcessor} from '@/components/payments/shared/FormButton';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';
import {mw} from '@/mw/mw';
import {
  getSubSteps,
  isSelectPackageRegistrationStage,
  type RegistrationFormConfiguration,
  type RegistrationStage,
} from './model/formConfiguration';
import {getStepEventNames} from './model/getStepEventNames';
import {getSelectPackageSteps} from './payment/getSelectPackageSteps';
import {CreateAccountStage, type CreateAccountHandlers} from './stages/CreateAccountStage';
import {UpdateAccountStage} from './stages/UpdateAccountStage';
import type {ReadOrLeave} from './useRegistrationExits';
import {useRegistrationProgress} from './useRegistrationProgress';

// Fetched only when it is due, it would cost who is in a dead spot then the page, and what he has typed.
const SelectPackageFormStage = loadDialog(
  async () => (await import('./payment/SelectPackageFormStage')).SelectPackageFormStage,
  <Spinner />,
);

/**
 * The inherited handlers are not used here; they go on to CreateAccountStage.
 */
interface Props extends CreateAccountHandlers {
  configuration: RegistrationFormConfiguration;
  onClose: () => void;
  readOrLeave: ReadOrLeave;
  /**
   * Handed to useRegistrationProgress and not called in this component.
   */
  finishRegistration: (consentStates?: ConsentsStates) => Promise<void>;
  /**
   * RegistrationScreen answers false while the keyboard or an input has the focus, and true once
   * it has acted on the press.
   */
  onBackButtonPressed: () => boolean;
  onStepIndexChanged: () => void;
}

/** Turns the operator's stages into one form. */
export function RegistrationForm(props: Props) {
  const {configuration: formConfiguration, onClose, finishRegistration, onUnexpectedError} = props;
  const {readOrLeave, onLoginError} = props;
  const {onAccountAlreadyActive, onAccountAlreadyExist, onAccountNotActivated} = props;
  const {t} = useTranslation();
  // They say in how many steps a plan is paid.
  usePaymentMethodsKnown();
  const {stages} = formConfiguration;
  // The stageIndex points into this same array, so the form stages built from it below must keep
  // its order and length.
  const {stageIndex, account, isResumed, isLoading, nextStage, onLoginSuccess} = useRegistrationProgress(
    stages,
    finishRegistration,
    readOrLeave,
  );

  const toFormStage = (stage: RegistrationStage): FormStage => {
    if (isSelectPackageRegistrationStage(stage)) {
      return {
        steps: getSelectPackageSteps(),
        customInitialization: true,
        // The account goes in as it is, even if it is still undefined, whereas the update stage
        // further down draws nothing without one.
        component: step => (
          <SelectPackageFormStage
            {...step}
            account={account}
            onNextStage={nextStage}
            onCancel={onClose}
            onUnexpectedError={onUnexpectedError}
            readOrLeave={readOrLeave}
          />
        ),
      };
    }
    // Package selection has returned above, so what remains has a configuration from which the
    // sub-steps are counted.
    const {action, configuration} = stage;
    const isCreation = action === RegistrationStepAction.CreateAccount;
    // A result step is due in a stage whose action is that of the last stage, and in account
    // creation whenever automatic activation is off.
    const displayResult =
      stages.at(-1)?.action === action || (isCreation && !formConfiguration.autoActivationEnabled);
    // The flag counts as one step or none: three sub-steps make 4 with a result and 3 without. The
    // stage component gets the same displayResult, so that what it draws agrees with this count.
    const steps = getSubSteps(configuration).length + Number(displayResult);
    const shared = {configuration, displayResult, onUnexpectedError, onCancel: onClose};
    if (isCreation) {
      // Logging in and finding an existing or inactive account concern creation alone, so the
      // update stage doesn't get these.
      const handlers = {
        readOrLeave,
        onLoginSuccess,
        onLoginError,
        onAccountAlreadyActive,
        onAccountAlreadyExist,
        onAccountNotActivated,
      };
      return {
        steps,
        component: step => (
          <CreateAccountStage {...step} {...shared} {...handlers} formConfiguration={formConfiguration} />
        ),
      };
    }
    return {
      steps,
      customInitialization: true,
      // Draws nothing until there is an account, since UpdateAccountStage is given one that is
      // certain to exist.
      component: step =>
        account && (
          <UpdateAccountStage
            {...step}
            {...shared}
            account={account}
            registrationResumed={isResumed}
            onNextStage={nextStage}
          />
        ),
    };
  };
  // Built anew at each render, so the step functions close over the current account and handlers.
  // Keeping it from an earlier render would leave the steps with an outdated account.
  const formConfig: FormConfig = {
    stages: stages.map(toFormStage),
    gtmEventNames: getStepEventNames(stages, mw.configuration.gtmEventNamePrefix),
  };

  // The Form is not mounted while isLoading holds, so whatever it keeps in its own state starts
  // afresh afterwards.
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      {isLoading ? (
        <Spinner />
      ) : (
        <Form
          formConfig={formConfig}
          stageIndex={stageIndex}
          title={t('registration.registration', {postProcess: buttonTextPostProcessor})}
          onBackButtonPressed={props.onBackButtonPressed}
          onStepIndexChanged={props.onStepIndexChanged}
        />
      )}
    </ZelvoInteractiveController>
  );
}
