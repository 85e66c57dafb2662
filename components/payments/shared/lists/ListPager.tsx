/*
 * Draws a row of dots, one for each page of a list, and highlights the page that the first visible
 * item belongs to. It keeps no state: the list passes in its position and counts.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;
const {size} = dimensions.payments.listPager;

/**
 * Two neighbouring dots each add their margin to the gap, so each takes half of it, rounded down.
 */
const stylesUpdater = new StylesUpdater(({payments: {productsPager}}) =>
  createStyles({
    pager: {flexDirection: 'row', justifyContent: 'center', marginVertical: margins.medium},
    dot: {
      width: size,
      height: size,
      borderRadius: size / 2,
      marginHorizontal: Math.floor((isBigScreen ? margins.small : margins.xsmall) / 2),
      backgroundColor: productsPager.base,
    },
    current: {backgroundColor: productsPager.current},
  }),
);

interface Props {
  firstVisibleItemIndex: number;
  itemsCount: number;
  /**
   * Must be at least 1, as the number of pages is divided by it.
   */
  visibleItemsCount: number;
  style?: StyleProp<ViewStyle>;
}

/** A dot for each page. */
export function ListPager({firstVisibleItemIndex, itemsCount, visibleItemsCount, style}: Props) {
  const styles = useStyles(stylesUpdater);
  const pages = Math.ceil(itemsCount / visibleItemsCount);
  // The last page may be incomplete. With 5 items, 3 at a time, there are 2 pages and the window
  // stops at index 2: floor(2 / 3) would still mark the first dot, but 2 + 3 = 5 marks the last.
  const isAtEnd = firstVisibleItemIndex + visibleItemsCount === itemsCount;
  const current = isAtEnd ? pages - 1 : Math.floor(firstVisibleItemIndex / visibleItemsCount);
  return (
    <View style={[styles.pager, style]} testID="list_pager">
      {Array.from({length: pages}, (_, page) => (
        <View
          key={page}
          style={[styles.dot, page === current && styles.current]}
          aria-selected={page === current}
        />
      ))}
    </View>
  );
}
