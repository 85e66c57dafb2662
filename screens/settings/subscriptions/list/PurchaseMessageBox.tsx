/*
 * Shows a notice about changing subscriptions, with a text that is loaded when the box appears. It
 * needs no props, and its colours come from the theme through the styles updater.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {RichText} from '@/components/kit/richText';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {getMessageFlowPurchaseDescription} from '@/components/payments/shared/texts/getMessageFlowPurchaseDescription';
import {useAsyncRequest} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins, popup} = dimensions;

/**
 * The icon colour sits among the styles so that it follows the theme too; it is passed to the Icon
 * as a plain colour and not as a style.
 */
const stylesUpdater = new StylesUpdater(({subscriptionScreen, defaultColors}) =>
  createStyles({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.medium,
      padding: margins.large,
      borderRadius: popup.radius,
      backgroundColor: subscriptionScreen.warningBackground,
    },
    text: {flex: 1},
    icon: defaultColors.icon,
  }),
);

/** Tells how subscriptions are changed where the application does not sell them. */
export function PurchaseMessageBox() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // While the text is loading, or if none comes, message is falsy and the box falls back to the
  // warning icon with the translated standard sentence. The box is therefore never empty, but its
  // content can change once the request is answered.
  const {data: message} = useAsyncRequest(() => getMessageFlowPurchaseDescription());
  return (
    <View style={styles.box}>
      {message ? (
        <RichText
          htmlContent={message}
          textType={TextType.SubscriptionCallToChangeMessage}
          containerStyle={styles.text}
        />
      ) : (
        <>
          <Icon type={IconType.Warning} size={icon.xsmall} color={styles.icon} />
          <PaymentText textType={TextType.SubscriptionCallToChangeMessage} style={styles.text}>
            {t('subscription.callToChangeMessage')}
          </PaymentText>
        </>
      )}
    </View>
  );
}
