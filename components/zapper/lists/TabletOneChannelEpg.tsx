/*
 * Sets a column of channel logos beside a page with the current channel's events, with the channel
 * filter button floating over the bottom where filters are available. It holds no state: the
 * selected day and the current channel and event come from the parent. Pressing a logo and tuning
 * an event both end in `updateMedia`, and the parent answers with new props. The day selection and
 * the other callbacks pass unchanged to EventsPage.
 */
import {View} from 'react-native';
import {areChannelFiltersAvailable} from '@/components/epg/bar/channelFilters';
import {EpgChannelsFilterButton} from '@/components/epg/bar/EpgChannelsFilterButton';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {DateFormat} from '@/foundation/core/dates';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {mobileLeftSectionWidth} from '../channelBar/tvScreenConstants';
import {EventsPage, type DaySelection} from './EventsPage';
import {VerticalChannelsListPiccolo} from './VerticalChannelsListPiccolo';

/**
 * The events column takes what this leaves of `mobileLeftSectionWidth`, so both columns together
 * fill the panel exactly.
 */
const channelsWidth = 135;

/**
 * The filter layer spans the full width of the panel; 'box-none' lets touches beside the button
 * through to the lists beneath it.
 */
const stylesUpdater = new StylesUpdater(({tvScreen}) =>
  createStyles({
    panel: {flexDirection: 'row', width: mobileLeftSectionWidth, height: '100%'},
    channels: {
      width: channelsWidth,
      alignItems: 'center',
      backgroundColor: tvScreen.foldableEpg.channelListBackground,
    },
    events: {width: mobileLeftSectionWidth - channelsWidth, backgroundColor: tvScreen.background},
    filter: {
      position: 'absolute',
      bottom: dimensions.margins.large,
      width: '100%',
      alignItems: 'center',
      pointerEvents: 'box-none',
    },
  }),
);

interface Props extends DaySelection {
  channels: readonly ChannelObject[];
  /**
   * Without a channel the page shows its date picker with no list under it, while the logo column
   * marks its first channel.
   */
  currentChannel?: ChannelObject | null | undefined;
  currentEvent?: EventObject | null | undefined;
  openEventDetail: (event: EventObject) => void;
  showEpg: () => void;
  /** Makes it what the TV screen plays. */
  updateMedia: (media: ChannelObject | EventObject) => unknown;
}

/** The panel that slides in beside a tablet's video. */
export function TabletOneChannelEpg({channels, currentChannel, currentEvent, updateMedia, ...events}: Props) {
  const styles = useStyles(stylesUpdater);
  // The filter layer comes last so that it is drawn above both columns. In the one-channel UI the
  // logo column is not mounted at all.
  return (
    <View style={styles.panel}>
      {!mw.configuration.oneChannelUIEnabled && (
        <View style={styles.channels}>
          <VerticalChannelsListPiccolo
            channels={channels}
            selectedChannelId={currentChannel?.id}
            onPress={updateMedia}
          />
        </View>
      )}
      <View style={styles.events}>
        <EventsPage
          {...events}
          dateFormat={DateFormat.Short}
          itemWidthRatio={1 / 3}
          tileType="small"
          channel={currentChannel}
          tunedEvent={currentEvent}
          tuneEvent={updateMedia}
        />
      </View>
      {areChannelFiltersAvailable() && (
        <View style={styles.filter}>
          <EpgChannelsFilterButton inlineButton />
        </View>
      )}
    </View>
  );
}
