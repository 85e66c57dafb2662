/*
 * Scrolls through content that its owner lays out piece by piece. The scroll axis is cut into
 * areas as long as the view; scrolling requests the areas near the offset, and the answers are
 * merged into one set of absolutely placed cells. A generation number marks each request, so a new
 * layout replaces the old one without a blank moment in between. Offset, generation and pending
 * requests live in refs, and only arriving cells cause a redraw from here.
 */
import {useImperativeHandle, useRef, useState, type ReactElement, type ReactNode, type Ref} from 'react';
import {
  ScrollView,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import {Log} from '@/foundation/core/log';
import {
  useChangeEffect,
  useEffectOnce,
  useFunction,
  useLazyValue,
  useMounted,
  useRtl,
} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {Size} from '@/foundation/ui/screen';

export enum ScrollDirection {
  Horizontal = 'Horizontal',
  Vertical = 'Vertical',
}

export type ScrollViewRect = {x: number; y: number; width: number; height: number};
export type ScrollViewCell<Data> = ScrollViewRect & {data: Data};

export type ZelvoScrollViewHandle = {
  /** Asks for all cells again; the old ones are seen until the answers come. */
  invalidateLayout: () => void;
  /**
   * The position leaves out `leftInset`: a cell's own `x` brings that cell to the inset.
   */
  scrollToXPosition: (x: number, animated: boolean) => void;
  scrollByOffset: (direction: ScrollDirection, offset: number) => void;
};

type Props<Data> = {
  ref?: Ref<ZelvoScrollViewHandle>;
  direction: ScrollDirection;
  viewSize: Size;
  style?: StyleProp<ViewStyle>;
  contentHeight: number;
  debugName?: string;
  layoutItemsForRect: (rect: ScrollViewRect) => Promise<ScrollViewCell<Data>[]>;
  renderItem: (
    data: Data,
    index: number,
    rect: {left: number; top: number; width: number; height: number},
  ) => ReactNode;
  onScrollHorizontal?: (event: {relativeOffset: {x: number}}) => void;
  /** For views that shift their content's origin; this one never does. */
  onSetContentStartOffset?: () => void;
  scrollEnabled?: boolean;
  showIndicators?: boolean;
  /** Scroll so that the focused cell stays at the left inset. */
  fixedHorizontalFocusPosition?: boolean;
  leftInset?: number;
};

/**
 * The generation is that of the request, not of the moment when the answer came.
 */
type Area<Data> = {generation: number; cells: readonly ScrollViewCell<Data>[]};

/** A scroll view that asks its owner for what stands in the areas it shows and in those beside them. */
export const ZelvoScrollView = <Data,>({
  ref,
  direction,
  viewSize,
  style,
  contentHeight,
  debugName = 'ZelvoScrollView',
  layoutItemsForRect,
  renderItem,
  onScrollHorizontal,
  scrollEnabled = true,
  showIndicators = false,
  fixedHorizontalFocusPosition = false,
  leftInset = 0,
}: Props<Data>): ReactElement => {
  const isHorizontal = direction === ScrollDirection.Horizontal;
  const isRtl = useRtl();
  const mounted = useMounted();
  const scrollView = useRef<ScrollView>(null);
  const offset = useRef(0);
  const generation = useRef(0);
  // Maps an area's index to the generation in which it was last requested.
  const asked = useLazyValue(() => new Map<number, number>());
  const [areas, setAreas] = useState<ReadonlyMap<number, Area<Data>>>(new Map());
  const areaLength = isHorizontal ? viewSize.width : viewSize.height;

  // Requests one area, at most once per generation unless the request fails. Negative indices and
  // a view without length are refused here, so callers need not check.
  const askForArea = useFunction(async (index: number): Promise<void> => {
    const current = generation.current;
    if (index < 0 || areaLength <= 0 || asked.get(index) === current) return;
    asked.set(index, current);
    // With a view 400 wide, area 2 covers 800 to 1200.
    const start = index * areaLength;
    try {
      const cells = await layoutItemsForRect(
        isHorizontal
          ? {x: start, y: 0, width: areaLength, height: contentHeight}
          : {x: 0, y: start, width: viewSize.width, height: areaLength},
      );
      // An answer is dropped if the same area has been requested again meanwhile. One from an
      // older generation is still kept while no newer request for its index exists.
      if (!mounted.current || asked.get(index) !== current) return;
      setAreas(known => new Map(known).set(index, {generation: current, cells}));
    } catch (error) {
      Log.error(debugName, 'No cells for an area', error);
      // Forgetting the request lets the next scroll event try again, unless a newer request has
      // taken its place.
      if (asked.get(index) === current) asked.delete(index);
    }
  });
  const askForVisibleAreas = useFunction(() => {
    // At offset 950 with areas of 400 the first visible area is 2. The view can reach into area 3;
    // 4 and 1 are requested ahead, in order of urgency.
    const first = Math.floor(offset.current / areaLength);
    for (const index of [first, first + 1, first + 2, first - 1]) void askForArea(index);
  });
  useEffectOnce(askForVisibleAreas);

  const invalidateLayout = useFunction(() => {
    // Makes every earlier request outdated without removing its cells. Areas out of reach are
    // requested again once the view comes near them.
    generation.current += 1;
    askForVisibleAreas();
  });
  // Another area length or content height changes the rectangles themselves, so answers for the
  // old ones no longer fit.
  useChangeEffect(invalidateLayout, [areaLength, contentHeight]);

  /** Where the view is bound for: the cells there may not be laid out yet. */
  const destination = useRef<number | undefined>(undefined);
  const scrollTo = useFunction((position: number, animated: boolean) => {
    const target = Math.max(0, position);
    // Remembered only where focus has a fixed place; there, growing content repeats the scroll in
    // case the first attempt stopped at the old end.
    destination.current = fixedHorizontalFocusPosition ? target : undefined;
    // A browser counts the offsets of a mirrored row below zero.
    const x = isWeb && isRtl ? -target : target;
    scrollView.current?.scrollTo(isHorizontal ? {x, animated} : {y: target, animated});
  });
  const onContentSizeChange = useFunction(() => {
    if (destination.current !== undefined) scrollTo(destination.current, true);
  });
  // What gives the focus may scroll by itself first.
  const holdAtInset = (x: number) => queueMicrotask(() => scrollTo(x, true));
  useImperativeHandle(ref, () => ({
    invalidateLayout,
    scrollToXPosition: scrollTo,
    // A distance along the other axis is ignored.
    scrollByOffset: (along, distance) => {
      if (along === direction) scrollTo(offset.current + distance, true);
    },
  }));

  const onScroll = useFunction(({nativeEvent: {contentOffset}}: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Undoes the negative sign that browsers use in mirrored rows, so the offset counts from the
    // start of the line.
    offset.current = Math.abs(isHorizontal ? contentOffset.x : contentOffset.y);
    if (isHorizontal) onScrollHorizontal?.({relativeOffset: {x: offset.current}});
    askForVisibleAreas();
  });

  // Cells are keyed by their place. A cell reported by two neighbouring areas is drawn once, and
  // sorting by generation lets the newest answer overwrite older ones.
  const cells = new Map<string, ScrollViewCell<Data>>();
  for (const area of [...areas.values()].sort((a, b) => a.generation - b.generation))
    for (const cell of area.cells) cells.set(`${cell.x}.${cell.y}`, cell);
  const shown = [...cells];
  // The width grows with the cells known so far: a last cell ending at 1200 and an inset of 20
  // give 1220.
  const contentWidth = shown.reduce((end, [, {x, width}]) => Math.max(end, x + width), 0) + leftInset;

  // Cells are drawn at `x + leftInset` but scrolled to `x`. With an inset of 20, the cell at 200
  // stands at 220 and ends up at 20 when focused.
  return (
    <ScrollView
      ref={scrollView}
      horizontal={isHorizontal}
      style={[viewSize, style]}
      contentContainerStyle={
        isHorizontal ? {width: contentWidth, height: contentHeight} : {height: contentHeight}
      }
      scrollEnabled={scrollEnabled}
      showsHorizontalScrollIndicator={showIndicators}
      showsVerticalScrollIndicator={showIndicators}
      scrollEventThrottle={16}
      onScroll={onScroll}
      onScrollBeginDrag={() => (destination.current = undefined)}
      onContentSizeChange={onContentSizeChange}
    >
      {shown.map(([key, {x, y, width, height, data}], index) => (
        <View
          key={key}
          style={{position: 'absolute', start: x + leftInset, top: y, width, height}}
          {...(fixedHorizontalFocusPosition && {onFocus: () => holdAtInset(x)})}
        >
          {renderItem(data, index, {left: x + leftInset, top: y, width, height})}
        </View>
      ))}
    </ScrollView>
  );
};
