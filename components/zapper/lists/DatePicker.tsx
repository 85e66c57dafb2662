/*
 * Shows days in a strip that can be scrolled, tapped or stepped with arrows. None of these changes
 * the selection here: each asks through one range check, and the owner answers with a new
 * selectedDateIndex, which moves the strip. The strip's sizes derive from the measured width, so
 * it is mounted only after the first layout.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoFlatList} from '@/components/kit/lists/basic/ZelvoFlatList';
import {useControlledFlatList} from '@/components/kit/lists/paging/useControlledFlatList';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {DateFormat, DateUtils, getTADateFormat} from '@/foundation/core/dates';
import {useTestID} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

export const datePickerHeight = 46;
const arrowSize = 14;
/**
 * 44 on a tablet and 34 elsewhere. The width left for the strip is reckoned from it too, so the
 * arrows and the strip have to share this value.
 */
const arrowSide = (isTablet ? 30 : 20) + arrowSize;

const stylesUpdater = new StylesUpdater(({tvScreen: {datepicker}}) =>
  createStyles({
    picker: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      height: datePickerHeight,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: datepicker.border,
      backgroundColor: datepicker.background,
    },
    strip: {flex: 1, height: datePickerHeight, overflow: 'hidden'},
    arrow: {width: arrowSide, height: arrowSide, justifyContent: 'center'},
    day: {height: datePickerHeight, alignItems: 'center', justifyContent: 'center'},
    selected: {color: datepicker.text.focused},
    unselected: {color: datepicker.text.unfocused},
    arrowColor: datepicker.arrow,
  }),
);

/**
 * The icon sits at the edge of its square next to the strip, and the rest of the square only
 * enlarges the pressable area.
 */
function Arrow({direction, onPress}: {direction: Direction; onPress: () => void}) {
  const styles = useStyles(stylesUpdater);
  const isLeft = direction === Direction.Left;
  return (
    <Interactive
      onPress={onPress}
      style={[styles.arrow, {alignItems: isLeft ? 'flex-end' : 'flex-start'}]}
      testID={`button_arrow_${direction}`}
    >
      <Icon
        type={isLeft ? IconType.ArrowLeft : IconType.ArrowRight}
        size={arrowSize}
        color={styles.arrowColor}
      />
    </Interactive>
  );
}

interface DayProps {
  date: Date;
  format: string;
  width: number;
  isSelected: boolean;
  onPress: () => void;
  testID?: string | undefined;
}

function Day(props: DayProps) {
  const {date, format, width, isSelected, onPress} = props;
  const styles = useStyles(stylesUpdater);
  // An ID from the props or the hook goes first. The fallback formats the date in its own way, so
  // it does not depend on the format shown to the viewer.
  const testID = useTestID(props, 'DateItem') || `date_item_${DateUtils.formatDate(date, getTADateFormat())}`;
  return (
    <Interactive onPress={onPress} style={[styles.day, {width}]} testID={testID}>
      <ZelvoText
        upperCase
        textType={TextType.CalloutBold}
        numberOfLines={1}
        ellipsizeMode="middle"
        style={isSelected ? styles.selected : styles.unselected}
        testID={isSelected ? 'selected_item' : undefined}
      >
        {DateUtils.formatDate(date, format)}
      </ZelvoText>
    </Interactive>
  );
}

interface Props {
  dates: readonly Date[];
  /** Its owner changes it. */
  selectedDateIndex: number;
  onDateChangedHandler: (index: number) => void;
  dateFormat?: string | undefined;
  /** The share of the strip that one day takes. */
  itemWidthRatio: number;
}

function Strip({
  dates,
  selectedDateIndex,
  onDateChangedHandler,
  dateFormat = DateFormat.Default,
  itemWidthRatio,
  width,
}: Props & {width: number}) {
  // With a width of 400, a ratio of 0.5 and a margin of 20, a day takes 220 and the inset is 90,
  // which centres the first and last days too. At a ratio of 1 the day takes 420 and the inset is
  // -10, so the list is widened by a negative margin instead.
  const itemWidth = Math.floor(itemWidthRatio * width) + dimensions.margins.xLarge;
  const inset = Math.floor((width - itemWidth) / 2);
  // The key is taken out because React wants it passed directly and not within spread props. The
  // content length is the offset of the last day: five days of 220 give 880.
  const {key, ...list} = useControlledFlatList({
    items: dates,
    itemLength: itemWidth,
    contentLength: (dates.length - 1) * itemWidth,
    currentItemIndex: selectedDateIndex,
    keyPrefix: 'DatePickerFlatList',
    setCurrentItemIndex: onDateChangedHandler,
  });
  // The dates stay the same when the selection moves, so extraData is what makes the list draw its
  // rows again.
  return (
    <ZelvoFlatList
      key={key}
      {...list}
      extraData={selectedDateIndex}
      keyExtractor={date => String(date.getTime())}
      maxToRenderPerBatch={5}
      decelerationRate="fast"
      scrollEventThrottle={16}
      showsHorizontalScrollIndicator={false}
      // A day may be wider than the strip, and a padding cannot be negative.
      style={{marginHorizontal: Math.min(inset, 0)}}
      contentContainerStyle={{paddingHorizontal: Math.max(inset, 0)}}
      renderItem={({item, index}) => (
        <Day
          date={item}
          format={dateFormat}
          width={itemWidth}
          isSelected={index === selectedDateIndex}
          onPress={() => onDateChangedHandler(index)}
        />
      )}
    />
  );
}

/** A strip of days between two arrows, with the selected one in the middle. */
export function DatePicker(props: Props) {
  const {dates, selectedDateIndex, onDateChangedHandler} = props;
  const styles = useStyles(stylesUpdater);
  // Zero means not yet measured. A layout of no width is ignored, so the strip keeps its last size
  // and stays mounted.
  const [width, setWidth] = useState(0);
  // The arrows stay active at both ends: on the first day Left asks for -1, which is dropped here.
  // The strip gets this function after the spread props, in place of the owner's handler, so its
  // taps and scrolls are checked as well.
  const choose = (index: number) => {
    if (index >= 0 && index < dates.length) onDateChangedHandler(index);
  };
  return (
    <View
      style={styles.picker}
      onLayout={({nativeEvent: {layout}}) => layout.width > 0 && setWidth(layout.width - 2 * arrowSide)}
      testID="date_picker"
    >
      <Arrow direction={Direction.Left} onPress={() => choose(selectedDateIndex - 1)} />
      <View style={styles.strip}>
        {width > 0 && <Strip {...props} width={width} onDateChangedHandler={choose} />}
      </View>
      <Arrow direction={Direction.Right} onPress={() => choose(selectedDateIndex + 1)} />
    </View>
  );
}
