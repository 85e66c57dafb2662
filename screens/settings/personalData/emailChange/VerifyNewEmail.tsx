import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {LabeledTextInput} from '@/components/kit/inputs';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {Step, StepButton, StepButtons, StepField, StepText} from '@/components/verifyEmail/stepPieces';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {PostProcessors} from '@/i18n/postProcessors';
import {Customer} from '@/mw/customer/Customer';
import {checkEmail, InvalidEmail, isCodeRefused, emailChangeTexts as texts} from './emailChangeChecks';

function getErrorKey(failure: unknown): string {
  if (failure instanceof InvalidEmail) return `${texts}.emailInvalid`;
  return isCodeRefused(failure)
    ? `${texts}.verificationCodeInvalid`
    : 'payments.vouchers.errors.unexpectedError';
}

interface Props {
  code: string;
  hidePopup: () => void;
  onNextStep: (email: string) => void;
}

export function VerifyNewEmail({code, hidePopup, onNextStep}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [email, setEmail] = useState('');
  const [error, setError] = useState('');

  const type = (text: string) => {
    // Keyboards put a blank behind what they complete.
    setEmail(text.trim());
    if (text.trim() !== email) setError('');
  };
  const [save] = useSingleFlight(async () => {
    try {
      checkEmail(email);
      await safeAwait(Customer.verifyNewEmail(email, code));
      onNextStep(email);
    } catch (failure) {
      Log.error('VerifyNewEmail', 'Sending request to verify new email failed', failure);
      setError(t(getErrorKey(failure)));
    }
  });

  const buttons = (
    <StepButtons>
      <StepButton text={t('common.cancel')} onPress={hidePopup} />
      <StepButton text={t('common.save')} onPress={() => void save()} />
    </StepButtons>
  );
  return (
    <Step>
      <StepText isTitle>{t(`${texts}.changeEmail`, {postProcess: PostProcessors.ToUpperCase})}</StepText>
      <StepText>{t(`${texts}.newEmailAdditionalInfo`)}</StepText>
      <StepField error={error}>
        <LabeledTextInput
          testID="input_new_email"
          label={t(`${texts}.newEmailLabel`)}
          placeholder={t(`${texts}.newEmailPlaceholder`)}
          inputProps={{inputMode: 'email', autoComplete: 'email', autoCapitalize: 'none'}}
          validationError={error !== ''}
          onChangeText={type}
        />
      </StepField>
      {isBigScreen && buttons}
      <StepText>{t(`${texts}.loggingOut`)}</StepText>
      {!isBigScreen && buttons}
    </Step>
  );
}
