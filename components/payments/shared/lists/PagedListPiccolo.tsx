/*
 * Shows the tiles in a native horizontal ScrollView as wide as the screen. The scroll position
 * belongs to that view: follow translates it into the first visible index, which drives the pager
 * and the reach of the tiles. In the other direction showSelected scrolls to the selected tile
 * when it lies outside the window. Both use convert, so right-to-left offsets are treated alike.
 */
import {Fragment, useRef, useState} from 'react';
import {ScrollView, View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {fixFlatlistRTLOffset} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {useChangeEffect, useRtl} from '@/foundation/hooks';
import {isMobileBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {withinBoundaries} from '@/foundation/utils';
import {ListPager} from './ListPager';
import type {PagedItem, PagedListProps} from './PagedListProps';

const styles = createStyles({
  // As wide as the screen, also within the padding of a popup.
  container: {alignSelf: 'center'},
  row: {flexGrow: 0},
  centered: {flexGrow: 1, justifyContent: 'center'},
  // Where the pager keeps the distance to what follows, when there is one.
  unpaged: {marginBottom: dimensions.margins.large},
});

/**
 * In a browser the list stops by pages of its own width, elsewhere at every tile.
 */
function useMobileScrollViewPagingProps(overflows: boolean, step: number) {
  // In a browser a list that cannot be scrolled keeps the finger from moving the page, too.
  if (!overflows) return {scrollEnabled: isMobileBrowser};
  return isMobileBrowser ? {pagingEnabled: true} : {snapToInterval: step, decelerationRate: 'fast' as const};
}

/**
 * Takes the same props as the list for big screens, but reads neither the container width nor the
 * settings of the arrows. Tiles get no onFocus, and only those behind the window count as out of
 * reach.
 */
export function PagedListPiccolo<Item extends PagedItem>(props: PagedListProps<Item>) {
  const {items, selectedItemId, renderItem, tileWidth, tileMargin, bottomComponent, style} = props;
  const count = items.length;
  const step = tileWidth + tileMargin;
  const {width} = useScreenInfo().size;
  // A wide screen shows more, and cannot be scrolled as far as its last tile.
  const visibleItems = Math.max(props.visibleItems, Math.floor(width / step));
  const overflows = count > visibleItems;
  const isRtl = useRtl();
  const scrollView = useRef<ScrollView>(null);
  const [first, setFirst] = useState(0);
  // The state can still hold an old position after the list has shrunk to fit, so a list without
  // overflow always starts at 0.
  const firstVisibleItemIndex = overflows ? first : 0;
  useChangeEffect(() => props.onFirstVisibleItemIndexChanged?.(first), [first]);

  // Works for offsets read from the view and for those set on it. The second argument is the
  // furthest offset: 5 tiles of 100 with margins of 20 on a screen of 360 give 5 * 120 + 20 - 360
  // = 260.
  const convert = (offset: number) =>
    isRtl ? fixFlatlistRTLOffset(offset, count * step + tileMargin - width) : offset;
  // Without a selection, or with one that is not in the list, the first tile counts as selected.
  const selectedIndex = Math.max(
    items.findIndex(({id}) => id === selectedItemId),
    0,
  );
  const showSelected = () => {
    // A tile already in view causes no jump, so the place the user has scrolled to is kept.
    if (selectedIndex >= first && selectedIndex < first + visibleItems) return;
    scrollView.current?.scrollTo({x: convert(selectedIndex * step), animated: false});
  };
  // Not enough alone: a scroll before the tiles are laid out has nowhere to go, so
  // onContentSizeChange calls the same function.
  useChangeEffect(showSelected, [selectedIndex, count]);

  const follow = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const last = Math.max(count - visibleItems, 0);
    const offset = convert(nativeEvent.contentOffset.x);
    // One pixel of tolerance absorbs fractional offsets. The check for an offset above zero keeps
    // a list at its start from counting as at its end.
    const isAtEnd = offset > 0 && offset + width >= nativeEvent.contentSize.width - 1;
    // The end needs its own case because the last stretch can be shorter than a step. With the 5
    // tiles above and 3 visible on a screen of 460, the furthest offset is 160: it rounds to index
    // 1, though the window has reached index 2, and the last tile would stay out of reach.
    setFirst(isAtEnd ? last : withinBoundaries(0, last, Math.round(offset / step)));
  };

  return (
    <View style={[styles.container, {width}, style]}>
      <ScrollView
        {...useMobileScrollViewPagingProps(overflows, step)}
        ref={scrollView}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={follow}
        onContentSizeChange={showSelected}
        style={[styles.row, !overflows && styles.unpaged]}
        contentContainerStyle={!overflows && styles.centered}
        testID="paged_list"
      >
        {items.map((item, index) => (
          <Fragment key={item.id}>
            {renderItem({
              item,
              index,
              firstVisibleItemIndex,
              isOutOfReach: index >= firstVisibleItemIndex + visibleItems,
            })}
          </Fragment>
        ))}
      </ScrollView>
      {overflows && (
        <ListPager
          firstVisibleItemIndex={firstVisibleItemIndex}
          itemsCount={count}
          visibleItemsCount={visibleItems}
        />
      )}
      {bottomComponent}
    </View>
  );
}
