/*
 * Shows a general error text with a button to try again. It keeps no state and loads nothing
 * itself: onRetry has to start the new attempt, and the parent decides when this view gives way to
 * the tiles.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;
/**
 * flex: 1 fills the space the tiles would have had, which is what lets the content sit in its
 * middle.
 */
const styles = createStyles({
  area: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: margins.large, padding: margins.large},
});

/** In place of the tiles when nobody knows what the customer has. */
export function SubscriptionsFailure({onRetry}: {onRetry: () => void}) {
  const {t} = useTranslation();
  return (
    <View style={styles.area}>
      <PaymentText centered textType={TextType.DialogMessage}>
        {t('common.unexpectedError')}
      </PaymentText>
      <ZelvoButton text={t('common.tryAgain')} onPress={onRetry} />
    </View>
  );
}
