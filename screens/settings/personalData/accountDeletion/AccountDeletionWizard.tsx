import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {AppContext} from '@/components/app/AppContext';
import {FullScreenModal} from '@/components/app/FullScreenModal';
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
  return (
    <FullScreenModal visible contentStyle={styles.content}>
      {step === AccountDeletionStep.VerifyEmail ? (
        <AccountDeletionVerification
          {...{email, close}}
          onSuccess={() => setStep(AccountDeletionStep.Result)}
        />
      ) : (
        <VerifyEmailResult
          success
          title={t('settings.accountDeletion.result.title')}
          subtitle={t('settings.accountDeletion.result.message')}
          buttonText={t('common.close')}
          onClosePopup={() => logout()}
        />
      )}
    </FullScreenModal>
  );
}
