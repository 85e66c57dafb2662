/*
 * Ties a FlatList to an index held by its owner. A changed index is turned into an offset and sent
 * to the list; scrolling by the viewer is turned back into the nearest index and reported. Refs
 * carry the scroll phase and the last offset between events, so that the two directions don't
 * disturb each other. In a browser, where native phases are lacking, start and end come from
 * `useBrowserScrollPhases`.
 */
import {useMemo, useRef, useState} from 'react';
import type {FlatList, NativeScrollEvent, NativeSyntheticEvent} from 'react-native';
import {useFlatlistRTLOffsetFix} from '@/components/kit/lists/basic';
import {useFunction, useLazyEffect, useRtl} from '@/foundation/hooks';
import {isAndroid, isWeb} from '@/foundation/platform';
import {Axis} from '@/foundation/ui/constants';
import {useScreenInfo} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';
import {useBrowserScrollPhases} from './useBrowserScrollPhases';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

interface Options<Item> {
  items: readonly Item[];
  itemLength: number;
  /** For mirroring: the offset of the last item. */
  contentLength: number;
  currentItemIndex: number;
  axis?: Axis | undefined;
  snapOffset?: number | undefined;
  /** Report the nearest item already while the finger drags. */
  calculateOnDragging?: boolean | undefined;
  keyPrefix?: string | undefined;
  setCurrentItemIndex: (index: number) => void;
  onScrollStart?: (() => void) | undefined;
  onScrollEnd?: (() => void) | undefined;
}

/** The props that make a list a pager whose position its owner holds. Take `key` out before spreading them. */
export const useControlledFlatList = <Item>({
  items,
  itemLength,
  contentLength,
  currentItemIndex,
  axis = Axis.X,
  snapOffset = 0,
  calculateOnDragging = true,
  keyPrefix,
  setCurrentItemIndex,
  onScrollStart,
  onScrollEnd,
}: Options<Item>) => {
  const ref = useRef<FlatList<Item>>(null);
  const isScrolling = useRef(false);
  const isDragging = useRef(false);
  const position = useRef(0);
  const horizontal = axis === Axis.X;
  const isRtl = useRtl();
  // A browser counts the offsets of a mirrored list downwards from 0, also those that it is sent to.
  const countsDown = isWeb && isRtl && horizontal;
  const {isLandscape} = useScreenInfo().orientation;
  const {calculateItemRTLOffset, getItemLayout, initialNumToRender} = useFlatlistRTLOffsetFix({
    items,
    itemLength,
    contentLength,
  });
  const count = items.length;
  const snapToOffsets = useMemo(
    () => Array.from({length: count}, (_, index) => itemLength * index),
    [count, itemLength],
  );
  // For an empty list this gives 0, not -1.
  const toItemIndex = (index: number) => withinBoundaries(0, Math.max(0, count - 1), index);
  const getOffset = ({nativeEvent: {contentOffset}}: ScrollEvent) => contentOffset[horizontal ? 'x' : 'y'];

  // With items 100 long and a position of 170, the distances are 170, 70, 30 and so on, which
  // gives index 2. Halfway between two items the lower index wins. An empty list gives -1, so
  // callers have to check the count.
  const findNearest = (): number => {
    const distances = snapToOffsets.map((offset, index) =>
      Math.abs((horizontal ? calculateItemRTLOffset(index) : offset) - position.current),
    );
    return distances.indexOf(Math.min(...distances));
  };
  const reportNearest = () => {
    if (count > 0) setCurrentItemIndex(findNearest());
  };
  const startScroll = useFunction(() => {
    isScrolling.current = true;
    onScrollStart?.();
  });
  const startDrag = useFunction(() => {
    isDragging.current = true;
    startScroll();
  });
  const endScroll = () => {
    isDragging.current = false;
    // An end without a start reports nothing, so two end events in a row call `onScrollEnd` once.
    if (!isScrolling.current) return;
    isScrolling.current = false;
    reportNearest();
    onScrollEnd?.();
  };

  const browser = useBrowserScrollPhases({
    onStart: startDrag,
    // The glide to the item is announced as the list's own, so it doesn't count as a new scroll by
    // the viewer. The position has not changed yet, so `endScroll` reports the same item that the
    // glide goes to.
    onEnd: () => {
      // Nor does a browser snap.
      scrollTo(findNearest());
      endScroll();
    },
  });
  function scrollTo(index: number, animated = true): void {
    if (count === 0) return;
    // Items 100 long with a snap offset of 10 put index 2 at 210, or at -210 where offsets count
    // down.
    const offset = (itemLength * toItemIndex(index) + snapOffset) * (countsDown ? -1 : 1);
    // This has to come before the move, or the first scroll event would be taken for the viewer's
    // own scrolling.
    if (isWeb) browser.expectOwnScroll(offset);
    ref.current?.scrollToOffset({offset, animated});
  }
  const wasPlaced = useRef(false);
  // Runs for a new index and also when lengths or direction change, since the same index then lies
  // at another offset. Indexes reported during a drag come back through here too, and the check
  // for scrolling keeps them from pulling the list away from the finger. The first placement
  // jumps, later ones glide.
  useLazyEffect(() => {
    // A browser adds the list's own jump to its first item to a glide that is under way.
    if (!isScrolling.current) scrollTo(currentItemIndex, wasPlaced.current);
    wasPlaced.current = true;
  }, [currentItemIndex, snapToOffsets, snapOffset, countsDown]);

  // The initial index is kept in state so that it doesn't follow each change of the current index.
  const [start, setStart] = useState({index: currentItemIndex, isLandscape});
  // Setting state while rendering makes React render again at once. The orientations are equal
  // then, so it doesn't loop.
  if (isAndroid && start.isLandscape !== isLandscape) setStart({index: currentItemIndex, isLandscape});

  return {
    ...(isWeb && browser.touchProps),
    onScrollBeginDrag: startDrag,
    onMomentumScrollBegin: startScroll,
    onScroll: useFunction((event: ScrollEvent) => {
      position.current = getOffset(event);
      if (isWeb) browser.onScroll(position.current);
      if (isDragging.current && calculateOnDragging) reportNearest();
    }),
    onScrollEndDrag: useFunction((event: ScrollEvent) => {
      position.current = getOffset(event);
      if (!snapToOffsets.includes(position.current + snapOffset)) endScroll();
    }),
    onMomentumScrollEnd: useFunction((event: ScrollEvent) => {
      position.current = getOffset(event);
      endScroll();
    }),
    getItemLayout,
    initialNumToRender,
    initialScrollIndex: countsDown ? 0 : toItemIndex(start.index),
    horizontal,
    data: items,
    snapToOffsets,
    ref,
    key: keyPrefix && (isAndroid && isRtl ? `${keyPrefix}${isLandscape}` : keyPrefix),
  };
};
