/*
 * Shows a row of tiles through a window of fixed width and slides it by whole tiles. The scrolling
 * hook owns the position; the arrows move it when there is a mouse, the focus when there is none.
 * Its first visible index then decides which tiles are within reach, which dot is lit and what the
 * parent is told.
 */
import {Fragment} from 'react';
import {View} from 'react-native';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {ArrowButtonGrosso, ArrowButtonType, arrowSelector} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {useChangeEffect, useMouseState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {ListPager} from './ListPager';
import type {PagedItem, PagedListProps} from './PagedListProps';
import {getArrowsWidthPlaceholder, getRowWidth} from './productListDimensions';
import {usePagedListReanimatedScrolling} from './usePagedListReanimatedScrolling';

const styles = createStyles({
  container: {alignSelf: 'center', alignItems: 'center'},
  arrow: {position: 'absolute'},
});

export function PagedListGrosso<Item extends PagedItem>(props: PagedListProps<Item>) {
  const {items, selectedItemId, visibleItems, tileWidth, tileHeight, tileMargin, containerWidth} = props;
  const {renderItem, arrowButtonTheme, arrowMargin = 0, embeddedInPopup, bottomComponent, style} = props;
  const count = items.length;
  const {mouseEnabled} = useMouseState();
  // The index is -1 when nothing is selected. One step is a tile with its margin, the distance the
  // row moves for each index.
  const {firstVisibleItemIndex, position, moveBy} = usePagedListReanimatedScrolling({
    count,
    visibleItems,
    selectedIndex: items.findIndex(({id}) => id === selectedItemId),
    step: tileWidth + tileMargin,
  });
  useChangeEffect(
    () => props.onFirstVisibleItemIndexChanged?.(firstVisibleItemIndex),
    [firstVisibleItemIndex],
  );

  // Without a pointer the window keeps one tile ahead of the focus.
  const follow = (index: number) => {
    // With a mouse the arrows do the moving, and a row that also followed the focus would shift
    // under the pointer.
    if (mouseEnabled) return;
    // With 3 visible tiles from index 2 on, focus on tile 4 moves the window forward, focus on
    // tile 2 moves it back, and tile 3 leaves it. If only one tile is visible it is both first and
    // last, and the forward move wins.
    if (index === firstVisibleItemIndex + visibleItems - 1) moveBy(1);
    else if (index === firstVisibleItemIndex) moveBy(-1);
  };

  // Decides on both the arrows and the pager; a row that fits has neither.
  const overflows = count > visibleItems;
  // A row with fewer tiles than the window gets only their width, so it stays centred in the
  // container.
  const width = getRowWidth(Math.min(count, visibleItems), tileWidth, tileMargin);
  // Centres the arrow on the tiles: a tile 300 high and an arrow 60 high give a top of 120.
  const arrowTop = Math.round((tileHeight - arrowSelector.height) / 2);
  // Negative, so that the arrow lies outside the row by its own width and the margin. In a popup
  // the margin is capped at the small one.
  const arrowOffset = -(
    arrowSelector.width + (embeddedInPopup ? Math.min(arrowMargin, dimensions.margins.small) : arrowMargin)
  );
  // The side is a style key, and start and end change places in right-to-left layouts.
  const renderArrow = (type: ArrowButtonType, side: 'start' | 'end', tiles: number) =>
    overflows &&
    mouseEnabled && (
      <View style={[styles.arrow, {top: arrowTop, [side]: arrowOffset}]}>
        <ArrowButtonGrosso type={type} theme={arrowButtonTheme} onPress={() => moveBy(tiles)} />
      </View>
    );

  // The inner View is only as wide as the visible tiles, and the arrows are placed against it. Set
  // directly in the container, they would be measured from its edges.
  return (
    <View
      style={[
        styles.container,
        {width: containerWidth - getArrowsWidthPlaceholder(count, visibleItems)},
        style,
      ]}
    >
      <View>
        <FocusParent enterStrategy="byPriority" rememberLastFocused>
          <ZelvoInteractiveController omitGeometryCaching>
            <ReanimatedScrollContainer
              size={{width: getRowWidth(count, tileWidth, tileMargin), height: tileHeight}}
              positionX={position}
              style={{width, height: tileHeight}}
            >
              {items.map((item, index) => (
                <Fragment key={item.id}>
                  {renderItem({
                    item,
                    index,
                    firstVisibleItemIndex,
                    isOutOfReach:
                      index < firstVisibleItemIndex || index >= firstVisibleItemIndex + visibleItems,
                    // Focus may land on the tile at the edge of the window, and moving at that
                    // moment brings its neighbour within reach before the next key press.
                    onFocus: () => follow(index),
                  })}
                </Fragment>
              ))}
            </ReanimatedScrollContainer>
          </ZelvoInteractiveController>
        </FocusParent>
        {renderArrow(ArrowButtonType.Left, 'start', -1)}
        {renderArrow(ArrowButtonType.Right, 'end', 1)}
      </View>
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
