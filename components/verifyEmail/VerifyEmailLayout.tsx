/*
 * Draws the step in which a mailed code is typed and handed to onContinue. The code is the only
 * state kept here: errors, the toast and the sending belong to the caller and come back as props.
 * A change of the code clears a shown error through clearError.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FocusableTextInput} from '@/components/kit/inputs';
import {createStyles} from '@/components/kit/styling';
import {Toast} from '@/components/toast/Toast';
import {ToastPosition, type ToastConfig} from '@/components/toast/ToastConfig';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {Step, StepButton, StepButtons, StepField, StepText} from './stepPieces';

/**
 * The input is cut to this length and the continue button is disabled below it, so a code that is
 * handed over has exactly six characters, blanks not counted.
 */
export const verificationCodeLength = 6;

/**
 * The area keeps its height without a toast too, so the buttons that may follow it do not jump.
 */
const styles = createStyles({
  toastArea: {height: 45, alignSelf: 'stretch'},
  toast: isBigScreen ? {} : {bottom: 125},
});

interface Props {
  title: string;
  inputPrompt: string;
  resendPrompt: string;
  resendLabel: string;
  validationError: boolean;
  /**
   * Drawn only while validationError is true, though on its own it is enough to have clearError
   * called.
   */
  errorMessage: string;
  toastConfig: ToastConfig | undefined;
  onContinue: (code: string) => void;
  onCancel: () => void;
  onResendPress: () => void;
  onCloseToast: () => void;
  clearError: () => void;
}

/** Takes the one-time code that has been mailed. */
export function VerifyEmailLayout({validationError, errorMessage, ...props}: Props) {
  const {t} = useTranslation();
  const [code, setCode] = useState('');
  // Watches the cleaned code: a typed blank or a seventh digit leaves it as it was, and the error
  // stays.
  useChangeEffect(() => {
    if (validationError || errorMessage) props.clearError();
  }, [code]);

  // Stands right under the input on big screens, and last in the column on the others.
  const buttons = (
    <StepButtons>
      <StepButton text={t('common.cancel')} onPress={props.onCancel} />
      <StepButton
        text={t('common.continue')}
        disabled={code.length < verificationCodeLength}
        onPress={() => props.onContinue(code)}
      />
    </StepButtons>
  );
  return (
    <Step>
      <StepText isTitle>{props.title}</StepText>
      <StepText>{props.inputPrompt}</StepText>
      <StepField error={validationError ? errorMessage : ''}>
        <FocusableTextInput
          testID="input_verification_code"
          textAlign="center"
          placeholder="000000"
          validationError={validationError}
          inputProps={{autoComplete: 'one-time-code', value: code}}
          // Copied from the letter it may have blanks.
          onChangeText={text => setCode(text.replace(/\s/g, '').slice(0, verificationCodeLength))}
        />
      </StepField>
      {isBigScreen && buttons}
      <StepText>{props.resendPrompt}</StepText>
      <StepButton text={props.resendLabel} onPress={props.onResendPress} />
      <View style={styles.toastArea}>
        <Toast
          position={ToastPosition.Bottom}
          toastConfig={props.toastConfig}
          onClose={props.onCloseToast}
          style={styles.toast}
        />
      </View>
      {!isBigScreen && buttons}
    </Step>
  );
}
