/*
 * Draws a grid of tiles and moves a focus over them that is merely an index; the platform's focus
 * stays with the surrounding FocusPrison. Measured sizes give the layout, the movement hook keeps
 * the focused index and the scroll offset on top of it, and the data and drawing hooks derive from
 * these what to fetch and which tiles to draw. Arrows go through moveTo, the wheel sets the offset
 * directly, and OK reaches a tile through the handle it has registered.
 */
import {useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {movingLayer} from '@/components/kit/animation/layers';
import {PreventDefaultWebScroll, useArrowsListener, useEnlargementChange} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {FocusPrison, useOwnKeys, type TileHandle} from '@/components/kit/swimlanes';
import {emptyObject} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  useBackPressCapture,
  useChangeEffect,
  useDelayedFocus,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useLazyValue,
  useMouseState,
  useVerticalScrollStale,
  useViewSize,
} from '@/foundation/hooks';
import {defaultNavigationKeyState, KeyState, NativeActions} from '@/foundation/nativeActions';
import {isATV, isBigScreen, isDesktopBrowser, isTVOS} from '@/foundation/platform';
import {Direction, isHorizontal, scrollAnimationDuration} from '@/foundation/ui/constants';
import {ReanimatedGridItem, ReanimatedGridPlaceholder, type GridEvents} from './ReanimatedGridItem';
import type {ReanimatedGridProps} from './ReanimatedGridProps';
import {useContinousWheelHandler} from './useContinousWheelHandler';
import {useDrawnTiles} from './useDrawnTiles';
import {useGridData} from './useGridData';
import {useGridLayout} from './useGridLayout';
import {useGridMovement} from './useGridMovement';

const TAG = 'ReanimatedGrid';

/**
 * The frame lies over a tile and the indicator over the whole grid, so neither may catch the
 * pointer. Visible overflow keeps enlarged tiles from being cut off at the edge of the content.
 */
const styles = createStyles({
  content: {...StyleSheet.absoluteFill, overflow: 'visible'},
  frame: {position: 'absolute', pointerEvents: 'none'},
  indicator: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
});

/** The wheel turns in steps; the content follows them smoothly. */
const wheelTransition = isDesktopBrowser ? 'transform 150ms ease-out' : undefined;
/**
 * Used while the movement hook reports gliding; otherwise the wheel's transition applies.
 */
const keyTransition = `transform ${scrollAnimationDuration}ms ease-out`;

/** A grid for the remote control, which moves a focus of its own over its tiles. */
export const ReanimatedGrid = <Item, HeaderProps extends object = object>({
  dataFetcherFactory,
  dataEvents,
  itemSize,
  rowSpacing = 0,
  minimumSpacing = 0,
  maximumSpacing = Infinity,
  insets = emptyObject,
  renderItem,
  renderPlaceholder,
  renderFocusedFrame,
  HeaderComponent,
  headerProps,
  focusOnAppear,
  fixedVerticalFocus = false,
  passStaticFocusToElement = false,
  previewPlaybackSupported,
  preventDefaultWebScroll = true,
  onFocus,
  onGridFocusChanged,
  onNewData,
  onDataFetcherStateChanged,
  onBack,
  style,
}: ReanimatedGridProps<Item, HeaderProps>) => {
  const {mouseEnabled} = useMouseState();
  // Needed for the wheel alone: keys depend on the focus, but a wheel event can arrive without it.
  const {inBlurredNavigationContext} = useIsScreenFocused();
  const [isPrisonFocused, setPrisonFocused] = useState(false);
  // What follows uses this value instead of the raw state, since on tvOS the focus is taken as
  // obtained only after a delay.
  const {obtainedFocus: hasFocus} = useDelayedFocus(isPrisonFocused, {shouldDelay: isTVOS});
  const [gridSize, onLayout] = useViewSize();
  const [headerSize, onHeaderLayout] = useViewSize();
  // A header is drawn only with both its component and its props; without them a height measured
  // earlier must not push the tiles down.
  const headerHeight = HeaderComponent && headerProps ? headerSize.height : 0;

  const layout = useGridLayout({
    gridSize,
    itemSize,
    rowSpacing,
    minimumSpacing,
    maximumSpacing,
    insets,
    headerHeight,
  });
  // The rendered focusedIndex serves for drawing, while key handlers ask getPlace, which may
  // already be ahead of it.
  const {focusedIndex, scrollOffset, direction, getPlace, positionY, isGliding, setOffset, moveTo, reset} =
    useGridMovement({layout, fixedVerticalFocus});
  // The rest of the result goes on to useDrawnTiles untouched.
  const {itemsData, fetching, hideItem, ...source} = useGridData({
    dataFetcherFactory,
    dataEvents,
    scrollOffset,
    gridHeight: gridSize.height,
    layout,
    onNewData,
    onDataFetcherStateChanged,
  });
  const drawn = useDrawnTiles({
    ...source,
    layout,
    itemsData,
    focusedIndex,
    scrollOffset,
    direction,
    placeholdersSupported: renderPlaceholder !== undefined,
  });
  // The number of tiles known so far, which grows as pages arrive. Movement is limited to it.
  const count = itemsData.length;

  // Keys and wheel

  const {shouldIgnoreVerticalScroll} = useVerticalScrollStale();
  // Starts from getPlace rather than from the rendered index, so that keys arriving faster than
  // the grid is drawn add up: twenty steps down from 0 in rows of five reach 100. Without tiles in
  // a row there is nowhere to go yet.
  const move = useFunction((arrow: Direction): void => {
    if (layout.itemsPerRow > 0 && (isHorizontal(arrow) || !shouldIgnoreVerticalScroll()))
      moveTo(layout.getNeighbour(getPlace().focusedIndex, arrow, count), {count});
  });
  useArrowsListener(move, 'all', {
    handleTVOSPanGesture: true,
    active: hasFocus,
    keyState: defaultNavigationKeyState,
  });
  // There a key that is held down reports itself so.
  useArrowsListener(move, 'all', {active: hasFocus && isATV, keyState: KeyState.KeyLongPress});

  // Filled by the tiles as they mount, under the index at which they are drawn.
  const handles = useLazyValue(() => new Map<number, TileHandle>());
  /** On a slow device OK may come before the tile that the arrows have reached is drawn. */
  const waitingPress = useRef<number | undefined>(undefined);
  // Runs on the key itself and again whenever the focus or the drawn tiles change. It acts once
  // the rendered focus has caught up with the index waited for and that tile has a handle; until
  // then the press stays waiting.
  const press = (): void => {
    const handle = waitingPress.current === focusedIndex && handles.get(focusedIndex);
    if (!handle) return;
    // Cleared before the call, so that one key cannot press twice.
    waitingPress.current = undefined;
    handle.onPress?.();
  };
  useChangeEffect(press, [focusedIndex, drawn.items]);
  useOwnKeys(
    ({action, keyState = KeyState.KeyUp}) => {
      // Only the release counts, so holding OK down does not press repeatedly. An event without a
      // state is taken for a release.
      if (keyState !== KeyState.KeyUp) return;
      const isPress = action === NativeActions.Ok && !mouseEnabled && count > 0;
      // Remembers the place the arrows have reached, even if it is not drawn yet. Another key
      // released here drops a press that is still waiting.
      waitingPress.current = isPress ? getPlace().focusedIndex : undefined;
      press();
    },
    () => hasFocus,
  );
  // Bound to the focus, so that back presses elsewhere on the screen do not end up in this grid.
  // Without a handler the answer is false.
  useBackPressCapture(() => {
    Log.debug(TAG, 'onBack');
    return onBack?.() ?? false;
  }, hasFocus);

  // Position and offset have opposite signs: content scrolled by 200 stands at -200. The limit
  // depends on the count and so grows as more tiles are fetched.
  const onWheel = useContinousWheelHandler(positionY, position => setOffset(-position), {
    yAxis: [0, layout.getGreatestOffset(count)],
  });

  // Reports and reactions

  useLazyEffect(() => {
    onGridFocusChanged?.(hasFocus);
  }, [hasFocus]);
  // Undefined while the tile is not fetched; the report below then waits for it. It also runs when
  // another item takes the focused place, as when a tile hides.
  const focusedItem = itemsData[focusedIndex]?.data;
  useLazyEffect(() => {
    if (hasFocus && focusedItem !== undefined) onFocus?.(focusedIndex, focusedItem);
  }, [hasFocus, focusedIndex, focusedItem]);

  // Other content means another list: a press still waiting was meant for a tile of the old one.
  useChangeEffect(() => {
    waitingPress.current = undefined;
    reset();
  }, [dataFetcherFactory]);
  // After tiles are gone the focus may lie behind the end: on index 9 with 7 left, it moves to 6.
  useChangeEffect(() => {
    if (focusedIndex >= count) moveTo(count - 1, {count});
  }, [itemsData]);
  // With other columns the same index lies in another row: 12 is in row 2 with five in a row, but
  // in row 3 with four, counted from 0. The index does not change, hence the force, and a jump is
  // wanted rather than a glide.
  useChangeEffect(() => moveTo(focusedIndex, {count, animated: false, force: true}), [layout.itemsPerRow]);

  // Drawing

  const {onEnlargementChange, enlargedIndex} = useEnlargementChange();
  // Built once, so that the memoized tiles are not drawn again on account of it. It therefore
  // holds on to the hideItem and onEnlargementChange of the first render.
  const events = useLazyValue<GridEvents>(() => ({
    setHandle: (index, handle) => {
      if (handle) handles.set(index, handle);
      else handles.delete(index);
    },
    onEnlargementChange,
    onHide: hideItem,
  }));
  // Renames left to start, which lets the same layout run from the right in right-to-left
  // languages.
  const getPlaceOf = (index: number) => {
    const {row, column} = layout.calculateItemPositionForIndex(index);
    const {left, ...place} = layout.getItemLayout(row, column);
    return {...place, start: left};
  };
  // Apart from the lasting events object these are plain values, so memo can tell by comparing
  // them that a tile has not changed. A move of the focus then redraws the tiles it concerns, not
  // the whole grid.
  const getSlotProps = (index: number) => ({
    ...getPlaceOf(index),
    index,
    previewPlaybackSupported,
    events,
    isInFront: index === enlargedIndex,
    staticallyFocused:
      passStaticFocusToElement && !isDesktopBrowser ? hasFocus && index === focusedIndex : undefined,
  });
  // With a mouse there is no frame, nor without tiles, where the focused index points at nothing.
  const isFrameShown = isBigScreen && !mouseEnabled && hasFocus && count > 0;
  // Only from the first row may Up leave the grid; elsewhere it has to move the focus within it.
  const isInFirstRow = layout.calculateItemPositionForIndex(focusedIndex).row === 0;

  // Tiles are keyed by their place, not by their item: when one hides, the items behind it move up
  // through the existing slots. The frame sits inside the scrolled content and so travels with the
  // tile it surrounds.
  return (
    <FocusPrison
      {...{focusOnAppear, style, onLayout}}
      debugName={TAG}
      exitEdges={isInFirstRow ? [Direction.Up] : []}
      scrollOnFocus={false}
      focusPrisonStateChanged={setPrisonFocused}
    >
      <ReanimatedScrollContainer
        size={gridSize}
        positionY={positionY}
        style={styles.content}
        contentStyle={movingLayer}
        webTransition={isGliding ? keyTransition : wheelTransition}
        onWheel={inBlurredNavigationContext ? undefined : onWheel}
      >
        {HeaderComponent && headerProps && (
          <View onLayout={onHeaderLayout}>
            <HeaderComponent {...headerProps} />
          </View>
        )}
        {renderPlaceholder &&
          drawn.placeholders.map(index => (
            <ReanimatedGridPlaceholder
              key={`placeholder ${index}`}
              {...getSlotProps(index)}
              renderPlaceholder={renderPlaceholder}
            />
          ))}
        {drawn.items.map(({data, originalIndex, renderIndex}) => (
          <ReanimatedGridItem
            key={renderIndex}
            {...getSlotProps(renderIndex)}
            {...{data, originalIndex, renderItem}}
          />
        ))}
        {isFrameShown && renderFocusedFrame && (
          <View style={[styles.frame, getPlaceOf(focusedIndex)]}>{renderFocusedFrame()}</View>
        )}
      </ReanimatedScrollContainer>
      {fetching && <ActivityIndicator size="large" style={styles.indicator} />}
      {preventDefaultWebScroll && <PreventDefaultWebScroll />}
    </FocusPrison>
  );
};
ReanimatedGrid.displayName = 'ReanimatedGrid';
