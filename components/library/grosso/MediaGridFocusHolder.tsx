/*
 * Draws tiles in a wrapping grid, keeps track of the focus and asks for further items ahead of
 * need. It shows the last loaded items rather than the current ones, so during a reload the old
 * tiles stay, faded, under a spinner. The next page is asked for by scrolling, by focusing a tile
 * near the end, and by content too short to scroll. These can coincide, so onEndReached must bear
 * repeated calls.
 */
import {useRef, useState, type ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {FocusParent, FocusSwitch, HotKeysContextProvider, useFocusParent} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {frameThickness, mediaTileMargin, mediaTilePadding} from '@/components/kit/tiles/tileDimensions';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {doNothing} from '@/foundation/core/functions';
import {FocusManager} from '@/foundation/focus/FocusManager';
import {useLazyEffect, useScrollViewPaging} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {EmptyList} from '../EmptyList';
import type {TileListProps} from '../TileListProps';
import {useGridTilesPerRow} from './useGridTilesPerRow';

const hotKeys = [NativeActions.Info];
const {small, large, xxxLarge} = dimensions.margins;
const columnGap = Math.max(mediaTileMargin, mediaTilePadding);

const styles = createStyles({
  // Room for the frame and the growth of the focused tile; the pictures stand under the headline.
  scroller: {
    marginStart: -xxxLarge - frameThickness,
    marginEnd: -dimensions.screen.container.paddingHorizontal,
  },
  rows: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap,
    rowGap: large,
    padding: xxxLarge,
    paddingTop: small,
    paddingEnd: small,
  },
  raised: {zIndex: 1},
  stale: {opacity: 0.3},
});

/**
 * Later siblings are drawn over earlier ones, so the focused tile is raised, or its neighbours
 * would cover its frame. The focus handler runs each time the focus enters, not just once.
 */
function Cell({onFocus, children}: {onFocus: (() => void) | undefined; children: ReactNode}) {
  const [isFocused, setFocused] = useState(false);
  const enter = () => {
    setFocused(true);
    onFocus?.();
  };
  return (
    <View style={isFocused && styles.raised}>
      <FocusSwitch onFocusEnter={enter} onFocusEscape={() => setFocused(false)}>
        {children}
      </FocusSwitch>
    </View>
  );
}

/** Tiles in wrapping rows. While the list is loaded anew the old tiles stay, and with them the focus. */
export function MediaGridFocusHolder<Item extends {id: string}>(props: TileListProps<Item>) {
  const {items, isLoading, renderTile, focusOnAppear, onEndReached = doNothing} = props;
  // A grid mounted during loading starts without tiles, even if it was given some items.
  const [shown, setShown] = useState(isLoading ? [] : items);
  // Setting state while rendering makes React render again at once, before the children. By then
  // both refer to the same array, so it happens once per new list.
  if (!isLoading && shown !== items) setShown(items);
  const [onReady, focus] = useFocusParent();
  const hasTiles = shown.length > 0;
  // The claim waits for the first tiles, as there is nothing to focus before. Desktop browsers are
  // left out.
  useLazyEffect(() => {
    if (focusOnAppear && hasTiles && !isDesktopBrowser) FocusManager.getInstance().claimFirstFocus(focus);
  }, [hasTiles]);
  // With 6 tiles per row and 30 tiles, nearEnd is 18, so focusing index 18 or a later one asks for
  // more. Before the layout it is 30, which no index reaches.
  const {tilesPerRow, onGridLayout} = useGridTilesPerRow(dimensions.tile.width + columnGap);
  const onScroll = useScrollViewPaging(onEndReached);
  // Infinity keeps the comparison false until the content has been measured, whichever event comes
  // first. A view of 900 alone asks for nothing; content of 600 then does.
  const heights = useRef({view: 0, content: Infinity});
  // What does not fill the view never scrolls.
  const measure = (measured: Partial<typeof heights.current>) => {
    // Each event brings one height; the other is kept from before.
    const {view, content} = Object.assign(heights.current, measured);
    if (content <= view) onEndReached();
  };
  // The next page is there before a held key arrives.
  const nearEnd = shown.length - 2 * tilesPerRow;

  // Cells are keyed by item id, so a tile found in both the old and the new list keeps its state
  // and its focus. The empty notice waits until loading has ended.
  return (
    <FocusParent
      rememberLastFocused
      style={defaultStyles.flex1}
      focusPriority={1}
      enterStrategy="topLeft"
      onReady={onReady}
      onLayout={onGridLayout}
    >
      <HotKeysContextProvider hotKeys={hotKeys}>
        <ScrollView
          style={[styles.scroller, isLoading && styles.stale]}
          contentContainerStyle={styles.rows}
          scrollEventThrottle={8}
          showsVerticalScrollIndicator={false}
          alwaysBounceVertical={false}
          onScroll={onScroll}
          onLayout={({nativeEvent}) => measure({view: nativeEvent.layout.height})}
          onContentSizeChange={(_, content) => measure({content})}
        >
          {shown.map((item, index) => (
            <Cell key={item.id} onFocus={index >= nearEnd ? onEndReached : undefined}>
              {renderTile(item)}
            </Cell>
          ))}
        </ScrollView>
      </HotKeysContextProvider>
      {!isLoading && !hasTiles && <EmptyList onRetry={props.onRetry} />}
      {isLoading && (
        <View style={StyleSheet.absoluteFill}>
          <PageSpinner />
        </View>
      )}
    </FocusParent>
  );
}
