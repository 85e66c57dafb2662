import {useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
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
import {isATV, isBigScreen, isDesktopBrowser} from '@/foundation/platform';
import {Direction, isHorizontal} from '@/foundation/ui/constants';
import {ReanimatedGridItem, ReanimatedGridPlaceholder, type GridEvents} from './ReanimatedGridItem';
import type {ReanimatedGridProps} from './ReanimatedGridProps';
import {useContinousWheelHandler} from './useContinousWheelHandler';
import {useDrawnTiles} from './useDrawnTiles';
import {useGridData} from './useGridData';
import {useGridLayout} from './useGridLayout';
import {useGridMovement} from './useGridMovement';

const TAG = 'ReanimatedGrid';

const styles = createStyles({
  content: {...StyleSheet.absoluteFill, overflow: 'visible'},
  frame: {position: 'absolute', pointerEvents: 'none'},
  indicator: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
});

/** The wheel turns in steps; the content follows them smoothly. */
const wheelTransition = isDesktopBrowser ? 'transform 150ms ease-out' : undefined;

/** A grid for the remote control, which moves a focus of its own over its tiles. */
export const ReanimatedGrid = <Item, HeaderProps extends object = object>({
  dataFetcher,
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
  onBack,
  style,
}: ReanimatedGridProps<Item, HeaderProps>) => {
  const {mouseEnabled} = useMouseState();
  const {inBlurredNavigationContext} = useIsScreenFocused();
  const [isPrisonFocused, setPrisonFocused] = useState(false);
  const {obtainedFocus: hasFocus} = useDelayedFocus(isPrisonFocused);
  const [gridSize, onLayout] = useViewSize();
  const [headerSize, onHeaderLayout] = useViewSize();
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
  const {focusedIndex, scrollOffset, direction, getPlace, positionY, setOffset, moveTo, reset} =
    useGridMovement({layout, fixedVerticalFocus});
  const {itemsData, fetching, hideItem, ...source} = useGridData({
    dataFetcher,
    scrollOffset,
    gridHeight: gridSize.height,
    layout,
    onNewData,
  });
  const drawn = useDrawnTiles({
    ...source,
    layout,
    itemsData,
    scrollOffset,
    direction,
    placeholdersSupported: renderPlaceholder !== undefined,
  });
  const count = itemsData.length;

  // Keys and wheel

  const {shouldIgnoreVerticalScroll} = useVerticalScrollStale();
  /** The key that waits for its tile: a slow device is not driven over an empty page. */
  const waitingArrow = useRef<Direction | undefined>(undefined);
  const step = (arrow: Direction): void => {
    const place = getPlace();
    const index = layout.getNeighbour(place.focusedIndex, arrow, count);
    const {begin, end} = layout.getDrawnRange(place.scrollOffset, count);
    const isStillToCome = index >= count && !source.isFinished;
    const mustWait = isStillToCome || (index >= begin && index < end && !drawn.isOnPage(index));
    // A tile that its key has already waited for is being drawn.
    if (mustWait && waitingArrow.current === undefined) drawn.drawNow();
    waitingArrow.current = mustWait ? arrow : undefined;
    if (!mustWait) moveTo(index, {count});
  };
  useChangeEffect(() => {
    if (hasFocus && waitingArrow.current !== undefined) step(waitingArrow.current);
  }, [drawn.items]);
  const move = useFunction((arrow: Direction): void => {
    if (layout.itemsPerRow > 0 && (isHorizontal(arrow) || !shouldIgnoreVerticalScroll())) step(arrow);
  });
  useArrowsListener(move, 'all', {
    handleTVOSPanGesture: true,
    active: hasFocus,
    keyState: defaultNavigationKeyState,
  });
  // There a key that is held down reports itself so.
  useArrowsListener(move, 'all', {active: hasFocus && isATV, keyState: KeyState.KeyLongPress});

  const handles = useLazyValue(() => new Map<number, TileHandle>());
  useOwnKeys(
    ({action, keyState = KeyState.KeyUp}) => {
      if (action === NativeActions.Ok && keyState === KeyState.KeyUp && !mouseEnabled)
        handles.get(getPlace().focusedIndex)?.onPress?.();
    },
    () => hasFocus,
  );
  useBackPressCapture(() => {
    Log.debug(TAG, 'onBack');
    return onBack?.() ?? false;
  }, hasFocus);

  const onWheel = useContinousWheelHandler(positionY, position => setOffset(-position), {
    yAxis: [0, layout.getGreatestOffset(count)],
  });

  // Reports and reactions

  useLazyEffect(() => {
    onGridFocusChanged?.(hasFocus);
  }, [hasFocus]);
  const focusedItem = itemsData[focusedIndex]?.data;
  useLazyEffect(() => {
    if (hasFocus && focusedItem !== undefined) onFocus?.(focusedIndex, focusedItem);
  }, [hasFocus, focusedIndex, focusedItem]);

  useChangeEffect(() => {
    waitingArrow.current = undefined;
    reset();
  }, [dataFetcher]);
  useChangeEffect(() => {
    if (focusedIndex >= count) moveTo(count - 1, {count});
  }, [itemsData]);
  useChangeEffect(() => moveTo(focusedIndex, {count, animated: false, force: true}), [layout.itemsPerRow]);

  // Drawing

  const {onEnlargementChange, enlargedIndex} = useEnlargementChange();
  const events = useLazyValue<GridEvents>(() => ({
    setHandle: (index, handle) => {
      if (handle) handles.set(index, handle);
      else handles.delete(index);
    },
    onEnlargementChange,
    onHide: hideItem,
  }));
  const getPlaceOf = (index: number) => {
    const {row, column} = layout.calculateItemPositionForIndex(index);
    const {left, ...place} = layout.getItemLayout(row, column);
    return {...place, start: left};
  };
  const getSlotProps = (index: number) => ({
    ...getPlaceOf(index),
    index,
    previewPlaybackSupported,
    events,
    isInFront: index === enlargedIndex,
    staticallyFocused:
      passStaticFocusToElement && !isDesktopBrowser ? hasFocus && index === focusedIndex : undefined,
  });
  const isFrameShown = isBigScreen && !mouseEnabled && hasFocus && count > 0;
  const isInFirstRow = layout.calculateItemPositionForIndex(focusedIndex).row === 0;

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
        webTransition={wheelTransition}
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
