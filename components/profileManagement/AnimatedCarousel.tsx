/*
 * Lays out a horizontal row of equally wide items and brings one of them to the middle. The width
 * measured by onLayout decides between two layouts: all items centred together, or padding that
 * lets a single item reach the middle. Until that width is known, the effects neither scroll nor
 * report.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react';
import {ScrollView, View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {useFunction, useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {carouselSnap} from './carouselSnap';

const styles = createStyles({item: {alignItems: 'center'}});

interface Props<Item> {
  data: readonly Item[];
  getKey: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
  itemSize: number;
  itemHeight: number;
  initialSelectedIndex: number;
  /** After each new list. */
  onRendered?: (() => void) | undefined;
}

/** A row that comes to rest with one item in its middle; where all have room, they stand there together. */
export function AnimatedCarousel<Item>(props: Props<Item>) {
  const {data, itemSize, itemHeight, initialSelectedIndex} = props;
  const list = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const isRtl = useRtl();
  const reportRendered = useFunction(() => props.onRendered?.());

  // With items of 100 in a width of 400, three fit (300) and get (400 - 300) / 2 = 50 on either
  // side. Six do not, so the padding is (400 - 100) / 2 = 150 and item i is centred at offset i *
  // 100.
  const fitsWhole = data.length * itemSize <= width;
  const padding = Math.max(0, (width - (fitsWhole ? data.length : 1) * itemSize) / 2);

  // From right to left, browsers count backwards from the start and devices forwards from the end.
  const mirroredIndex = isWeb ? -initialSelectedIndex : data.length - 1 - initialSelectedIndex;
  // Five items of 100 with index 1 give 100 from left to right. From right to left that becomes
  // -100 in browsers and (5 - 1 - 1) * 100 = 300 on devices.
  const offset = (isRtl ? mirroredIndex : initialSelectedIndex) * itemSize;
  // Declared before the reporting effect, so the scroll is requested before the owner hears of the
  // rendering. A new list with the same offset and width leaves the scroll position alone.
  useEffect(() => {
    if (width) list.current?.scrollTo({x: offset, animated: false});
  }, [offset, width]);
  // Depends on the identity of data: an owner that builds a new array on each render would be
  // called after each render.
  useEffect(() => {
    if (width) reportRendered();
  }, [data, width, reportRendered]);

  return (
    <ScrollView
      ref={list}
      horizontal
      style={carouselSnap.list}
      showsHorizontalScrollIndicator={false}
      snapToInterval={itemSize}
      decelerationRate="fast"
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      contentContainerStyle={{paddingHorizontal: padding}}
    >
      {data.map(item => (
        <View
          key={props.getKey(item)}
          style={[styles.item, carouselSnap.item, {width: itemSize, height: itemHeight}]}
        >
          {props.renderItem(item)}
        </View>
      ))}
    </ScrollView>
  );
}
