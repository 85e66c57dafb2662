import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {PurchaseTerms} from '../../shared/terms/PurchaseTerms';
import {formatRentalDuration} from '../../shared/texts/durations';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import type {MakeOrderProps} from './MakeOrder';
import {NumberedList} from './NumberedList';

const {margins} = dimensions;
const numOfLines = {title: 1, description: 5, duration: 1};

const stylesUpdater = new StylesUpdater(({payments}) =>
  createStyles({
    head: {flexDirection: 'row', justifyContent: 'space-between', gap: margins.large},
    title: {flexShrink: 1},
    separator: {
      height: 2,
      marginVertical: margins.large,
      backgroundColor: payments.order.numberedList.background,
    },
  }),
);

export const MakeOrderGrosso = memo(function MakeOrderGrosso({
  title,
  price,
  currency,
  description = '',
  duration = 0,
  assets,
  style,
  children,
}: MakeOrderProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const separator = <View style={styles.separator} />;
  return (
    <View style={style}>
      <View style={styles.head}>
        <PaymentText textType={TextType.Title1} numberOfLines={numOfLines.title} style={styles.title}>
          {title}
        </PaymentText>
        <PaymentText textType={TextType.Title1} numberOfLines={1} style={defaultStyles.noShrink}>
          {formatCurrency(price, currency)}
        </PaymentText>
      </View>
      <PaymentText textType={TextType.Callout} numberOfLines={numOfLines.description}>
        {description}
      </PaymentText>
      {duration > 0 && (
        <PaymentText textType={TextType.Callout} numberOfLines={numOfLines.duration}>
          {`• ${formatRentalDuration(duration, t)}`}
        </PaymentText>
      )}
      {separator}
      <NumberedList items={assets} header={t('payments.order.assetsList.header')} />
      {separator}
      {children}
      {separator}
      <PurchaseTerms />
    </View>
  );
});
