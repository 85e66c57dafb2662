/*
 * Asks for the code sent by email and deletes the account with it. The typed code goes from the
 * layout to `deleteAccount`, and success is handed to the parent through `onSuccess`. A wrong code
 * is reported at the input, and other failures open the error popup, so the step stays open for
 * another try.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {useCodeStep} from '@/components/verifyEmail/useCodeStep';
import {VerifyEmailLayout} from '@/components/verifyEmail/VerifyEmailLayout';
import {useSafeAwait} from '@/foundation/hooks';
import {AccountDeletionErrorCode} from '@/mw/bo-proxy/bo/AccountDeletionErrorCode';
import {mw} from '@/mw/mw';
import {isRefusal, mapAccountDeletionErrorToPopupError} from './mapAccountDeletionErrorToPopupError';

const texts = 'settings.accountDeletion.emailConfirmation';

interface Props {
  email: string;
  close: () => void;
  onSuccess: () => void;
}

export function AccountDeletionVerification({email, close, onSuccess}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {layout, setCodeError, showToast} = useCodeStep();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const [deleteAccount, isDeleting] = useSingleFlight(async (code: string) => {
    try {
      await mw.customer.deleteAccount(code);
      // Reached only when the deletion has resolved; a rejection jumps to the `catch`, and the
      // parent never moves on to its result.
      onSuccess();
    } catch (failure) {
      if (isRefusal(failure, AccountDeletionErrorCode.VerificationCodeInvalid))
        setCodeError(t('settings.accountDeletion.error.verificationCodeInvalid'));
      else showError(mapAccountDeletionErrorToPopupError(failure, t));
    }
  });
  // Sends the same request that started the deletion. Success shows a toast and failure the popup,
  // and neither leaves this step.
  const [resend] = useSingleFlight(() =>
    safeAwait(mw.customer.requestAccountDelete()).then(
      () => showToast({message: t(`${texts}.resendInfo`), icon: IconType.CheckGreen}),
      (failure: unknown) => showError(mapAccountDeletionErrorToPopupError(failure, t)),
    ),
  );

  // Fills the prompt, so the user reads how long the code is valid as configured.
  const minutes = mw.configuration.accountDeletionVerificationCodeExpirationTime;
  // `layout` is spread first, so the props written after it win over any of the same name.
  return (
    <>
      <VerifyEmailLayout
        {...layout}
        title={t(`${texts}.verifyEmail`)}
        inputPrompt={t(`${texts}.enterCode`, {email, minutes})}
        resendPrompt={t(`${texts}.additionalInfo`)}
        resendLabel={t(`${texts}.resendCode`)}
        onContinue={code => void deleteAccount(code)}
        onResendPress={() => void resend()}
        // A deletion that is under way cannot be called off.
        onCancel={() => !isDeleting && close()}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </>
  );
}
