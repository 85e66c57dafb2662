/*
 * Shows the components of a page as a list of rows that grows in batches, and tells the caller
 * which rows are on screen. `useRowBatches` decides how many rows exist, `SwimlaneStack` draws
 * them through `renderRow`, and each `TouchRow` reports its data state back to the batches, which
 * may then add rows. Scrolling feeds a debounced report that works with calculated heights, not
 * measured ones, so `calculateSwimlaneHeight` has to match what the rows really take up.
 */
import {useCallback, useRef, type ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {useMetaEventsEmitter} from '@/components/kit/data/useMetaEventsEmitter';
import {
  findVisibleRows,
  updateVisibleRowIndexesTimeout,
  type VisibleRowInsets,
} from '@/components/kit/lists/verticalStack/stackGeometry';
import type {Insets} from '@/components/kit/swimlanes';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {
  useComparedMemo,
  useFunction,
  useLodashDebounce,
  useScreenInfo,
  useViewSize,
} from '@/foundation/hooks';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {useDirectPlaybackPress} from '../rows/useDirectPlayback';
import {calculateSwimlaneHeight} from './swimlaneHeights';
import {SwimlaneStack} from './SwimlaneStack';
import {TouchRow, type TouchRowOptions} from './TouchRow';
import {useRowBatches} from './useRowBatches';

const minBatchSize = 4;

/**
 * A number is an index into `uxmComponents`, not a position among the rows that have data.
 */
type VisibleRowIndex = number | 'header';

interface Props extends TouchRowOptions {
  /** Another list needs another stack. */
  uxmComponents: readonly Component[];
  swimlaneInsets?: Insets | undefined;
  visibleRowInsets?: VisibleRowInsets | undefined;
  headerElement?: ReactNode;
  /** The height of the header. */
  topInset?: number | undefined;
  style?: StyleProp<ViewStyle>;
  /** The first batch of rows has loaded. */
  onReady?: (() => void) | undefined;
  onVisibleRowsChange?: ((rows: VisibleRowIndex[]) => void) | undefined;
}

/** The rows of a page on phones and tablets, batch by batch. */
export const MediaTileSwimlanesStack = (props: Props) => {
  const {uxmComponents, swimlaneInsets, headerElement, topInset = 0, style, onVisibleRowsChange} = props;
  const {createVisibilityLimits, createStaticHeaderActions, onFirstTileMount} = props;
  // Compared by content, so that a caller who passes a new object with the same numbers does not
  // change `renderRow` and with it the rows.
  const insets = useComparedMemo(
    () => ({...defaultSwimlaneInsets, ...swimlaneInsets}),
    [JSON.stringify(swimlaneInsets)],
  );
  // Enough rows of generic height to fill the screen, but at least four. A screen of 800 with rows
  // of 180 gives 4.44, so 5; a screen of 500 gives 3, which is raised to 4.
  const batchSize = Math.max(
    minBatchSize,
    Math.ceil(useScreenInfo().size.height / calculateSwimlaneHeight(insets)),
  );
  const {hasData, onDataFetcherStateChanged, ...batches} = useRowBatches(
    uxmComponents.length,
    batchSize,
    props.onReady,
  );
  const emitter = useMetaEventsEmitter();
  const onMenuPress = useFunction((menu: Menu) => props.onMenuPress?.(menu));
  const {playOrFallBack: onPlay, renderPlayerLauncherComponent} =
    useDirectPlaybackPress('MediaTileSwimlanesStack');

  const [{height}, onLayout] = useViewSize();
  // The last reported rows as joined text, since a new array would never equal the previous one.
  // It is undefined at first, so even an empty first result is passed on.
  const reported = useRef<string | undefined>(undefined);
  const reportVisibleRows = useLodashDebounce((offset: number) => {
    if (!onVisibleRowsChange) return;
    // Rows that are empty or have not reported yet are left out, as they add no height. Positions
    // here can therefore differ from row numbers: if only rows 0 and 2 have data, position 1
    // stands for row 2.
    const entries: [VisibleRowIndex, number][] = uxmComponents.flatMap(
      (component, row): [number, number][] =>
        hasData(row) ? [[row, calculateSwimlaneHeight(insets, component)]] : [],
    );
    // The header goes first because it pushes the rows down by `topInset`. Without an element or a
    // height it is neither measured nor reported.
    if (headerElement && topInset > 0) entries.unshift(['header', topInset]);
    // The search yields positions in `entries`, which are turned back into row numbers or 'header'
    // here.
    const visible = findVisibleRows(
      entries.map(([, rowHeight]) => rowHeight),
      offset,
      height,
      props.visibleRowInsets,
    ).flatMap(at => entries[at]?.[0] ?? []);
    if (reported.current !== visible.join()) onVisibleRowsChange(visible);
    reported.current = visible.join();
  }, updateVisibleRowIndexesTimeout);

  // Its identity reaches the list items of `SwimlaneStack`, so whatever a row depends on must be
  // listed below, and unstable values there would render the rows anew.
  const renderRow = useCallback(
    (row: number) => {
      const component = uxmComponents[row];
      return component ? (
        <TouchRow
          {...{component, row, insets, emitter, createVisibilityLimits, createStaticHeaderActions}}
          {...{onMenuPress, onPlay, onFirstTileMount, onDataFetcherStateChanged}}
        />
      ) : null;
    },
    [
      uxmComponents,
      insets,
      emitter,
      createVisibilityLimits,
      createStaticHeaderActions,
      onMenuPress,
      onPlay,
      onFirstTileMount,
      onDataFetcherStateChanged,
    ],
  );

  return (
    <>
      <SwimlaneStack
        {...batches}
        {...{renderRow, headerElement, topInset, style, onLayout}}
        swimlanesBatchSize={batchSize}
        onScroll={reportVisibleRows}
      />
      {renderPlayerLauncherComponent()}
    </>
  );
};
