/*
 * Tells how a purchase has gone, with a picture, a title, an optional message and one button.
 * `getPage` turns the status, the payment method and the subscription into texts and an action,
 * and the view below draws them in the same layout for each outcome. The summary tile appears only
 * when a subscription was passed in.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {FormButton} from '@/components/payments/shared/FormButton';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {ResultPicture} from '@/components/payments/shared/ResultPicture';
import {getInProgressTexts} from '@/components/payments/subscription/result/purchaseOutcome';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {SubscriptionSummaryTile} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

const styles = createStyles({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    gap: dimensions.margins.medium,
    justifyContent: isPhone ? 'space-between' : isMobile ? 'center' : 'flex-start',
  },
  button: {width: isMobile ? 290 : 400},
});

/**
 * Translation keys without their common prefix, and the name of the prop that the button calls.
 * InProgress has no entry since `getPage` answers it earlier. `as const` keeps the action names
 * literal, so that `props[page.action]` is known to be a function.
 */
const pages = {
  free: {
    title: 'freePlan.success.title',
    message: undefined,
    button: 'startBrowsing',
    action: 'onStartBrowsing',
  },
  [PurchaseStatus.Success]: {
    title: 'paymentComplete',
    message: 'paymentSuccess',
    button: 'startBrowsing',
    action: 'onStartBrowsing',
  },
  [PurchaseStatus.Error]: {
    title: 'paymentProblem',
    message: 'paymentError',
    button: 'tryAgain',
    action: 'onTryAgain',
  },
} as const;

export interface CommonResultProps {
  purchaseStatus: PurchaseStatus;
  /**
   * Undefined when there was no id to read or the read failed.
   */
  userSubscription: UserSubscriptionObject | undefined;
  paymentMethodType: PaymentMethodType | undefined;
  /**
   * Changes the wording for InProgress and Error; a success is told the same either way.
   */
  withoutPaymentDetails: boolean | undefined;
  onStartBrowsing: () => void;
  onTryAgain: () => void;
  onRefresh: () => void;
}

export function CommonCheckSubscriptionResultScreen(props: CommonResultProps) {
  const {purchaseStatus, userSubscription, paymentMethodType} = props;
  const {t} = useTranslation();
  const isSuccess = purchaseStatus === PurchaseStatus.Success;
  // 'paymentComplete' becomes 'subscription.checkSubscriptionScreen.paymentComplete'. The common
  // texts bypass this and call `t` directly.
  const text = (key: string) => t(`subscription.checkSubscriptionScreen.${key}`);
  const getPage = () => {
    // Must come before the lookup in `pages`, which has no such key. The button refreshes the
    // check, as the payment is still open.
    if (purchaseStatus === PurchaseStatus.InProgress)
      return {
        ...getInProgressTexts(t, props.withoutPaymentDetails),
        button: t('common.refresh'),
        onPress: props.onRefresh,
      };
    // An error without payment details gets the general error text instead of the one about a
    // payment problem, but trying again remains the action.
    if (!isSuccess && props.withoutPaymentDetails)
      return {
        title: t('common.error'),
        message: t('common.unexpectedError'),
        button: text('tryAgain'),
        onPress: props.onTryAgain,
      };
    // Either one is enough: a free subscription, or payment by voucher. With no subscription the
    // voucher test alone decides.
    const isUnpaid = userSubscription?.isFree() || paymentMethodType === PaymentMethodType.Voucher;
    // The free page needs a success too. Success with a voucher gives 'free', with its own title
    // and no message; an error with a voucher still gives the Error page.
    const page = pages[isSuccess && isUnpaid ? 'free' : purchaseStatus];
    return {
      title: text(page.title),
      message: page.message && text(page.message),
      button: text(page.button),
      onPress: props[page.action],
    };
  };
  // The title and message are ready for display here, while the button's label is put in capitals
  // below. An undefined message leaves out its whole line.
  const {title, message, button, onPress} = getPage();
  return (
    <View style={styles.page}>
      <LoginLogo style={dimensions.registration.logo} />
      <ResultPicture error={purchaseStatus === PurchaseStatus.Error} pending={!isSuccess} />
      <PaymentText centered textType={TextType.AccountActivatedTitle}>
        {title}
      </PaymentText>
      {message && (
        <PaymentText centered textType={TextType.AccountActivatedMessage}>
          {message}
        </PaymentText>
      )}
      {userSubscription && <SubscriptionSummaryTile {...{userSubscription, paymentMethodType}} />}
      <FormButton
        positive
        hasTvPreferredFocus
        text={button.toUpperCase()}
        style={styles.button}
        onPress={onPress}
      />
    </View>
  );
}
