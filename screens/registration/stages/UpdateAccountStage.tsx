import {useLayoutEffect, useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {RegistrationStageResult} from '@/components/form/RegistrationStageResult';
import {Spinner} from '@/components/login/Spinner';
import {buttonTextPostProcessor} from '@/components/payments/shared/FormButton';
import {ValidationError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useFunction, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {mw} from '@/mw/mw';
import {
  getKeysWithNonEmptyValues,
  prepareAccountData,
  prepareAccountValidationData,
  prepareFormConfigData,
  type FormValues,
} from '../model/accountData';
import {getSubSteps} from '../model/formConfiguration';
import {FormValidationError} from '../model/formErrors';
import {RegistrationFormStage, type AccountStageProps} from './RegistrationFormStage';

function UpdateAccountStageResult({
  hasFurtherStep,
  onNext,
}: {
  hasFurtherStep: boolean;
  onNext: () => Promise<void>;
}) {
  const {t} = useTranslation();
  const button = hasFurtherStep ? 'common.next' : 'registration.updateResult.success.startWatching';
  return (
    <RegistrationStageResult
      title={t('registration.updateResult.success.title')}
      message={t('registration.updateResult.success.message')}
      buttonText={t(button, {postProcess: buttonTextPostProcessor})}
      onButtonPress={onNext}
    />
  );
}

interface Props extends AccountStageProps {
  account: AccountData;
  displayResult: boolean;
  registrationResumed: boolean;
  onNextStage: () => Promise<void>;
  onUnexpectedError: (error: unknown) => void;
}

/** Completes the data of the signed-in account; a resumed registration goes on where something lacks. */
export function UpdateAccountStage(props: Props) {
  const {configuration, account, displayResult, registrationResumed, onNextStage, onUnexpectedError} = props;
  const safeAwait = useSafeAwait();
  const initialData = useMemo(
    () => prepareFormConfigData(configuration.fields, account),
    [configuration, account],
  );
  const {redirectResult} = useRouteParams();
  const [firstStep, setFirstStep] = useState(() => {
    // Whoever is back from the bank has been here, though the account never tells his PIN.
    if (registrationResumed && redirectResult && !props.isLastStage) return -1;
    return registrationResumed
      ? getSubSteps(configuration).findIndex(({fields}) => fields.some(({code}) => !initialData[code]))
      : 0;
  });
  const start = useFunction(() => {
    if (firstStep < 0) onNextStage().catch(() => setFirstStep(0));
    else props.changeStep(firstStep);
  });
  useLayoutEffect(() => start(), [start, firstStep]);
  if (firstStep < 0) return <Spinner />;

  const validate = async (values: FormValues) => {
    try {
      await safeAwait(mw.customer.validate(prepareAccountValidationData(configuration, values)));
    } catch (error) {
      if (error instanceof ValidationError) throw new FormValidationError(error.errors);
      onUnexpectedError(error);
      throw error;
    }
  };
  const submit = async (data: FormValues) => {
    Log.info('UpdateAccountStage', 'Updating account, filled inputs:', getKeysWithNonEmptyValues(data));
    try {
      await safeAwait(mw.customer.update(prepareAccountData(configuration, data)));
    } catch (error) {
      onUnexpectedError(error);
      throw error;
    }
    if (!displayResult) await onNextStage();
  };
  const renderResult = () => (
    <UpdateAccountStageResult hasFurtherStep={!props.isLastStage} onNext={onNextStage} />
  );

  return (
    <RegistrationFormStage
      {...props}
      initialData={initialData}
      onValidate={validate}
      onSubmit={submit}
      renderResult={displayResult ? renderResult : undefined}
    />
  );
}
