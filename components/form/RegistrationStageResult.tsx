/*
 * Fills FormResult with a picture of success or failure and a main button below the text. The
 * button takes the first focus on a television, and any additional button follows it.
 */
import type {ReactNode} from 'react';
import {FormButton} from '@/components/payments/shared/FormButton';
import {verifyEmailFailureSvg, verifyEmailSuccessSvg} from '@/components/verifyEmail/illustrations';
import {useAsyncCallback} from '@/foundation/hooks';
import {FormResult} from './FormResult';
import {formStyles, mainButtonTheme} from './formStyles';

/**
 * The column of the main button; an additional button with this style lines up with it.
 */
export const buttonStyle = formStyles.column;

interface Props {
  title: string;
  message?: string | undefined;
  buttonText: string;
  error?: boolean | undefined;
  /** The button is busy until it settles; a failure is the owner's to show. */
  onButtonPress: () => Promise<unknown>;
  confirmComponent?: ReactNode;
  additionalButton?: ReactNode;
}

/** The card that ends a stage of signing up. */
export function RegistrationStageResult({
  buttonText,
  error = false,
  onButtonPress,
  additionalButton,
  ...card
}: Props) {
  // Supplies the loading state for the button. The press handler drops the promise that callback
  // returns, so nothing here waits for the outcome.
  const {isLoading, callback} = useAsyncCallback(onButtonPress);
  return (
    <FormResult {...card} image={error ? verifyEmailFailureSvg : verifyEmailSuccessSvg}>
      <FormButton
        testID="button_stage_result"
        positive
        theme={mainButtonTheme}
        text={buttonText}
        loading={isLoading}
        hasTvPreferredFocus
        onPress={() => void callback()}
        style={buttonStyle}
      />
      {additionalButton}
    </FormResult>
  );
}
