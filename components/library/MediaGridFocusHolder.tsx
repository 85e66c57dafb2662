/*
 * Lays tiles out in a wrapping, scrolling grid and asks for more items as the viewer nears the
 * end. The request can come from scrolling, from the focus reaching one of the last tiles, or from
 * content too short to scroll, so onEndReached must bear repeated calls. While a load runs, the
 * last settled items stay on view, faded under an indicator.
 */
import {useRef, useState, type ReactNode} from 'react';
import {ScrollView, View} from 'react-native';
import {FocusParent, FocusSwitch, HotKeysContextProvider} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {mediaTileMargin, mediaTilePadding} from '@/components/kit/tiles';
import {CoveringIndicator} from '@/components/payments/CoveringIndicator';
import {doNothing} from '@/foundation/core/functions';
import {useScrollViewPaging} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {dimensions} from '@/foundation/ui/dimensions';
import type {TileListProps} from './TileListProps';

const hotKeys = [NativeActions.Info];
/** More than a row of the widest screen. */
const nearEnd = 8;
const {large, xxxLarge} = dimensions.margins;

const styles = createStyles({
  // Room for the frame and the growth of the focused tile.
  scroller: {marginHorizontal: -xxxLarge},
  rows: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: Math.max(mediaTileMargin, mediaTilePadding),
    rowGap: large,
    padding: xxxLarge,
  },
  raised: {zIndex: 1},
  stale: {opacity: 0.3},
});

/**
 * Lifts the focused tile over its neighbours, which would otherwise cover its frame where they are
 * drawn later. The grid passes onFocus just to the last eight tiles: of 20, those with index 12 to
 * 19.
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
  const {items, isLoading, renderTile, onEndReached = doNothing} = props;
  const [shown, setShown] = useState(items);
  // Setting state while rendering makes React run this component again at once with the same
  // props. By then shown equals items, so the condition ends the repetition. New items that arrive
  // during a load wait here until it is over.
  if (!isLoading && shown !== items) setShown(items);
  const onScroll = useScrollViewPaging(onEndReached);
  // Infinity keeps the list from seeming too short before its content is measured: a view of 600
  // reported first compares Infinity with 600 and requests nothing.
  const heights = useRef({view: 0, content: Infinity});
  // What does not fill the view never scrolls.
  const measure = (measured: Partial<typeof heights.current>) => {
    // Either height may be reported first, so each is merged into the ref and compared with the
    // last known other one. A view of 600 with content of 400 asks for more; a ref is enough, as
    // nothing drawn depends on the heights.
    const {view, content} = Object.assign(heights.current, measured);
    if (content <= view) onEndReached();
  };

  return (
    <FocusParent style={defaultStyles.flex1} focusPriority={1} rememberLastFocused enterStrategy="topLeft">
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
            <Cell key={item.id} onFocus={index >= shown.length - nearEnd ? onEndReached : undefined}>
              {renderTile(item)}
            </Cell>
          ))}
        </ScrollView>
      </HotKeysContextProvider>
      <CoveringIndicator visible={isLoading} />
    </FocusParent>
  );
}
