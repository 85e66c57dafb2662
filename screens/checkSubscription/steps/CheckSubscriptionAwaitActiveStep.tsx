/*
 * Shows a waiting page while the given subscription is polled, and tells the host whether it
 * became active in time. The effect starts the wait and a first read; the reads change the status
 * inside the hook, and the wait there decides which of the two callbacks is run.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {Spinner} from '@/components/login/Spinner';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {DateUtils} from '@/foundation/core/dates';
import {useDisposableCallback, useLazyEffect} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useUserSubscriptionFullStatusById} from '../status/useFullStatus';

const patience = 2 * DateUtils.msInMin;
const styles = createStyles({
  page: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: isMobile ? dimensions.margins.small : dimensions.margins.large,
  },
  spinner: {flexGrow: 0},
});

interface Props {
  userSubscriptionId: string;
  onActive: () => void;
  onAwaitActiveTimeout: () => void;
}

export function CheckSubscriptionAwaitActiveStep({userSubscriptionId, ...callbacks}: Props) {
  const {t} = useTranslation();
  const onActive = useDisposableCallback(callbacks.onActive);
  const onTimeout = useDisposableCallback(callbacks.onAwaitActiveTimeout);
  const {fetchSubscription, refreshUntilActive} = useUserSubscriptionFullStatusById(userSubscriptionId);
  // The wait rejects without a reason when the time is up, so the second handler ignores its
  // argument and takes a rejection as a timeout.
  useLazyEffect(() => {
    // The wait does not depend on the first read, which may fail or never end.
    refreshUntilActive(patience).then(onActive, () => onTimeout());
    // The interval is set not to run on mount, so this asks at once and does not leave an already
    // active customer waiting for its first turn.
    void fetchSubscription();
  }, []);
  return (
    <>
      {isMobile && <LoginLogo style={dimensions.registration.logo} />}
      <View style={styles.page}>
        <PaymentText centered textType={TextType.AccountActivatedTitle}>
          {t('subscription.checkSubscriptionScreen.pleaseWait')}
        </PaymentText>
        <PaymentText centered textType={TextType.AccountActivatedMessage}>
          {t('subscription.checkSubscriptionScreen.paymentProcessed')}
        </PaymentText>
        <Spinner style={styles.spinner} />
      </View>
    </>
  );
}
