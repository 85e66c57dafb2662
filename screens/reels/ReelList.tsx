/*
 * Shows reels as full-height pages and keeps the playing reel in step with the page on view. A
 * touch scroll and an arrow key's jump both end in onScroll, which sets the current index once a
 * page fills the list; useReelPlayback then plays the reel at that index. On a big screen the
 * arrow keys move the list and a separate focusable element takes the press, elsewhere the item
 * takes it.
 */
import {useRef, useState} from 'react';
import {FlatList, StyleSheet} from 'react-native';
import {useArrowsListener} from '@/components/kit/focus';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {ReelItem} from './ReelItem';
import {getFullyVisibleIndex} from './reelLayout';
import {ReelListOverlay} from './ReelListOverlay';
import {useReelPlayback} from './useReelPlayback';

const upAndDown = [Direction.Up, Direction.Down];

interface Props {
  data: readonly ReelObject[];
  title: string;
  height: number;
  /** The screen is in front. */
  isActive: boolean;
  onBack: () => void;
}

/** One reel a page; the one that fills the list plays. */
export function ReelList({data, title, height, isActive, onBack}: Props) {
  const list = useRef<FlatList<ReelObject>>(null);
  const [current, setCurrent] = useState(0);
  const {isPaused, isReady, toggle, setPlaying} = useReelPlayback(data[current], current, isActive);

  // With a height of 800, index 2 goes to the offset 1600, a page boundary, with no positions in
  // between.
  const jumpTo = (index: number) => list.current?.scrollToOffset({offset: index * height, animated: false});
  // The same page lies at another offset once the height changes: for index 2, going from 800 to
  // 600 moves it from 1600 to 1200.
  useChangeEffect(() => jumpTo(current), [height]);
  // Runs ahead of current, which changes only after onScroll has reported. Two quick presses from
  // 0 thus aim at 1 and then 2, not twice at 1.
  const keyTarget = useRef(current);
  useArrowsListener(
    direction => {
      const next = keyTarget.current + (direction === Direction.Down ? 1 : -1);
      // Past either end there is no item, so the press changes nothing.
      if (!data[next]) return;
      keyTarget.current = next;
      jumpTo(next);
    },
    upAndDown,
    {active: isBigScreen},
  );

  return (
    <>
      {isBigScreen && (
        <FocusPrison focusOnAppear testID="reel_list_keys" style={StyleSheet.absoluteFill} onPress={toggle} />
      )}
      <FlatList
        pagingEnabled
        ref={list}
        data={data}
        extraData={[current, isPaused, isReady]}
        style={{height, flexGrow: 0}}
        bounces={false}
        decelerationRate="fast"
        showsVerticalScrollIndicator={false}
        windowSize={3}
        initialNumToRender={2}
        scrollEventThrottle={16}
        testID="reel_list"
        getItemLayout={(_, index) => ({index, length: height, offset: index * height})}
        keyExtractor={({id}, index) => `${id} ${index}`}
        onScroll={({nativeEvent}) => {
          const index = getFullyVisibleIndex(nativeEvent.contentOffset.y, height);
          // Between two pages the index is undefined and current stays, so a reel plays on until
          // another one fills the list.
          if (index === undefined || !data[index]) return;
          // A touch scroll moves the key target too, so the next arrow press counts from the page
          // on view.
          keyTarget.current = index;
          setCurrent(index);
        }}
        renderItem={({item, index}) => (
          <ReelItem
            {...{index, height, title}}
            reel={item}
            isPaused={isPaused && index === current}
            isReady={isReady && index === current}
            onPress={toggle}
          />
        )}
      />
      <ReelListOverlay
        reel={data[current]}
        onBack={onBack}
        onShareStateChange={isPending => setPlaying(!isPending)}
      />
    </>
  );
}
