import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {RegistrationStageResult} from '@/components/form/RegistrationStageResult';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {buttonTextPostProcessor} from '../../shared/FormButton';
import {getAdyenFormErrorMessage} from '../../shared/texts/paymentErrors';
import {getInProgressTexts} from '../result/purchaseOutcome';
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

function getCard(
  {purchaseStatus, userSubscription, hasFurtherStep, error, onNext, onBack, onBrowseCatalog}: Props,
  t: TFunction,
) {
  const getTexts = (title: string, message: string) => ({
    title: t(`${texts}.${title}`),
    message: t(`${texts}.${message}`),
  });
  if (purchaseStatus === PurchaseStatus.Error) {
    const isIncomplete = error instanceof RegistrationIncompleteError;
    const kind = isIncomplete ? 'registrationIncomplete' : 'paymentProblem';
    return {
      title: t(`${texts}.${kind}.title`),
      message: getAdyenFormErrorMessage(error, t, `${texts}.${kind}.message`),
      error: true,
      button: isIncomplete ? 'common.continue' : 'common.tryAgain',
      action: onBack,
    };
  }
  if (purchaseStatus === PurchaseStatus.InProgress)
    return {
      ...getInProgressTexts(t),
      button: hasFurtherStep ? 'common.next' : 'registration.registrationResult.startBrowsing',
      action: hasFurtherStep ? onNext : onBrowseCatalog,
    };
  return {
    ...(userSubscription?.isFree()
      ? getTexts('freePlan.success.title', 'freePlan.success.message')
      : getTexts('title', 'paymentResult.success')),
    button: hasFurtherStep ? 'common.next' : 'common.startWatching',
    action: onNext,
  };
}

export function SubscriptionPurchaseResult(props: Props) {
  const {t} = useTranslation();
  const {button, action, ...card} = getCard(props, t);
  return (
    <RegistrationStageResult
      {...card}
      buttonText={t(button, {postProcess: buttonTextPostProcessor})}
      onButtonPress={action}
    />
  );
}
