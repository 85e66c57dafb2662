/*
 * Draws a banner on the theme's warning background. Given HTML, it shows that text alone. When
 * html is undefined or empty, it shows a warning icon beside the translated call to purchase
 * instead.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {RichText} from '@/components/kit/richText';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, icon} = dimensions;

/**
 * The background comes from the theme, hence the updater in place of fixed styles. The flex of
 * text makes either variant fill the width left in the row, so that long text wraps inside the
 * banner.
 */
const stylesUpdater = new StylesUpdater(({subscriptionScreen}) =>
  createStyles({
    banner: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.medium,
      padding: margins.large,
      borderRadius: 16,
      backgroundColor: subscriptionScreen.warningBackground,
    },
    text: {flex: 1},
  }),
);

/** Says how add-ons are bought where this device sells none. */
export function PurchaseWarning({html}: {html: string | undefined}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.banner}>
      {html ? (
        <RichText htmlContent={html} textType={TextType.Body} containerStyle={styles.text} />
      ) : (
        <>
          <Icon type={IconType.Warning} size={icon.small} color={constColors.white} />
          <PaymentText textType={TextType.Callout} style={styles.text}>
            {t('upsell.callToPurchase')}
          </PaymentText>
        </>
      )}
    </View>
  );
}
