import {useEffect, useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import type {FormStageProps} from '@/components/form/FormConfig';
import {useChangeEffect, useSafeAwait} from '@/foundation/hooks';
import type {FormValues} from '../model/accountData';
import {getSubSteps, type StageConfiguration} from '../model/formConfiguration';
import {toFormFields, type FieldKeyMapper} from '../model/formFields';
import {FormDefaultStep} from './FormDefaultStep';

/** What both account stages are given and hand on. */
export interface AccountStageProps extends FormStageProps {
  configuration: StageConfiguration;
  onCancel: () => void;
}

interface Props extends AccountStageProps {
  initialData: FormValues;
  fieldKeyErrorMapper?: FieldKeyMapper | undefined;
  /** Hears the values of one sub step. */
  onValidate: (values: FormValues) => Promise<unknown>;
  /** Hears those of all. */
  onSubmit: (data: FormValues) => Promise<unknown>;
  renderResult?: (() => ReactNode) | undefined;
  nextDisabled?: boolean | undefined;
  /** Under the inputs of every sub step. */
  children?: ReactNode;
}

/** Collects the values of a stage over its sub steps, submits them on the last, then shows the result. */
export function RegistrationFormStage(props: Props) {
  const {configuration, initialData, stepIndex, changeStep, setBackBlocked, renderResult} = props;
  const {i18n} = useTranslation();
  const safeAwait = useSafeAwait();
  const [data, setData] = useState(initialData);
  const [isSubmitting, setSubmitting] = useState(false);
  useChangeEffect(() => setData(initialData), [initialData]);

  const subSteps = getSubSteps(configuration);
  const subStep = subSteps[stepIndex];
  const isSubmit = stepIndex === subSteps.length - 1;
  // What has been sent must not be edited and sent again.
  const isBackBlocked = !subStep || isSubmitting;
  useEffect(() => setBackBlocked(isBackBlocked), [isBackBlocked, setBackBlocked]);
  if (!subStep) return renderResult?.();

  const onNext = async (values: FormValues) => {
    const collected = {...data, ...values};
    setData(collected);
    if (isSubmit) {
      setSubmitting(true);
      await safeAwait(props.onSubmit(collected)).finally(() => setSubmitting(false));
    }
    if (!isSubmit || renderResult) changeStep(stepIndex + 1);
  };
  return (
    <FormDefaultStep
      key={stepIndex}
      fields={toFormFields(subStep.fields, i18n)}
      data={data}
      onValueChanged={(dataKey, value) => setData(last => ({...last, [dataKey]: value}))}
      validator={props.onValidate}
      errorPrefix="registration.errors"
      fieldKeyErrorMapper={props.fieldKeyErrorMapper}
      stepOptions={{isFirst: stepIndex === 0, isSubmit}}
      nextDisabled={props.nextDisabled}
      onNext={onNext}
      onBack={() => changeStep(stepIndex - 1)}
      onCancel={props.onCancel}
    >
      {props.children}
    </FormDefaultStep>
  );
}
