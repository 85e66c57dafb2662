/*
 * Lays out the payment cards as a wrapping grid and marks those that can be selected for deletion.
 * It keeps no state: selection, delete mode and the handling of a press belong to the parent.
 * While cards are loading, a spinner lies over whatever is already shown.
 */
import {ActivityIndicator, StyleSheet} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import type {Selection} from '@/components/kit/selection';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';
import {CardTile} from './CardTile';

const {width, height} = dimensions.payments.cardTile;
const columns = isPhone ? 1 : 2;

/**
 * Each tile has a margin of half xLarge on every side, so it takes up its width plus one xLarge.
 * The minimum height leaves room for the spinner before there are cards.
 */
const styles = createStyles({
  grid: {
    width: columns * (width + dimensions.margins.xLarge),
    minHeight: height,
    flexDirection: 'row',
    flexWrap: 'wrap',
  },
});

export interface CardGridProps {
  /** Absent until they have been loaded. */
  cards: readonly Card[] | undefined;
  /** Those that may go: a card that pays for a subscription stays. */
  removableCards?: readonly Card[] | undefined;
  loading?: boolean;
  deleteMode: boolean;
  deleteSelection: Selection<Card>;
  onCardInteraction: (card: Card) => void;
}

/**
 * Removable cards are matched by id, so they need not be the same objects as those in the grid.
 */
export const CardGrid = ({
  cards = [],
  removableCards = [],
  loading,
  deleteMode,
  deleteSelection,
  onCardInteraction,
}: CardGridProps) => (
  <FocusParent style={styles.grid}>
    {cards.map(card => (
      <CardTile
        key={card.id}
        card={card}
        isRemovable={deleteMode && removableCards.some(({id}) => id === card.id)}
        selected={deleteSelection.isSelected(card)}
        onPress={onCardInteraction}
      />
    ))}
    {loading && <ActivityIndicator size="small" color={constColors.white} style={StyleSheet.absoluteFill} />}
  </FocusParent>
);
