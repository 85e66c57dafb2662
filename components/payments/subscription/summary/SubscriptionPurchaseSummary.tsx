import {useTranslation} from 'react-i18next';
import {formStyles, mainButtonTheme} from '@/components/form/formStyles';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {FormAsyncButton} from './FormAsyncButton';
import {SubscriptionSummaryFormResult} from './SubscriptionSummaryFormResult';

interface Props {
  userSubscription: UserSubscriptionObject;
  paymentMethodType: PaymentMethodType;
  onNext: () => Promise<unknown>;
}

export function SubscriptionPurchaseSummary({onNext, ...summary}: Props) {
  const {t} = useTranslation();
  return (
    <SubscriptionSummaryFormResult
      {...summary}
      title={t('subscription.result.positiveTitle')}
      subtitle={t('subscription.result.positiveSubtitle', {
        subscriptionName: summary.userSubscription.subscription.name,
      })}
    >
      <FormAsyncButton
        positive
        hasTvPreferredFocus
        testID="button_stage_result"
        text={t('common.startWatching')}
        theme={mainButtonTheme}
        style={formStyles.column}
        onPress={onNext}
      />
    </SubscriptionSummaryFormResult>
  );
}
