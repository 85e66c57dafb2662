/*
 * Puts together the guide of one moment: a day picker, a time bar with a bubble over its middle,
 * and the list of what the channels show then. useGuideMoment owns the moment and the refs to the
 * bar and the bubble. A drag of the bar reports a time to it, the moment it gives back becomes the
 * date of the list, and the list loads its rows for that date. Touching the bar ends the tracking
 * of the present, and the button for now calls scrollToNow.
 */
import {View} from 'react-native';
import {ChannelsListsBarItem} from '@/components/epg/bar/ChannelsListsBarItem';
import {useVirtualChannelOnPress} from '@/components/epg/shared/useVirtualChannelOnPress';
import {createStyles} from '@/components/kit/styling';
import {FloatingBubble} from '@/components/kit/tooltips/FloatingBubble';
import {FloatingBubbleType} from '@/components/kit/tooltips/FloatingBubbleTypes';
import {DateFormat, DateUtils} from '@/foundation/core/dates';
import {useNavigation, useRtlSign} from '@/foundation/hooks';
import {featureFlags} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {DatePicker, datePickerHeight} from '../lists/DatePicker';
import {EpgNowButton} from './EpgNowButton';
import {EpgOneDimensionList} from './EpgOneDimensionList';
import {EpgTimebar} from './EpgTimebar';
import {useGuideMoment} from './useGuideMoment';

const {margins} = dimensions;
const nowBandHeight = 66;

/** Of what stands over its rows. */
export const guideHeadHeight = datePickerHeight + nowBandHeight + margins.large;

/**
 * The time area is as high as the last two terms of guideHeadHeight together, so the two have to
 * change together.
 */
const styles = createStyles({
  page: {flex: 1},
  timeArea: {height: nowBandHeight + margins.large},
  timebar: {flex: 1, justifyContent: 'flex-end', paddingBottom: margins.small},
  bubble: {bottom: margins.small, pointerEvents: 'none'},
  lists: {height: 39, marginStart: margins.large, marginBottom: margins.large},
});

/**
 * True from a full minute on, before or after the present: 59,999 ms away is still now, 60,000 ms
 * is not. The clock is read during a render, so the passing of time alone does not change the
 * answer on screen.
 */
const isAwayFromNow = (moment: Date) => Math.abs(moment.getTime() - Date.now()) >= DateUtils.msInMin;

interface Props {
  width: number;
  channels: readonly ChannelObject[];
  currentChannel: ChannelObject | null | undefined;
  onEventPress: (event: EventObject) => void;
  onEventMorePress: (event: EventObject) => void;
}

/** The guide of phones: what every channel has on at one moment. */
export function EpgPage({width, channels, currentChannel, onEventPress, onEventMorePress}: Props) {
  // Mirrors the bubble's start for right-to-left layouts. Its distance is half the width rounded
  // down, 187 for a width of 375, which is the same middle that EpgTimebar reckons with; rounding
  // only one of them otherwise would part the bubble from the reported time.
  const sign = useRtlSign();
  const {
    dates,
    dayIndex,
    moment,
    isTracking,
    timebar,
    bubble,
    scrollToNow,
    stopTracking,
    onDayChosen,
    onTimebarScroll,
  } = useGuideMoment();
  // The hook gives the press handler for the list's virtual channels and a function that draws its
  // error, which is called at the end of the page.
  const [onVirtualChannelPress, renderVirtualChannelError] = useVirtualChannelOnPress(useNavigation());
  return (
    <View style={styles.page} testID="screen_epg">
      <DatePicker
        dates={dates}
        selectedDateIndex={dayIndex}
        dateFormat={DateFormat.Medium}
        itemWidthRatio={1}
        onDateChangedHandler={onDayChosen}
      />
      <View style={styles.timeArea} testID="time_bar">
        {/* Under the hours, which its line would strike through. */}
        <FloatingBubble
          ref={bubble}
          type={FloatingBubbleType.Primary}
          initialPositionX={sign * Math.floor(width / 2)}
          pointerLineHeight={datePickerHeight - margins.large}
          style={styles.bubble}
        />
        <EpgTimebar
          ref={timebar}
          {...{dates, width}}
          style={styles.timebar}
          onScroll={onTimebarScroll}
          onTouchStart={stopTracking}
        />
        {!isTracking && isAwayFromNow(moment) && <EpgNowButton onPress={scrollToNow} />}
      </View>
      {featureFlags.channelLists && !mw.configuration.oneChannelUIEnabled && (
        <ChannelsListsBarItem activatable style={styles.lists} />
      )}
      <EpgOneDimensionList
        {...{channels, currentChannel, onVirtualChannelPress}}
        date={moment}
        onActionsPress={onEventPress}
        onMoreActionsPress={onEventMorePress}
      />
      {renderVirtualChannelError()}
    </View>
  );
}
