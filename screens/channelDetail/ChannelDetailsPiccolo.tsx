/*
 * Shows one channel's programme as a scrolling list below its logo and a date bar. The list itself
 * is drawn by `OneChannelEpg`, which gets the time span from the props and the current event from
 * a hook. Scrolling reports back the start of an event, from which the date bar takes its day.
 * Pressing an event opens its details, and the way to the full EPG depends on the device.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {useCurrentEvent} from '@/components/epg/grid/useCurrentEvent';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {OneChannelEpg} from '@/components/zapper/lists/OneChannelEpg';
import {DateFormat} from '@/foundation/core/dates/formats';
import {useChangeEffect, useNavigation, useNowDate} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {DateUtils} from '@/foundation/core/dates';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {ChannelDetailsProps} from './ChannelDetailsProps';

/**
 * Only the margins are needed here; colours come from the theme's `columnTile`.
 */
const {margins} = dimensions;
const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    logoArea: {alignItems: 'center', padding: margins.large},
    logo: {borderRadius: RADIUS},
    dateBar: {
      alignItems: 'center',
      paddingVertical: margins.small,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: columnTile.border,
    },
    date: {color: columnTile.title},
    list: {flex: 1},
  }),
);

export function ChannelDetailsPiccolo({channel, startTime, endTime, contentLocation}: ChannelDetailsProps) {
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // The current event is worked out from the channel and a date that the hook renews, so it can
  // move on while the screen stays open.
  const tunedEvent = useCurrentEvent(channel, useNowDate(30));
  // The day in the bar. `onScroll` sets it through an updater that returns the same Date object
  // while the day is unchanged, so React can skip the update: from 20:00 to 22:00 the old object
  // stays, from 23:30 to 00:15 the new one is taken.
  const [date, setDate] = useState(startTime);
  // `useState` looks at its argument on the first render only. Without this a new `startTime`
  // would leave the bar at the old day until the next scroll.
  useChangeEffect(() => setDate(startTime), [startTime]);

  // Both ways pass the EPG as content location, not the one this screen was opened with.
  const showEpg = () => {
    const params = {contentLocation: ContentLocation.EPG};
    // Phones reach the EPG through the zapper instead. There the outer and the inner route share
    // one name, and the parameters, with the EPG view mode added, must be nested under `params` to
    // reach the inner screen.
    if (!isPhone) return navigation?.navigate(AppRoutes.Epg, params);
    return navigation?.navigate(AppRoutes.Zapper, {
      screen: AppRoutes.Zapper,
      params: {...params, viewMode: ViewMode.Epg},
    });
  };

  // `useExtraBottomPadding` is a hook called inside this JSX, so no early return may be put above
  // it. The logo is left out when the channel has no id or the one-channel interface is on; the
  // date bar and the list are rendered regardless.
  return (
    <>
      {channel?.id && !mw.configuration.oneChannelUIEnabled ? (
        <View style={styles.logoArea}>
          <ChannelIcon
            isSelected
            channelId={channel.id}
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.S}
            style={styles.logo}
          />
        </View>
      ) : null}
      <View style={styles.dateBar}>
        <ZelvoText textType={TextType.CalloutBold} style={styles.date}>
          {DateUtils.formatDate(date, DateFormat.Default)}
        </ZelvoText>
      </View>
      <OneChannelEpg
        {...{channel, startTime, endTime, tunedEvent, showEpg}}
        containerStyle={styles.list}
        contentContainerStyle={useExtraBottomPadding()}
        openEventDetail={event => openMediaDetails(navigation, event.id, event.getType(), contentLocation)}
        onScroll={({start}) =>
          setDate(shown => (shown.toDateString() === start.toDateString() ? shown : start))
        }
      />
    </>
  );
}
