/*
 * Lays a data source out as one horizontal row of equally wide cells. The scroll view asks
 * `layoutItems` for the cells of a rectangle, `renderItem` turns each into a tile, and a tile that
 * gains focus scrolls the row to itself. At the end of a finished source `onScroll` turns on
 * wrap-around, after which the cell indices go on growing while the items repeat, and `trim` drops
 * the rounds left behind. These positions live in refs, so a change of them has to be followed by
 * `invalidateLayout` to be seen.
 */
import {useRef} from 'react';
import {View} from 'react-native';
import {
  ScrollDirection,
  ZelvoScrollView,
  type ScrollViewCell,
  type ScrollViewRect,
  type ZelvoScrollViewHandle,
} from '@/components/kit/animation';
import {DataFetcherState, useDataFetcherState, useDataSource, type DataSource} from '@/components/kit/data';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useDebounce, useFunction, useScreenInfo, useTestID} from '@/foundation/hooks';
import {isATV, isDesktopBrowser, isSTBBrowser, isWeb} from '@/foundation/platform';
import {Direction, featureFlags, WEB_ARROW_CONTAINER_WIDTH} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {range, StringUtils} from '@/foundation/utils';
import {NavArrow} from './NavArrow';
import {swimlaneHeaderHeight} from './swimlaneHeaderHeight';
import type {SwimlaneProps} from './SwimlaneProps';
import {calculateWrapAroundIndex} from './wrapAround';

const TAG = 'SwimlaneGrosso';
/** Milliseconds that the row must rest before what has left it on the far side is dropped. */
const trimDelay = 500;

const stylesUpdater = new StylesUpdater(({swimlane}) =>
  createStyles({
    container: {flex: 1},
    placeholders: {position: 'absolute', top: 0, start: 0},
    title: {color: swimlane.header, height: swimlaneHeaderHeight},
    arrowColor: swimlane.navArrow.background,
  }),
);

/** Nothing: no item stands in the cell. */
type Cell<Item> = ScrollViewCell<Item | undefined>;

/** A row whose tiles take the focus of the remote control themselves; a finished one may begin again at its end. */
export const SwimlaneGrosso = <Item,>({
  row,
  dataFetcherFactory,
  itemWidth,
  itemHeight,
  width: givenWidth,
  insets,
  style,
  swimlaneHeight,
  header,
  createTile,
  placeholderComponent,
  loadingPlaceholderComponent,
  onFirstTileMount,
  extraData,
  dataEventsEmitter,
  dataEventName,
  dataEventsActions,
  onDataFetcherStateChanged,
  onLayout,
  fixedFocusPosition = true,
  wrapAround = featureFlags.wrapAround,
  navArrowsEnabled = isDesktopBrowser && !isSTBBrowser,
  navArrowsAlignedToInsets = false,
  testID: givenTestID,
}: SwimlaneProps<Item>) => {
  const styles = useStyles(stylesUpdater);
  const screenWidth = useScreenInfo().size.width;
  const width = givenWidth ?? screenWidth;
  const arrowRoom = navArrowsEnabled && navArrowsAlignedToInsets ? WEB_ARROW_CONTAINER_WIDTH : 0;
  // Used for the title's margin, the scroll view's inset, the scroll target and the trimming,
  // which must agree for tiles to line up.
  const insetLeft = (insets?.left ?? 0) + arrowRoom;
  // Counts a partly visible cell too: a width of 1000 with cells of 300 gives 4.
  const visibleCount = Math.ceil(width / itemWidth);

  const scrollView = useRef<ZelvoScrollViewHandle>(null);
  const invalidateLayout = useFunction(() => scrollView.current?.invalidateLayout());
  const {
    source: shown,
    isRenewal,
    latest: dataSource,
    refresh,
  } = useDataSource({
    dataFetcherFactory,
    tag: `Swimlane #${row}`,
    row,
    dataEventsEmitter,
    dataEventName,
    dataEventsActions,
    onRefresh: invalidateLayout,
  });
  const [state, changeState] = useDataFetcherState(next => onDataFetcherStateChanged?.(next, row));
  const isWrapping = useRef(false);
  const lowestIndex = useRef(0);
  const lastOffset = useRef(0);
  // The first item decides for the whole row. A failure leaves the placeholders standing, while an
  // empty source removes the row.
  const reportFirst = (first: Item | undefined, {failed}: DataSource<Item>): void => {
    const none = failed ? DataFetcherState.Failed : DataFetcherState.NoData;
    changeState(first === undefined ? none : DataFetcherState.HasData);
  };

  // A renewed source keeps the present state until its first item is known; any other one goes
  // back to fetching.
  useChangeEffect(() => {
    if (!isRenewal) changeState(DataFetcherState.FetchingFirstPage);
    invalidateLayout();
    // A row that has moved on never lays its first cell out again.
    void shown?.getItemForIndex(0).then(first => {
      // Another source may have arrived during the wait, and then this answer no longer counts.
      if (dataSource.current === shown) reportFirst(first, shown);
    });
  }, [shown]);
  useChangeEffect(refresh, [extraData]);

  // The position comes from the cell's index and not from the item, so a repeated item gets a
  // place of its own: index 9 stands at 1800 with cells of 200.
  const makeCell = <Data,>(index: number, data: Data) => ({
    x: index * itemWidth,
    y: 0,
    width: itemWidth,
    height: itemHeight,
    data,
  });
  const layoutItems = useFunction(async ({x, y, width: length}: ScrollViewRect): Promise<Cell<Item>[]> => {
    const source = dataSource.current;
    if (!source || y !== 0) return [];
    const first = Math.floor(x / itemWidth);
    const cells: Cell<Item>[] = [];
    for (const index of range(Math.ceil(length / itemWidth), first)) {
      // Skips trimmed rounds and also the negative indices of a rectangle that begins before the
      // row.
      if (index < lowestIndex.current) continue;
      // Noted before the fetch, as the fetch itself may be what finishes the source.
      const wasFinished = source.isFinished();
      // oxlint-disable-next-line no-await-in-loop -- what comes at an index decides about the next
      let item: Item | undefined = await source.getItemForIndex(index);
      // Cells of a replaced source must not mix with those of its successor.
      if (dataSource.current !== source) return [];
      if (index === 0) reportFirst(item, source);
      // Wrap-around outlasts a change of source. Once the new one knows its end, cells laid out
      // without an item can be filled with repeated ones.
      if (!wasFinished && source.isFinished() && isWrapping.current) invalidateLayout();
      if (item === undefined && isWrapping.current)
        item = source.items[calculateWrapAroundIndex(source.getDataLength(), index)];
      // A cell without an item is left out. Only index 0 yields an empty cell, in which
      // `renderItem` draws the placeholder component.
      if (item !== undefined) cells.push(makeCell(index, item));
      else if (index === 0) return [makeCell(0, undefined)];
    }
    return cells;
  });
  const layoutPlaceholders = useFunction(async ({y}: ScrollViewRect): Promise<Cell<undefined>[]> =>
    y === 0 ? range(visibleCount).map(index => makeCell(index, undefined)) : [],
  );

  /** Whole rounds that have left the row at its start are never seen again. */
  const trim = useFunction((offset: number): void => {
    const length = dataSource.current?.getDataLength() ?? 0;
    const start = offset + insetLeft;
    if (length === 0 || start < 0) return;
    // Rounds down to whole rounds. With 8 items of 200 a round is 1600, so a start of 3300 gives 2
    // rounds and a lowest index of 16.
    const lowest = Math.floor(start / (length * itemWidth)) * length;
    // The lowest index only grows, and an unchanged one causes no new layout.
    if (lowest <= lowestIndex.current) return;
    lowestIndex.current = lowest;
    invalidateLayout();
  });
  const trimLater = useDebounce(trim, trimDelay);
  const onScroll = useFunction(({relativeOffset: {x}}: {relativeOffset: {x: number}}): void => {
    const source = dataSource.current;
    const length = source?.getDataLength() ?? 0;
    // Begins when the right edge reaches the end of the items: with 8 cells of 200 in a width of
    // 1000, from an offset of 600. A source with fewer items than fit is left alone, since the
    // same item would be in view twice.
    if (
      !isWrapping.current &&
      wrapAround &&
      source?.isFinished() &&
      length >= visibleCount &&
      x >= length * itemWidth - width
    ) {
      Log.info(TAG, `Swimlane #${row} turning on wrap-around.`);
      isWrapping.current = true;
      invalidateLayout();
    }
    // Moving forward puts the trimming off until the row rests; otherwise it happens at once.
    if (x > lastOffset.current) void trimLater(x);
    else trim(x);
    lastOffset.current = x;
  });

  // Handed to tiles as a function, because a changed ref draws nothing again and a plain value
  // would go stale.
  const getIsWrapping = useFunction(() => isWrapping.current);
  const renderItem = useFunction((data: Item | undefined, _index: number, {left}: {left: number}) => {
    const source = dataSource.current;
    if (data === undefined || !source) return placeholderComponent?.(row);
    // A repeated cell holds the very same item, so the tile gets the index within the source: cell
    // 9 of 8 items reports 1.
    const index = source.items.indexOf(data);
    return createTile({
      data,
      index,
      row,
      onMount: onFirstTileMount && row === 0 && index === 0 ? () => onFirstTileMount(data) : undefined,
      wrapAroundActive: getIsWrapping,
      // `left` belongs to the cell, so a repeated tile scrolls to its own copy. At 1400 with an
      // inset of 50 the target is 1350.
      onFocus: (_event, options) => {
        if (isWeb && fixedFocusPosition && !options?.preventScroll)
          scrollView.current?.scrollToXPosition(left - insetLeft, true);
      },
    });
  });
  const renderLoadingItem = useFunction(() => loadingPlaceholderComponent?.());

  // The placeholders lie over the real scroll view, which is mounted as well: laying out its first
  // cell can move the state on.
  const isLoading = state === DataFetcherState.Initializing || state === DataFetcherState.Failed;
  const testID =
    useTestID({testID: givenTestID}, 'Swimlane') ??
    `swimlane_${typeof header === 'string' ? StringUtils.humanCaseToSnakeCase(header) : row}`;
  // Stands below the hooks, which must run on every render. They stay active while nothing is
  // drawn, so a later source with items brings the row back.
  if (state === DataFetcherState.NoData) return null;

  const viewSize = {width, height: itemHeight};
  const scrollViewProps = {
    direction: ScrollDirection.Horizontal,
    viewSize,
    contentHeight: itemHeight,
    showIndicators: false,
    fixedHorizontalFocusPosition: fixedFocusPosition,
    leftInset: insetLeft,
    scrollEnabled: isATV || !fixedFocusPosition,
    debugName: `swimlane #${row}`,
  };
  // Moves by whole cells: a width of 1100 with cells of 200 scrolls by 1000, and the tile that was
  // cut off comes into full view.
  const scrollByPage = (direction: -1 | 1) =>
    scrollView.current?.scrollByOffset(
      ScrollDirection.Horizontal,
      direction * Math.floor(width / itemWidth) * itemWidth,
    );
  const arrowProps = {
    width: WEB_ARROW_CONTAINER_WIDTH,
    height: itemHeight,
    backgroundColor: styles.arrowColor,
    opacity: dimensions.opacity.xxhigh,
    insets: navArrowsAlignedToInsets ? {left: insets?.left ?? 0, right: insets?.right ?? 0} : {},
  };
  return (
    <View
      testID={testID}
      onLayout={onLayout}
      style={[
        styles.container,
        {paddingTop: insets?.top, paddingBottom: insets?.bottom},
        isLoading && {height: swimlaneHeight},
        style,
      ]}
    >
      {typeof header === 'function'
        ? header(row)
        : header !== undefined && (
            <ZelvoText
              textType={TextType.SwimlaneTitle}
              numberOfLines={1}
              style={[styles.title, {marginHorizontal: insetLeft}]}
            >
              {header}
            </ZelvoText>
          )}
      <FocusParent
        debugName={`Swimlane #${row}`}
        enterStrategy="topLeft"
        rememberLastFocused={fixedFocusPosition}
      >
        {isLoading && (
          <ZelvoScrollView
            {...scrollViewProps}
            style={styles.placeholders}
            layoutItemsForRect={layoutPlaceholders}
            renderItem={renderLoadingItem}
          />
        )}
        <ZelvoScrollView
          {...scrollViewProps}
          ref={scrollView}
          layoutItemsForRect={layoutItems}
          renderItem={renderItem}
          onScrollHorizontal={onScroll}
          onSetContentStartOffset={() => {
            // The next offset is compared with the new start, so a positive one counts as moving
            // forward.
            lastOffset.current = 0;
          }}
        />
        {navArrowsEnabled && (
          <>
            <NavArrow {...arrowProps} direction={Direction.Left} onPress={() => scrollByPage(-1)} />
            <NavArrow {...arrowProps} direction={Direction.Right} onPress={() => scrollByPage(1)} />
          </>
        )}
      </FocusParent>
    </View>
  );
};
SwimlaneGrosso.displayName = 'SwimlaneGrosso';
