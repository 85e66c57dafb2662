import {useTranslation} from 'react-i18next';
import {RegistrationStageResult} from '@/components/form/RegistrationStageResult';
import {buttonTextPostProcessor} from '@/components/payments/shared/FormButton';

export function PurchaseNotAllowedResultStep({onClose}: {onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <RegistrationStageResult
      error
      title={t('registration.selectResult.purchaseNotAllowed.title')}
      message={t('registration.selectResult.purchaseNotAllowed.message')}
      buttonText={t('common.close', {postProcess: buttonTextPostProcessor})}
      onButtonPress={async () => onClose()}
    />
  );
}
