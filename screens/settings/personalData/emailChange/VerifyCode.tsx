import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {useCodeStep} from '@/components/verifyEmail/useCodeStep';
import {verificationCodeLength, VerifyEmailLayout} from '@/components/verifyEmail/VerifyEmailLayout';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useSafeAwait} from '@/foundation/hooks';
import {PostProcessors} from '@/i18n/postProcessors';
import {Customer} from '@/mw/customer/Customer';
import {mw} from '@/mw/mw';
import {InvalidChangeEmailCode, isCodeRefused, emailChangeTexts as texts} from './emailChangeChecks';

const TAG = 'VerifyCode';

interface Props {
  email: string;
  hidePopup: () => void;
  onNextStep: (code: string) => void;
}

export function VerifyCode({email, hidePopup, onNextStep}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {layout, setCodeError, showToast} = useCodeStep();

  const [requestCode] = useSingleFlight(async (isResend: boolean) => {
    try {
      await safeAwait(Customer.requestEmailChange());
      if (isResend) showToast({message: t(`${texts}.resendInfo`), icon: IconType.CheckGreen});
    } catch (failure) {
      Log.error(TAG, 'Sending request to change email failed', failure);
      showToast({
        message: t(`${texts}.${isResend ? 'resendError' : 'sendCodeError'}`),
        icon: IconType.WarningCircle,
      });
    }
  });
  useEffectOnce(() => void requestCode(false));

  const [verify] = useSingleFlight(async (code: string) => {
    try {
      if (code.length < verificationCodeLength)
        throw new InvalidChangeEmailCode('Verification code is too short');
      await safeAwait(Customer.verifyChangeEmailCode(code));
      onNextStep(code);
    } catch (failure) {
      Log.error(TAG, 'Sending request to verify code failed', failure);
      setCodeError(t(isCodeRefused(failure) ? `${texts}.verificationCodeInvalid` : 'common.unexpectedError'));
    }
  });

  return (
    <VerifyEmailLayout
      {...layout}
      title={t(`${texts}.verifyEmail`, {postProcess: PostProcessors.ToUpperCase})}
      inputPrompt={t(`${texts}.enterCode`, {email, minutes: mw.configuration.verificationCodeExpirationTime})}
      resendPrompt={t(`${texts}.additionalInfo`)}
      resendLabel={t(`${texts}.resendCode`)}
      onContinue={code => void verify(code)}
      onResendPress={() => void requestCode(true)}
      onCancel={hidePopup}
    />
  );
}
