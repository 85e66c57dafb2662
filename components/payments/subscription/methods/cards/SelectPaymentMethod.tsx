/*
 * Lays the customer's cards out in a paged row of CreditCardTile and passes a pressed card to
 * setSelectedCard. Tile and container widths come from the platform and the number of cards
 * visible at once. The selection and the current card belong to the parent, and both are matched
 * by id.
 */
import {useScreenInfo} from '@/components/kit/contexts';
import {ArrowButtonTheme} from '@/components/kit/selectors';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PagedList} from '../../../shared/lists/PagedList';
import {
  getArrowsWidthPlaceholder,
  getRowWidth,
  getTileStyle,
  productListDimensions,
} from '../../../shared/lists/productListDimensions';
import {CreditCardTile} from './CreditCardTile';

const {arrowContainerWidth, tileMargin, screenHorizontalMargin} = productListDimensions;
const {width: widestTile, height} = dimensions.payments.card.selectableTile;
/**
 * Shared by the width of a tile, the width of the container and getCardListWidth, which have to
 * agree on it.
 */
const visibleCards = getValue({mobile: 1, tablet: 2, defaultValue: 3});

/** On big screens, with the room of the arrows. */
export const getCardListWidth = (count: number): number =>
  getRowWidth(Math.min(count, visibleCards), widestTile) +
  2 * arrowContainerWidth -
  getArrowsWidthPlaceholder(count, visibleCards);

export interface CardChoice {
  cards: readonly Card[];
  /**
   * The card that pays now; its tile shows a badge in place of the radio button.
   */
  currentCardId?: number | undefined;
  selectedCard?: Card | undefined;
  setSelectedCard: (card: Card) => void;
}

/** The customer's cards in a row. */
export function SelectPaymentMethod({cards, currentCardId, selectedCard, setSelectedCard}: CardChoice) {
  const screenWidth = useScreenInfo().size.width;
  // Big screens use the fixed tile width; others share out what the side margins leave. If the
  // screen were 800 wide with side margins of 20, tile margins of 10 and two visible cards, a tile
  // would get floor(760 / 2) - 10 = 370.
  const width = isBigScreen
    ? widestTile
    : Math.floor((screenWidth - 2 * screenHorizontalMargin) / visibleCards) - tileMargin;
  // Comes after useScreenInfo, because hooks must run in the same order on each render, with or
  // without cards.
  if (cards.length === 0) return null;
  return (
    <PagedList
      items={cards}
      selectedItemId={selectedCard?.id}
      visibleItems={visibleCards}
      tileWidth={width}
      tileHeight={height}
      tileMargin={tileMargin}
      containerWidth={getRowWidth(visibleCards, width) + 2 * arrowContainerWidth}
      arrowButtonTheme={ArrowButtonTheme.Secondary}
      arrowMargin={dimensions.margins.small}
      renderItem={({item: card, index, isOutOfReach, onFocus}) => (
        <CreditCardTile
          card={card}
          current={card.id === currentCardId}
          selected={card.id === selectedCard?.id}
          markSelectedAsFocused={isMobile || selectedCard?.id === currentCardId}
          disabled={isBigScreen && isOutOfReach}
          onPress={() => setSelectedCard(card)}
          onFocus={onFocus}
          style={[{width, height}, getTileStyle(index, cards.length, width + tileMargin)]}
        />
      )}
    />
  );
}
