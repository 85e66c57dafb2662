import {memo, useMemo, type ReactNode, type Ref} from 'react';
import {ActivityIndicator, View, type FlatList, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {mediaTileMargin} from '@/components/kit/tiles';
import {emptyObject} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useFunction, useViewSize} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {GridInsets} from '../animated/gridLayout';
import {getColumnLayout, getFillersCount, getLeftSpacing} from './columnLayout';

const TAG = 'Grid';
/** In visible lengths: so near must the end be. */
const defaultEndReachedThreshold = 0.5;

const styles = createStyles({
  frame: {flex: 1, flexDirection: 'row', justifyContent: 'center'},
  list: {flex: 1},
  row: {width: '100%'},
});

/** Holds an empty place in the last row. */
const filler: unique symbol = Symbol('filler');
type Padded<Item> = Item | typeof filler;

export interface GridElementProps<Item> {
  data: Item;
  index: number;
  /** To be kept free before the element. */
  spacing: number;
}

export interface GridProps<Item> {
  data: readonly Item[];
  createElement: (props: GridElementProps<Item>) => ReactNode;
  itemWidth: number;
  minimumSpacing: number;
  /** 0 or less: there is no limit. */
  maximumSpacing: number;
  /** In place of as many as fit; the rows then space their items themselves. */
  columnCount?: number | undefined;
  keyExtractor?: ((item: Item, index: number) => string) | undefined;
  onEndReached?: (() => void) | undefined;
  onEndReachedThreshold?: number | undefined;
  /** While the first items are on their way; drawn only with a style. */
  animatingFetchingActivityIndicator?: boolean | undefined;
  fetchingActivityIndicatorStyle?: StyleProp<ViewStyle>;
  /** While more of them are; drawn only with a style. */
  animatingAppendingActivityIndicator?: boolean | undefined;
  appendingActivityIndicatorStyle?: StyleProp<ViewStyle>;
  headerElement?: ReactNode;
  /** The height of the header. */
  topInset?: number | undefined;
  contentInset?: GridInsets | undefined;
  contentContainerStyle?: StyleProp<ViewStyle>;
  columnWrapperStyle?: StyleProp<ViewStyle>;
  showsVerticalScrollIndicator?: boolean | undefined;
  rememberLastFocused?: boolean | undefined;
  /** With another value the items are drawn again. */
  extraData?: unknown;
  flatListRef?: Ref<FlatList> | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

const getDefaultKey = (item: unknown, index: number): string =>
  typeof item === 'object' && item !== null && 'id' in item && typeof item.id === 'string'
    ? item.id
    : String(index);

/** Items in as many columns as fit, drawn as they come into view. */
export const GridComponent = <Item,>({
  data,
  createElement,
  itemWidth,
  minimumSpacing,
  maximumSpacing,
  columnCount: givenColumnCount,
  keyExtractor,
  onEndReached,
  onEndReachedThreshold = defaultEndReachedThreshold,
  animatingFetchingActivityIndicator = false,
  fetchingActivityIndicatorStyle,
  animatingAppendingActivityIndicator = false,
  appendingActivityIndicatorStyle,
  headerElement,
  topInset,
  contentInset = emptyObject,
  contentContainerStyle,
  columnWrapperStyle,
  showsVerticalScrollIndicator = false,
  rememberLastFocused,
  extraData,
  flatListRef,
  style,
  testID,
}: GridProps<Item>) => {
  const [{width: fullWidth, height}, onLayout] = useViewSize();
  const width = isBigScreen ? Math.max(0, fullWidth - 2 * mediaTileMargin) : fullWidth;
  const layout = useMemo(
    () => getColumnLayout({width, itemWidth, minimumSpacing, maximumSpacing, itemsCount: data.length}),
    [width, itemWidth, minimumSpacing, maximumSpacing, data.length],
  );
  const columnCount = givenColumnCount ?? layout.columnCount;
  const paddedData = useMemo<Padded<Item>[]>(
    () => [
      ...data,
      ...Array.from({length: getFillersCount(columnCount, data.length)}, (): typeof filler => filler),
    ],
    [data, columnCount],
  );
  // Neither browsers nor Android know the insets of the toolkit's lists.
  const {top, left, bottom} = contentInset;
  const insetStyle = {paddingTop: top, paddingStart: left, paddingBottom: bottom};

  /** The list overlooks its end when its first items come after it and leave room below. */
  const fillView = (_contentWidth: number, contentHeight: number): void => {
    if (data.length > 0 && contentHeight <= height) onEndReached?.();
  };

  useEffectOnce(() => {
    if (!keyExtractor)
      Log.warn(
        TAG,
        'You did not provide keyExtractor, using default behaviour (id or index if id not present).',
      );
  });
  const getKey = useFunction((item: Padded<Item>, index: number) =>
    item === filler ? `filler ${index}` : (keyExtractor ?? getDefaultKey)(item, index),
  );

  return (
    <View testID={testID} style={[styles.frame, style]} onLayout={onLayout}>
      {columnCount > 0 && (
        <>
          {fetchingActivityIndicatorStyle && (
            <ActivityIndicator
              animating={animatingFetchingActivityIndicator}
              style={fetchingActivityIndicatorStyle}
            />
          )}
          <FocusParent enterStrategy="topLeft" rememberLastFocused={rememberLastFocused} style={styles.list}>
            <ZelvoFlatList
              // The toolkit's list cannot change its columns.
              key={columnCount}
              ref={flatListRef ?? null}
              numColumns={columnCount}
              columnWrapperStyle={columnCount > 1 ? [styles.row, columnWrapperStyle] : undefined}
              data={paddedData}
              extraData={extraData}
              keyExtractor={getKey}
              renderItem={({item, index}) =>
                item === filler ? (
                  <View style={{width: itemWidth, height: 0}} />
                ) : (
                  <>{createElement({data: item, index, spacing: getLeftSpacing(layout, index)})}</>
                )
              }
              onContentSizeChange={fillView}
              onEndReached={onEndReached}
              onEndReachedThreshold={onEndReachedThreshold}
              scrollEventThrottle={5}
              nestedScrollEnabled
              showsHorizontalScrollIndicator={false}
              showsVerticalScrollIndicator={showsVerticalScrollIndicator}
              contentInsetAdjustmentBehavior="never"
              contentContainerStyle={[insetStyle, contentContainerStyle]}
              ListHeaderComponent={
                headerElement ? <View style={{height: topInset}}>{headerElement}</View> : null
              }
              ListFooterComponent={
                // It keeps its room: with another length the list would report its end again, at once after a failure.
                appendingActivityIndicatorStyle ? (
                  <ActivityIndicator
                    animating={animatingAppendingActivityIndicator}
                    style={appendingActivityIndicatorStyle}
                  />
                ) : null
              }
            />
          </FocusParent>
        </>
      )}
    </View>
  );
};
GridComponent.displayName = 'Grid';

// The type parameter would get lost.
export const Grid = memo(GridComponent) as typeof GridComponent;
