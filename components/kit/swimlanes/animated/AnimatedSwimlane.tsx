/*
 * Keeps a row's focus and scroll offset inside the component and lets a parent steer it through a
 * handle. A key goes from the handle to scrollByTile, which asks useHeaderFocus whether the header
 * or the tiles should move; for tiles, focusTile shifts the place held by useRowMovement and then
 * has usePagedDataSource fetch around the new index. Effects report the focus and correct the
 * place when data, selection or sizes change. Header and tiles share one pressableRef, through
 * which a press reaches its target.
 */
import {useImperativeHandle, useMemo, useRef, useState} from 'react';
import {View} from 'react-native';
import {AnimatedScrollContainer} from '@/components/kit/animation';
import {DataFetcherState, usePagedDataSource, type HeaderAction} from '@/components/kit/data';
import {FocusParent, MouseAwareView, useEnlargementChange} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {
  useChangeEffect,
  useFunction,
  useLazyEffect,
  useLazyValue,
  useMouseState,
  useRtl,
  useScreenInfo,
  useTestID,
} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {Direction, WEB_ARROW_CONTAINER_WIDTH} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {lastOf, StringUtils} from '@/foundation/utils';
import {defaultHeaderActionsVisibilityThreshold} from '../defaultHeaderActionsVisibilityThreshold';
import {NavArrow, type NavArrowProps} from '../NavArrow';
import type {AnimatedSwimlaneProps, ScrollOptions} from './AnimatedSwimlaneProps';
import type {PressableTile, TileEvents} from './AnimatedSwimlaneTile';
import type {RowItem} from './drawnItems';
import {Fade} from './Fade';
import {RowHeader} from './RowHeader';
import {getItemsPerPage, getPageTarget, getScrollability, Move, type RowGeometry} from './rowGeometry';
import {RowTiles} from './RowTiles';
import {useHeaderFocus} from './useHeaderFocus';
import {useRowMovement} from './useRowMovement';

const stylesUpdater = new StylesUpdater(({swimlane}) =>
  createStyles({
    row: {flex: 1},
    tiles: {overflow: 'visible'},
    frame: {position: 'absolute', top: 0},
    hidden: {opacity: 0},
    arrowColor: swimlane.navArrow.background,
  }),
);

/**
 * One shared empty array, so that the header gets the same reference on each render without
 * actions.
 */
const noActions: readonly HeaderAction[] = [];

/**
 * A row for the remote control that keeps a focus of its own: a key moves all tiles by one transform and draws
 * two of them again.
 */
export const AnimatedSwimlane = <Item,>({
  ref,
  row,
  visible,
  width: givenWidth,
  itemWidth,
  itemHeight,
  insets,
  style,
  scrollViewStyle,
  swimlaneHeight,
  focused = false,
  focusParentActive = false,
  fixedFocus = true,
  initialFocusedTileIndex = 0,
  selectedTileIndex = -1,
  resetFocusedTileOnUpdate = false,
  animateFocusedTileReset = false,
  visibleIfEmpty = false,
  header,
  headerIcon,
  headerInsetLeft = dimensions.margins.small,
  showHeaderActions = false,
  headerActionsVisibilityThreshold,
  createTile,
  createHeaderTile,
  placeholderComponent,
  headerPlaceholder,
  renderFocusedTileFrame,
  renderNavArrow = props => <NavArrow {...props} />,
  navArrowsEnabled,
  navArrowsVisible,
  navArrowsAlignedToInsets = false,
  navArrowsProps,
  positionLeftOffset = 0,
  keyExtractor,
  previewPlaybackSupported,
  previewPlaybackEnabled,
  onTileFocus,
  onHeaderTileFocus,
  onDataFetcherStateChanged,
  onDataAvailable,
  onFirstTileMount,
  notifyFirstTileMountForEveryRow = false,
  onSwimlaneEmpty,
  onHoverChange,
  onLayout,
  testID: givenTestID,
  ...data
}: AnimatedSwimlaneProps<Item>) => {
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  const {mouseEnabled} = useMouseState();
  const screenWidth = useScreenInfo().size.width;
  const width = givenWidth ?? screenWidth;
  const testID =
    useTestID({testID: givenTestID}, 'Swimlane') ??
    `swimlane_${typeof header === 'string' ? StringUtils.humanCaseToSnakeCase(header) : row}`;

  // An explicit navArrowsEnabled wins, even when it is false; otherwise the arrows follow the
  // mouse.
  const hasArrows = navArrowsEnabled ?? mouseEnabled;
  // The order of the spreads matters: navArrowsProps override the defaults, and aligned insets
  // override both. The geometry below reads the resulting width, so a caller's own arrow width is
  // reserved correctly.
  const arrowProps: Omit<NavArrowProps, 'direction'> = {
    width: WEB_ARROW_CONTAINER_WIDTH,
    height: itemHeight,
    backgroundColor: styles.arrowColor,
    opacity: dimensions.opacity.xxhigh,
    ...navArrowsProps,
    ...(navArrowsAlignedToInsets && {insets: {left: insets?.left ?? 0, right: insets?.right ?? 0}}),
  };
  // Space at the right is kept free for arrow and inset together: an arrow of 60 and an inset of
  // 24 reserve 84. Without arrows just the inset counts.
  const geometry: RowGeometry = {
    width,
    itemWidth,
    insetLeft: insets?.left ?? 0,
    reservedRight: (hasArrows ? arrowProps.width : 0) + (insets?.right ?? 0),
    fixedFocus,
  };
  const itemsPerPage = getItemsPerPage(geometry);
  // place is what this render draws with. Handlers and effects ask getPlace() instead, so that
  // they count from the current place and not from one captured in an older closure.
  const {place, getPlace, moveTo, movement} = useRowMovement(geometry, initialFocusedTileIndex);
  const {focusedIndex} = place;

  const [hiddenIndexes, setHiddenIndexes] = useState<readonly number[]>([]);
  // Counts the arrivals of new content, so that the effect which may reset the focus runs for
  // these and not for each further page.
  const [arrivals, setArrivals] = useState(0);
  // A ref, because it is needed just for comparison in the callback and a change must not draw the
  // row again.
  const lastState = useRef(DataFetcherState.Initializing);
  const {
    itemsData: items,
    revision,
    headerActions,
    dataFetcherState: state,
    updatePageForItemIndex,
    isDataSourceFinished,
    getLastRenderIndex,
  } = usePagedDataSource<Item, RowItem<Item>>({
    ...data,
    dataSourceCacheTag: `Swimlane #${row}`,
    dataSourceId: row,
    initialItemIndex: initialFocusedTileIndex,
    itemsPerPage,
    // Two indexes are kept for each item: originalIndex counts in the source, renderIndex names
    // the slot. With source item 1 hidden, item 3 is drawn in slot 2.
    mapItem: (item, originalIndex, renderIndex) => ({data: item, originalIndex, renderIndex}),
    hiddenIndexes,
    clearHiddenIndexes: () => setHiddenIndexes([]),
    onEmpty: () => {
      if (!visibleIfEmpty) onSwimlaneEmpty?.();
    },
    // A change from another state into HasData counts as an arrival, HasData after HasData does
    // not. The last state must be stored after the comparison, or the two would be equal each
    // time.
    onDataFetcherStateChanged: next => {
      // Not when the same content was read again: the viewer stays where he is.
      if (next === DataFetcherState.HasData && lastState.current !== next) setArrivals(count => count + 1);
      lastState.current = next;
      onDataFetcherStateChanged?.(next, row);
    },
  });
  const isEmpty = state === DataFetcherState.NoData;

  const threshold =
    headerActionsVisibilityThreshold ?? defaultHeaderActionsVisibilityThreshold({mouseEnabled});
  // With a mouse the actions need no focused tile; otherwise they wait until the focused index
  // reaches the threshold, and a missing threshold counts as 0. An empty row matters to the header
  // only if it may stay visible.
  const headerFocus = useHeaderFocus({
    count: headerActions.length,
    qualifies: showHeaderActions && (mouseEnabled || focusedIndex >= (threshold ?? 0)),
    mouseEnabled,
    focused,
    isEmpty: visibleIfEmpty && isEmpty,
  });
  const {isInHeader, isShown: areActionsShown} = headerFocus;

  // Moving

  const holds = (index: number): boolean => items.some(({renderIndex}) => renderIndex === index);
  // Without overscroll a move needs an item in the target slot: with slots 0 to 6 filled, a step
  // to 7 or to -1 does nothing. The move comes before the page request, so the tiles do not wait
  // for the fetch.
  const focusTile = (index: number, {overscroll = false, animated = true}: ScrollOptions = {}): void => {
    if (!overscroll && !holds(index)) return;
    moveTo(index, animated);
    void updatePageForItemIndex(index);
  };
  // Asks for the current state instead of using isInHeader from the render, so that a key arriving
  // before the next render still goes to the right place. The Move value itself is the step added
  // to the index.
  const scrollByTile = (move: Move): void => {
    if (headerFocus.getIsInHeader()) headerFocus.moveInHeader(move);
    else focusTile(getPlace().focusedIndex + move);
  };
  // A ref that holds another ref, which is why a press looks through current twice. It is handed
  // to the header and to the tiles alike.
  const pressableRef: PressableTile = useRef(undefined);
  // Left and right mean sides of the screen. In a right-to-left layout the next tile lies to the
  // left, so scrollLeft goes forward there.
  const operations = {
    scrollLeft: useFunction(() => scrollByTile(isRtl ? Move.Forward : Move.Backward)),
    scrollRight: useFunction(() => scrollByTile(isRtl ? Move.Backward : Move.Forward)),
    scrollToIndex: useFunction((index: number, options?: ScrollOptions) => {
      // While the header has the focus, the index means an action and not a tile. A row without
      // items ignores the call, even with overscroll.
      if (headerFocus.getIsInHeader()) headerFocus.focusAction(index);
      else if (items.length > 0) focusTile(index, options);
    }),
    navigateUp: headerFocus.navigateUp,
    navigateDown: headerFocus.navigateDown,
    onPress: useFunction(() => {
      // A row without focus ignores the press, although its pressableRef may still be set.
      if (focused) pressableRef.current?.current?.onPress?.();
    }),
  };
  // The parent keeps one and the same handle, built from the operations of the first render. Each
  // operation must therefore work for later renders as well, which is what useFunction is for; a
  // plain closure would go on using the first props.
  const handle = useLazyValue(() => operations);
  useImperativeHandle(ref, () => handle, [handle]);

  // Reports and reactions

  useLazyEffect(() => {
    if (!focused || isInHeader) return;
    // The item can still be missing when the focus is on a slot whose page is on its way. The
    // callback then gets undefined, and the dependency on items brings a second report once the
    // item is there.
    const item = items.find(({renderIndex}) => renderIndex === focusedIndex);
    onTileFocus?.(focusedIndex, row, item?.data, areActionsShown);
  }, [focused, focusedIndex, areActionsShown, isInHeader, items]);

  useLazyEffect(() => {
    if (state !== DataFetcherState.HasData || items.length === 0) return;
    // A missing item counts as lost only when the source is finished; before that its page may
    // still come. If the focus was on 30 and the new content ends after 20 items, the row goes
    // back to its initial tile.
    const isLost = isDataSourceFinished() && !holds(getPlace().focusedIndex);
    if (resetFocusedTileOnUpdate || isLost)
      focusTile(initialFocusedTileIndex, {overscroll: true, animated: animateFocusedTileReset});
  }, [arrivals, initialFocusedTileIndex]);

  const hadItems = useRef(false);
  // onDataAvailable is called when the row goes from no items to some, so further pages stay
  // silent but a row that was emptied reports again. A focus beyond the last item is pulled back:
  // from 8 to 6 if slot 6 is the last.
  useChangeEffect(() => {
    const [first, last] = [items[0], lastOf(items)];
    if (first && !hadItems.current) onDataAvailable?.(first.data);
    hadItems.current = first !== undefined;
    if (last && getPlace().focusedIndex > last.renderIndex) focusTile(last.renderIndex);
  }, [items]);

  useChangeEffect(() => {
    // The far edge of the selected tile, measured from the scroll offset. With tiles of 360, a
    // width of 1920 and an offset of 720, tile 3 ends at 720 and the row stays, while tile 1 ends
    // at 0 and tile 7 at 2160, so both make it scroll.
    const end = (selectedTileIndex + 1) * itemWidth - getPlace().offset;
    if (selectedTileIndex >= 0 && (end > width || end <= 0)) handle.scrollToIndex(selectedTileIndex);
  }, [selectedTileIndex]);
  // The offset depends on these sizes, so the same focused index needs a new one. It is set
  // without animation, since the focus itself has not moved.
  useChangeEffect(() => moveTo(getPlace().focusedIndex, false), [itemWidth, itemsPerPage, fixedFocus]);

  // Drawing

  const {onEnlargementChange, enlargedIndex, enlargementValue} = useEnlargementChange();
  const reportFirstMount = useFunction((item: Item) => {
    if (row === 0 || notifyFirstTileMountForEveryRow) onFirstTileMount?.(item);
  });
  const reportHeaderFocus = useFunction((index: number, action: HeaderAction) =>
    onHeaderTileFocus?.(index, row, action),
  );
  // One lasting object, so that the tiles are not drawn again merely because the row was.
  const tileEvents = useLazyValue<TileEvents<Item>>(() => ({
    onMount: reportFirstMount,
    onEnlargementChange,
    // Works on the state handed in, because this closure stays from the first render and would see
    // an old list. Returning the same array for a known index lets React skip the update.
    onHide: index => setHiddenIndexes(hidden => (hidden.includes(index) ? hidden : [...hidden, index])),
  }));
  const headerEvents = useLazyValue<TileEvents<HeaderAction>>(() => ({onFocus: reportHeaderFocus}));

  // -1 means that no tile is drawn as focused: in a desktop browser, in a row without focus, and
  // while the header has it. The frame below is hidden by the same value.
  const focusedTile = !isDesktopBrowser && focused && !isInHeader ? focusedIndex : -1;
  const frame = useMemo(
    () => renderFocusedTileFrame?.({enlargementValue}),
    [renderFocusedTileFrame, enlargementValue],
  );

  const [isHovered, setHovered] = useState(false);
  const scrollability = getScrollability(geometry, place, items);
  // A given navArrowsVisible decides alone. Otherwise the pointer must be over the row and at
  // least one direction open; both arrows are then shown, the one that leads nowhere being
  // disabled.
  const areArrowsShown =
    hasArrows && (navArrowsVisible ?? (isHovered && (scrollability.backward || scrollability.forward)));
  // Goes through focusTile without overscroll, so a target slot that holds no item leaves the row
  // where it is.
  const scrollByPage = useFunction((move: Move) =>
    focusTile(getPageTarget(geometry, getPlace(), items, move)),
  );

  // An empty row loses its tiles but keeps its header, so that the actions stay within reach. The
  // frame is a sibling of the scroll container, so the tiles move beneath it while it stays at the
  // left inset; it lets touches through and is hidden by opacity, which keeps it mounted.
  return (
    <MouseAwareView
      mouseAware={mouseEnabled}
      testID={testID}
      style={[
        styles.row,
        {paddingTop: insets?.top, paddingBottom: insets?.bottom, height: swimlaneHeight},
        style,
      ]}
      onLayout={onLayout}
      cursorPointerOnHover={false}
      onHoverChange={hovered => {
        setHovered(hovered);
        onHoverChange?.(hovered, row);
      }}
    >
      <FocusParent
        rememberLastFocused
        debugName={`Swimlane #${row}`}
        enterStrategy="topLeft"
        active={focusParentActive}
        style={styles.row}
      >
        <Fade visible={visible}>
          <RowHeader
            {...{row, header, createHeaderTile, pressableRef}}
            icon={headerIcon}
            marginStart={geometry.insetLeft + headerInsetLeft}
            isLoading={state === DataFetcherState.Initializing}
            placeholderWidth={0.7 * itemWidth}
            renderPlaceholder={headerPlaceholder}
            actions={areActionsShown ? headerActions : noActions}
            focusedIndex={focused && isInHeader ? headerFocus.headerIndex : -1}
            events={headerEvents}
          />
        </Fade>
        {!isEmpty && (
          <View style={{width, height: itemHeight, start: positionLeftOffset}}>
            <Fade visible={visible}>
              <AnimatedScrollContainer
                {...movement}
                size={{width, height: itemHeight}}
                style={[styles.tiles, scrollViewStyle]}
              >
                <RowTiles
                  offset={place.offset}
                  {...{row, visible, geometry, itemHeight, items, revision, focusedTile, selectedTileIndex}}
                  {...{
                    enlargedIndex,
                    createTile,
                    keyExtractor,
                    placeholderComponent,
                    onTileFocus,
                    pressableRef,
                  }}
                  {...{previewPlaybackSupported, previewPlaybackEnabled, isDataSourceFinished}}
                  getLastRenderIndex={getLastRenderIndex}
                  events={tileEvents}
                />
              </AnimatedScrollContainer>
            </Fade>
            {areArrowsShown &&
              renderNavArrow({
                ...arrowProps,
                direction: Direction.Left,
                disabled: !scrollability.backward,
                onPress: () => scrollByPage(Move.Backward),
              })}
            {areArrowsShown &&
              renderNavArrow({
                ...arrowProps,
                direction: Direction.Right,
                disabled: !scrollability.forward,
                onPress: () => scrollByPage(Move.Forward),
              })}
            {!mouseEnabled && (
              <View
                pointerEvents="none"
                style={[
                  styles.frame,
                  {width: itemWidth, height: itemHeight, start: geometry.insetLeft},
                  focusedTile < 0 && styles.hidden,
                ]}
              >
                {frame}
              </View>
            )}
          </View>
        )}
      </FocusParent>
    </MouseAwareView>
  );
};
AnimatedSwimlane.displayName = 'AnimatedSwimlane';
