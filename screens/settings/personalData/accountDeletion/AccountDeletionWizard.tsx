/*
 * Leads through the account deletion in a full-screen modal, from entering the code to the result.
 * The step only moves forward, when the verification reports success. From then on the close
 * button and the blur handler log out, while before that leaving simply closes the wizard.
 */
import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {AppContext} from '@/components/app/AppContext';
import {FullScreenModal} from '@/components/app/FullScreenModal';
import {useOnStackBlurred} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {VerifyEmailResult} from '@/components/verifyEmail/VerifyEmailResult';
import {AccountDeletionVerification} from './AccountDeletionVerification';

enum AccountDeletionStep {
  VerifyEmail = 'VerifyEmail',
  Result = 'Result',
}

const styles = createStyles({content: {justifyContent: 'center'}});

export function AccountDeletionWizard({email, close}: {email: string; close: () => void}) {
  const {t} = useTranslation();
  const {logout} = useContext(AppContext);
  const [step, setStep] = useState(AccountDeletionStep.VerifyEmail);
  // Once the account is deleted, `close` would just return to the settings of an account that is
  // gone, so this flag turns leaving into a logout.
  const isDeleted = step === AccountDeletionStep.Result;
  // Left by the browser's way back or by a key that opens another screen.
  useOnStackBlurred(() => (isDeleted ? logout() : close()));
  // `visible` is constant because the parent opens and closes the wizard by mounting and
  // unmounting it, so each opening begins at the code step.
  return (
    <FullScreenModal visible contentStyle={styles.content}>
      {isDeleted ? (
        <VerifyEmailResult
          success
          title={t('settings.accountDeletion.result.title')}
          subtitle={t('settings.accountDeletion.result.message')}
          buttonText={t('common.close')}
          onClosePopup={() => logout()}
        />
      ) : (
        <AccountDeletionVerification
          {...{email, close}}
          onSuccess={() => setStep(AccountDeletionStep.Result)}
        />
      )}
    </FullScreenModal>
  );
}
