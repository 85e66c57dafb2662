import {useRef, useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {formStyles, mainButtonTheme} from '@/components/form/formStyles';
import {Input} from '@/components/form/Input';
import {createStyles} from '@/components/kit/styling';
import {buttonTextPostProcessor, FormButton} from '@/components/payments/shared/FormButton';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isMobileBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {FormValues} from '../model/accountData';
import {FormValidationError} from '../model/formErrors';
import {
  checkFields,
  getErrorTexts,
  readInputs,
  type FieldKeyMapper,
  type FormField,
} from '../model/formFields';

const TAG = 'FormDefaultStep';

const styles = createStyles({
  buttons: {...formStyles.column, marginTop: dimensions.margins.small},
  cancel: {marginTop: dimensions.formButton.marginTop + dimensions.margins.large},
});

interface Props {
  fields: readonly FormField[];
  /** The values of the whole stage; the inputs read theirs once. */
  data: FormValues;
  onValueChanged: (dataKey: string, value: string) => void;
  /** Rejects with a `FormValidationError` for what is to be shown under the inputs. */
  validator: (values: FormValues) => Promise<unknown>;
  errorPrefix: string;
  fieldKeyErrorMapper?: FieldKeyMapper | undefined;
  stepOptions: {isFirst: boolean; isSubmit: boolean};
  nextDisabled?: boolean | undefined;
  onNext: (values: FormValues) => Promise<unknown>;
  onBack: () => void;
  onCancel?: (() => void) | undefined;
  children?: ReactNode;
}

/** One page of inputs, checked here and by the back office before it is left. */
export function FormDefaultStep(props: Props) {
  const {fields, data, stepOptions, nextDisabled, onBack, onCancel} = props;
  const {t, i18n} = useTranslation();
  const safeAwait = useSafeAwait();
  const [errors, setErrors] = useState<ReadonlyMap<string, string>>(new Map());
  const [isBusy, setBusy] = useState(false);
  // A second press may come before the button is drawn as disabled.
  const isRunning = useRef(false);

  const validate = async (values: FormValues): Promise<boolean> => {
    try {
      const faults = checkFields(fields, values);
      if (faults.length > 0) throw new FormValidationError(faults);
      await safeAwait(props.validator(values));
      return true;
    } catch (error) {
      if (error instanceof FormValidationError) {
        Log.warn(TAG, 'onNext: Validation error', error);
        setErrors(getErrorTexts(error.errors, props.errorPrefix, i18n, props.fieldKeyErrorMapper));
      } else {
        Log.error(TAG, 'onNext: Unexpected error', error);
      }
      return false;
    }
  };
  const next = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    const values = readInputs(fields, data);
    try {
      if (await validate(values)) await safeAwait(props.onNext(values));
    } catch (error) {
      Log.error(TAG, 'onNext: Error while switching to next step', error);
    }
    isRunning.current = false;
    setBusy(false);
  };
  const change = (dataKey: string, value: string) => {
    props.onValueChanged(dataKey, value);
    setErrors(last => new Map([...last].filter(([key]) => key !== dataKey)));
  };

  const getButton = (name: 'submit' | 'next' | 'back' | 'cancel') => ({
    testID: `button_${name}`,
    text: t(`common.${name}`, {postProcess: buttonTextPostProcessor}),
    disabled: isBusy,
  });
  return (
    <>
      {fields.map(({validator: _validator, read: _read, ...field}, index) => (
        <Input
          key={field.dataKey}
          {...field}
          initialValue={data[field.dataKey]}
          error={errors.get(field.dataKey)}
          autoFocus={isMobileBrowser && index === 0}
          hasTVPreferredFocus={index === 0}
          onValueChanged={value => change(field.dataKey, value)}
        />
      ))}
      {props.children}
      <View style={styles.buttons}>
        <FormButton
          {...getButton(stepOptions.isSubmit ? 'submit' : 'next')}
          positive
          theme={mainButtonTheme}
          disabled={nextDisabled}
          loading={isBusy}
          onPress={() => void next()}
        />
        {!stepOptions.isFirst && <FormButton {...getButton('back')} onPress={onBack} />}
        {onCancel && <FormButton {...getButton('cancel')} onPress={onCancel} style={styles.cancel} />}
      </View>
    </>
  );
}
