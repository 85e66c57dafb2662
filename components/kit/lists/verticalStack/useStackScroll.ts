/*
 * Works out the offset of the column from row heights, insets and focus, moves the column there
 * and keeps the drawn window fitted. Heights give offsets, offsets give the target, and a layout
 * effect hands that to moveTo, which scrollBy uses as well. On a desktop browser scrollBy sets the
 * place; elsewhere the focus does. visibleRows must keep its identity between renders, since the
 * memos and that effect hang on it.
 */
import {startTransition, useEffect, useLayoutEffect, useMemo, useRef, useState} from 'react';
import {Animated} from 'react-native';
import {commonAnimationConfig, useAnimatedValue} from '@/components/kit/animation';
import {useFunction, useLodashDebounce} from '@/foundation/hooks';
import {isDesktopBrowser, isSmartTV, isWeb} from '@/foundation/platform';
import {tvSafeAreaVerticalMargin} from '@/foundation/ui/constants/layout';
import {getScreenInfo} from '@/foundation/ui/screen';
import {
  findVisibleRows,
  getInitialWindow,
  getOffsets,
  settleWindow,
  updateVisibleRowIndexesTimeout,
} from './stackGeometry';
import type {VisibleRow} from './useStackRows';
import type {VerticalStackOptions} from './VerticalStackProps';

const bottomMargin = isSmartTV ? tvSafeAreaVerticalMargin : 0;

interface Options extends Omit<VerticalStackOptions, 'onFirstRowDataAvailable'> {
  visibleRows: readonly VisibleRow[];
  focusedIndex: number;
  /** Of the stack; 0 until it is measured. */
  height: number;
  onVisibleRowsChange?: ((indexes: number[]) => void) | undefined;
}

/** Where the column of rows stands, and which of them are drawn. It follows the focus, or the wheel. */
export const useStackScroll = ({
  visibleRows,
  focusedIndex,
  height,
  topInset = 0,
  getScrollOffset,
  ...host
}: Options) => {
  const heights = useMemo(() => visibleRows.map(row => row.height), [visibleRows]);
  const offsets = useMemo(() => getOffsets(heights, -topInset), [heights, topInset]);
  // Three rows of 300 in a view of 500, with no inset or margin, give 600 + 300 - 500 = 400. Focus
  // on the last row then stops the column at 400, not 600.
  const maximum = Math.max(0, (offsets.at(-1) ?? 0) + (heights.at(-1) ?? 0) - height + bottomMargin);
  const getTarget = (rowIndex: number): number => {
    const rowOffset = Math.min(offsets[rowIndex] ?? 0, maximum);
    return getScrollOffset?.({rowsCount: offsets.length, rowIndex, rowOffset}) ?? rowOffset;
  };
  const target = getTarget(focusedIndex);
  // Not cut to the maximum: the window is fitted to the focused row even where the column stops
  // short of it.
  const focusedOffset = offsets[focusedIndex] ?? 0;

  const [renderWindow, setWindow] = useState(() => getInitialWindow(heights, getScreenInfo().size.height));
  const fitWindow = (y: number) =>
    height > 0 ? settleWindow(renderWindow, offsets, y, height) : renderWindow;
  // Rows that come into the window are drawn after the key has been answered.
  const updateWindow = useFunction((y: number) => {
    const fitting = fitWindow(y);
    // settleWindow answers the same object when nothing changes, so comparing identity is enough.
    if (fitting !== renderWindow) requestAnimationFrame(() => startTransition(() => setWindow(fitting)));
  });

  const offsetY = useAnimatedValue(target);
  const current = useRef(target);
  const reportOffset = useFunction(({value}: {value: number}) => host.onScrollOffsetChange?.(value));
  // A flag as dependency keeps the listener in place when the host passes a new callback.
  const isWatched = host.onScrollOffsetChange !== undefined;
  useEffect(() => {
    if (!isWatched) return undefined;
    const listener = offsetY.addListener(reportOffset);
    return () => offsetY.removeListener(listener);
  }, [offsetY, isWatched, reportOffset]);

  const reported = useRef<{of: unknown; indexes: string} | undefined>(undefined);
  const reportVisibleRows = useLodashDebounce(() => {
    const y = isDesktopBrowser ? current.current : focusedOffset;
    const indexes = findVisibleRows(heights, y, height, host.visibleRowInsets).flatMap(
      at => visibleRows[at]?.index ?? [],
    );
    // The same indexes are told again once the list of rows is a new one.
    if (reported.current?.of === visibleRows && reported.current.indexes === indexes.join()) return;
    reported.current = {of: visibleRows, indexes: indexes.join()};
    host.onVisibleRowsChange?.(indexes);
  }, updateVisibleRowIndexesTimeout);

  const moveTo = (offset: number) => {
    // Holds the goal, not the animated value, so wheel movements add up while the column is still
    // moving.
    current.current = offset;
    // A browser glides by itself.
    if (isWeb) offsetY.setValue(offset);
    else Animated.timing(offsetY, {...commonAnimationConfig, toValue: offset}).start();
    host.onScrollOffsetUpdate?.(-offset);
    updateWindow(isDesktopBrowser ? offset : focusedOffset);
    if (host.onVisibleRowsChange) reportVisibleRows();
  };
  // Upwards a single call goes no further than the target of the first drawn row.
  const scrollBy = useFunction((delta: number) =>
    moveTo(Math.max(getTarget(renderWindow.beginIndex), Math.min(current.current + delta, maximum))),
  );
  // Adding 0 only brings the place back within bounds that may have changed.
  const follow = useFunction(() => (isDesktopBrowser ? scrollBy(0) : moveTo(target)));
  useLayoutEffect(follow, [follow, target, focusedOffset, offsets, height]);

  return {offsetY, offsets, renderWindow, scrollBy};
};
