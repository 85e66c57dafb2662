/*
 * Draws a draggable row of time slots and reports the time that stands in the middle of the bar.
 * One shared value, the position, drives everything: the gesture and scrollToTime write it, the
 * container moves by it, and a reaction on the UI thread sends each change to the owner as a time.
 * The scale turns times into distances and back. Only the tiles around the visible part are
 * mounted, chosen by the block in which the position lies.
 */
import {memo, useImperativeHandle, useMemo, useState, type Ref} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {GestureDetector} from 'react-native-gesture-handler';
import {useAnimatedReaction, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {keepTouchMoves} from '@/components/epg/shared/keepTouchMoves';
import {usePositionBlock} from '@/components/epg/shared/usePositionBlock';
import {ReanimatedScrollContainer, useOmniScroll} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {DateUtils, getTADateFormat} from '@/foundation/core/dates';
import {testAutomationFeatures} from '@/foundation/environment';
import {useFunction} from '@/foundation/hooks';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {Axis} from '@/foundation/ui/constants';
import {createTimebarScale, getPresentMinute, tileWidth} from './timebarScale';

const tileHeight = 30;

const stylesUpdater = new StylesUpdater(({epgScreen: {timeBar}, tvScreen}) =>
  createStyles({
    tile: {
      position: 'absolute',
      width: tileWidth,
      height: tileHeight,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: tvScreen.datepicker.border,
    },
    time: {textAlign: 'center', lineHeight: tileHeight, color: timeBar.text},
  }),
);

const TimebarTileComponent = memo(function TimebarTileComponent({
  slot,
  time,
  timeFormat,
}: {
  slot: number;
  /**
   * In milliseconds, because memo compares numbers by value, while a new Date for the same time
   * would count as a change and draw the tile again.
   */
  time: number;
  timeFormat: string;
}) {
  const styles = useStyles(stylesUpdater);
  const date = new Date(time);
  const testID = testAutomationFeatures.enableTestingMode
    ? DateUtils.formatDate(date, getTADateFormat())
    : undefined;
  return (
    <View style={[styles.tile, {start: slot * tileWidth}]} testID={testID}>
      <ZelvoText textType={TextType.CalloutBold} numberOfLines={1} style={styles.time}>
        {DateUtils.formatDate(date, timeFormat)}
      </ZelvoText>
    </View>
  );
});

export interface EpgTimebarHandle {
  /** Puts the moment in the middle, which is then reported like a drag. */
  scrollToTime: (time: Date) => void;
}

interface Props {
  ref?: Ref<EpgTimebarHandle>;
  /** Local midnights. */
  dates: readonly Date[];
  width: number;
  style?: StyleProp<ViewStyle>;
  /** Hears the moment in the middle of the bar. */
  onScroll: (time: Date) => void;
  /**
   * May be called twice for one touch, as both the touch and the pointer event lead to it, so it
   * has to bear repetition.
   */
  onTouchStart: () => void;
}

/** The hours of all days in a row; it starts at the present. */
export function EpgTimebar({ref, dates, width, style, onScroll, onTouchStart}: Props) {
  const timeFormat = useTimeFormat();
  const scale = useMemo(() => createTimebarScale(dates), [dates]);
  const middle = Math.floor(width / 2);
  // Reckoned once, at the first render. Later changes of the dates or the width do not alter it.
  const [initialOffset] = useState(() => scale.positionOf(getPresentMinute()) - middle);
  const position = useSharedValue(-initialOffset);
  // The limits let the first and the last position of the scale come to the middle of the bar, not
  // just to its edges, so the position may be as high as `middle`, above zero.
  const gesture = useOmniScroll({
    positionX: position,
    minX: middle - scale.lastPosition,
    maxX: middle,
    axis: Axis.X,
  });
  // The inverse of the sum in `report`: with a middle of 187, a time at 1000 on the scale sets the
  // position to -813, and 187 + 813 leads back to 1000. Setting the value sets off the reaction
  // below, so the owner hears of this move too.
  useImperativeHandle(ref, () => ({scrollToTime: time => position.set(middle - scale.positionOf(time))}), [
    position,
    middle,
    scale,
  ]);

  const report = useFunction((value: number) => onScroll(scale.timeAt(middle - value)));
  useAnimatedReaction(
    () => {
      'worklet';
      return position.get();
    },
    (current, previous) => {
      'worklet';
      // The reaction runs on the UI thread, but onScroll belongs to the JavaScript side, hence the
      // scheduling. At the first run there is no previous value, so the starting position is
      // reported as well.
      if (current !== previous) scheduleOnRN(report, current);
    },
    [position, report],
  );

  const pageLength = Math.ceil(width / tileWidth);
  const page = usePositionBlock(position, pageLength * tileWidth, initialOffset);
  // Four pages of tiles, from one before the current page to two after it, cut to the slots that
  // exist. With 4 tiles to a page, page 2 gives slots 4 to 19, and page 0 gives -4 to 11, of which
  // 0 to 11 remain.
  const slots = Array.from({length: 4 * pageLength}, (_, index) => (page - 1) * pageLength + index).filter(
    slot => slot >= 0 && slot < scale.slotCount,
  );

  return (
    <GestureDetector gesture={gesture}>
      <View ref={keepTouchMoves} style={style} onTouchStart={onTouchStart} onPointerDown={onTouchStart}>
        <ReanimatedScrollContainer
          positionX={position}
          size={{width: scale.slotCount * tileWidth, height: tileHeight}}
        >
          {slots.map(slot => (
            <TimebarTileComponent
              key={slot}
              slot={slot}
              time={scale.timeOfSlot(slot).getTime()}
              timeFormat={timeFormat}
            />
          ))}
        </ReanimatedScrollContainer>
      </View>
    </GestureDetector>
  );
}
