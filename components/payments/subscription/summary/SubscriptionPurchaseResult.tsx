import {useTranslation} from 'react-i18next';
import {RegistrationStageResult} from '@/components/form/RegistrationStageResult';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {AdyenValidationError} from '@/mw/payment/adyenTypes';
import {buttonTextPostProcessor} from '../../shared/FormButton';
import {getAdyenValidationErrorMessage} from '../../shared/texts/paymentErrors';
import {PurchaseStatus} from '../result/purchaseResult';
import {RegistrationIncompleteError} from './purchaseInfo';

const texts = 'registration.selectResult';

interface Props {
  purchaseStatus: PurchaseStatus;
  userSubscription: UserSubscriptionObject | undefined;
  hasFurtherStep: boolean;
  error?: unknown;
  onNext: () => Promise<unknown>;
  onBack: () => Promise<unknown>;
  onBrowseCatalog: () => Promise<unknown>;
}

function getCard({
  purchaseStatus,
  userSubscription,
  hasFurtherStep,
  error,
  onNext,
  onBack,
  onBrowseCatalog,
}: Props) {
  if (purchaseStatus === PurchaseStatus.Error) {
    const isIncomplete = error instanceof RegistrationIncompleteError;
    const kind = isIncomplete ? 'registrationIncomplete' : 'paymentProblem';
    return {
      title: `${kind}.title`,
      message: `${kind}.message`,
      button: isIncomplete ? 'common.continue' : 'common.tryAgain',
      action: onBack,
    };
  }
  if (purchaseStatus === PurchaseStatus.InProgress)
    return {
      title: 'title',
      message: 'paymentResult.inProgress',
      button: hasFurtherStep ? 'common.next' : 'registration.registrationResult.startBrowsing',
      action: hasFurtherStep ? onNext : onBrowseCatalog,
    };
  const next = {button: hasFurtherStep ? 'common.next' : 'common.startWatching', action: onNext};
  return userSubscription?.isFree()
    ? {...next, title: 'freePlan.success.title', message: 'freePlan.success.message'}
    : {...next, title: 'title', message: 'paymentResult.success'};
}

export function SubscriptionPurchaseResult(props: Props) {
  const {t} = useTranslation();
  const {title, message, button, action} = getCard(props);
  const isError = props.purchaseStatus === PurchaseStatus.Error;
  return (
    <RegistrationStageResult
      error={isError}
      title={t(`${texts}.${title}`)}
      message={
        isError && props.error instanceof AdyenValidationError
          ? getAdyenValidationErrorMessage(props.error, t)
          : t(`${texts}.${message}`)
      }
      buttonText={t(button, {postProcess: buttonTextPostProcessor})}
      onButtonPress={action}
    />
  );
}
