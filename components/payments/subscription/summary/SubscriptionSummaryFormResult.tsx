import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {FormResult} from '@/components/form/FormResult';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentText} from '../../shared/PaymentText';
import {ResultPicture} from '../../shared/ResultPicture';
import {SubscriptionSummaryTile} from '../result/SubscriptionSummaryTile';

const styles = createStyles({
  result: {maxWidth: dimensions.subscription.summaryTile.width, alignItems: 'center'},
  headline: {marginVertical: dimensions.margins.medium},
});

interface Props {
  title: string;
  subtitle: string;
  userSubscription: UserSubscriptionObject;
  paymentMethodType: PaymentMethodType;
  /** Still to be paid. */
  pending?: boolean | undefined;
  children: ReactNode;
}

export function SubscriptionSummaryFormResult({title, subtitle, pending, children, ...summary}: Props) {
  const {t} = useTranslation();
  return (
    <FormResult
      confirmComponent={<ResultPicture pending={pending} />}
      title={title}
      message={subtitle}
      style={styles.result}
    >
      <PaymentText centered textType={TextType.SubscriptionPopupTitle} style={styles.headline}>
        {t('registration.subscriptionSummary.subtitle')}
      </PaymentText>
      <SubscriptionSummaryTile {...summary} />
      {children}
    </FormResult>
  );
}
