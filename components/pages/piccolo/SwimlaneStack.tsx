/*
 * Draws a vertical list of numbered rows whose content comes from `renderRow`. The list items are
 * nothing but row numbers, so the owner decides through `rowCount` how many there are and through
 * `onEndReached` when to add more. Rows that turned out empty stay in the list, but they raise the
 * number of rows rendered at first. Scroll offsets go back to the owner; the other callbacks pass
 * straight to the list.
 */
import {memo, useCallback, useMemo, type ReactElement, type ReactNode} from 'react';
import {View, type LayoutChangeEvent, type StyleProp, type ViewStyle} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {indexKeyExtractor} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useScreenInfo} from '@/foundation/hooks';
import {isMobileBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const TAG = 'SwimlaneStack';

interface Props {
  /**
   * How many rows are in the list now, which can be fewer than the page has.
   */
  rowCount: number;
  /** The rows that have turned out empty. */
  emptyRows: readonly number[];
  swimlanesBatchSize: number;
  renderRow: (row: number) => ReactElement | null;
  headerElement?: ReactNode;
  /** The height of the header. */
  topInset?: number | undefined;
  style?: StyleProp<ViewStyle>;
  onEndReached: () => void;
  onScroll: (offset: number) => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

/** The list of the rows of a page on phones and tablets. */
export const SwimlaneStack = memo(function SwimlaneStack({
  rowCount,
  emptyRows,
  swimlanesBatchSize,
  renderRow,
  headerElement,
  topInset = 0,
  style,
  onScroll,
  ...list
}: Props) {
  // Rebuilt only when the count changes. Growing from 5 to 10 keeps the numbers 0 to 4 in place,
  // so index keys still name the same rows.
  const data = useMemo(() => Array.from({length: rowCount}, (_, row) => row), [rowCount]);
  const contentStyle = useExtraBottomPadding();
  // Used only in mobile browsers, where the list gets a fixed height of the screen less its
  // header.
  const {height} = useScreenInfo().size;
  const renderItem = useCallback(({item}: {item: number}) => renderRow(item), [renderRow]);

  // Up to the first row that may have something to show, so that a page never opens on an empty screen.
  const initialNumToRender = data.findIndex(row => !emptyRows.includes(row)) + 1 || rowCount;
  // If rows 0 and 1 are empty, the first candidate has index 2 and three rows are rendered. If all
  // are empty, `findIndex` gives -1, the sum is 0 and `rowCount` is used instead. Going past one
  // batch is logged as a warning, because much is then rendered at once.
  useChangeEffect(() => {
    const message = `onDataFetcherStateChanged: increase initialNumToRender to ${initialNumToRender} due to empty initial rows.`;
    if (initialNumToRender > swimlanesBatchSize) Log.warn(TAG, message);
    else Log.debug(TAG, message);
  }, [initialNumToRender]);

  return (
    <ZelvoFlatList
      {...list}
      {...{data, renderItem, initialNumToRender}}
      testID="swimlane_stack"
      keyExtractor={indexKeyExtractor}
      maxToRenderPerBatch={2}
      onEndReachedThreshold={0.5}
      alwaysBounceVertical
      showsVerticalScrollIndicator={false}
      showsHorizontalScrollIndicator={false}
      automaticallyAdjustContentInsets={false}
      ListHeaderComponent={<View style={{height: topInset}}>{headerElement}</View>}
      style={[style, isMobileBrowser && {height: height - dimensions.screen.header.height}]}
      contentContainerStyle={contentStyle}
      onScroll={({nativeEvent: {contentSize, contentOffset}}) => {
        // Events that come while the content has no width are dropped, since their offset says
        // nothing about the rows.
        if (contentSize.width > 0) onScroll(contentOffset.y);
      }}
    />
  );
});
SwimlaneStack.displayName = 'SwimlaneStackComponent';
