/*
 * Lays out the body of the payment methods page as one scrolling column: a text when reading
 * failed or the customer has no cards, otherwise the card grid. The grid's props pass through
 * unchanged, but `cards`, `loading` and `deleteMode` are also read here to choose between text,
 * grid and add button.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {CardGrid, type CardGridProps} from './CardGrid';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    content: {alignItems: 'center', gap: margins.xxLarge, paddingVertical: margins.xxLarge},
    toolbar: {flexDirection: 'row', alignItems: 'center', gap: margins.xLarge},
    empty: {color: settingsScreen.contentText, textAlign: 'center'},
    add: isBigScreen ? {minWidth: 385} : {width: 285},
  }),
);

interface Props extends CardGridProps {
  /** The cards could not be read, and are asked for again. */
  hasFailed: boolean;
  onAddPaymentMethod: () => void;
  /** Big screens have it above the cards, the others in their header. */
  menu?: ReactNode;
}

export function PaymentMethodsList({hasFailed, onAddPaymentMethod, menu, ...grid}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {cards, loading, deleteMode} = grid;
  // In delete mode this is `false`, which React renders as nothing, so no card can be added while
  // others are being picked for removal.
  const addButton = !deleteMode && (
    <ZelvoButton text={t('payments.method.add')} onPress={onAddPaymentMethod} style={styles.add} />
  );
  // A failure outranks cards that are already there. While `cards` is still undefined,
  // `cards?.length === 0` is false, so the grid is drawn and not the text for an empty list.
  return (
    <ScrollView showsVerticalScrollIndicator={false} bounces={false} contentContainerStyle={styles.content}>
      {isBigScreen && (
        <FocusParent style={styles.toolbar}>
          {addButton}
          {menu}
        </FocusParent>
      )}
      {hasFailed || (!loading && cards?.length === 0) ? (
        <ZelvoText textType={TextType.PaymentProductDescription} style={styles.empty}>
          {t(hasFailed ? 'payments.error.genericMessage' : 'payments.method.noneRegistered')}
        </ZelvoText>
      ) : (
        <CardGrid {...grid} />
      )}
      {!isBigScreen && !loading && addButton}
    </ScrollView>
  );
}
