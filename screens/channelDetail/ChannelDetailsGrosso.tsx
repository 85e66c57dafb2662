/*
 * Shows a channel's coming events as a grid under a header with a back button, the channel and a
 * date. The events come from the EPG through `useEvents`, whose result decides between spinner,
 * failure page, empty text and grid. Focus in the grid feeds back into the header: the date
 * follows the focused event. Without a channel an overlay takes the place of the page, and closing
 * it goes back.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ContentNotAvailableOverlay} from '@/components/fullScreenOverlay/ContentNotAvailableOverlay';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {haveSameIds, useScreenData} from '@/components/kit/data';
import {FocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {PageFailure} from '@/components/pages/PageFailure';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {ScreenMediaGrid} from '@/components/pages/ScreenMediaGrid';
import {DateFormat} from '@/foundation/core/dates/formats';
import {useNavigation} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {unique} from '@/foundation/utils';
import {DateUtils} from '@/foundation/core/dates';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {ChannelDetailsProps} from './ChannelDetailsProps';

const {margins, screen} = dimensions;
/**
 * Text colours come from the theme's `screenHeader`, while spacing comes from the fixed
 * dimensions.
 */
const stylesUpdater = new StylesUpdater(({screenHeader}) =>
  createStyles({
    content: {flex: 1, alignSelf: 'stretch'},
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.xLarge,
      paddingVertical: margins.xLarge,
      paddingHorizontal: screen.container.paddingHorizontal,
    },
    name: {flex: 1, color: screenHeader.title},
    text: {color: screenHeader.title},
    empty: {margin: 'auto', color: screenHeader.title},
  }),
);

/**
 * One array for the whole module, so that a missing list has the same identity at each render.
 */
const noEvents: readonly EventObject[] = [];

/** Of the 24 hours from the moment of each reading. */
function useEvents(channel: ChannelDetailsProps['channel']) {
  // Read again when `channel` changes. `haveSameIds` is handed over as the test of whether two
  // results are the same.
  const {data, error, isMissing, reload} = useScreenData(
    async () => {
      // One moment serves both as the start of the request and as the limit of the filter below.
      // At 18:00 an event from 17:30 to 18:30 is kept, while one that ended at 18:00 sharp is
      // dropped, as its end is not later than the start.
      const startTime = new Date();
      const endTime = new Date(startTime.getTime() + DateUtils.msInDay);
      // With no channel nothing is requested, and the result becomes an empty list. The same
      // happens when the guide has no entry for this channel.
      const guide = channel && (await mw.catalog.getEPG({channels: [channel], startTime, endTime}));
      // What crosses the border of two stored periods comes twice.
      return unique((channel && guide?.get(channel.id)) ?? [], 'id').filter(({end}) => end > startTime);
    },
    [channel],
    {isSame: haveSameIds},
  );
  // Three outcomes are told apart by these two fields. Missing data counts as an empty list and
  // offers no retry; an error of another kind gives a `retry`; with neither events nor `retry` the
  // page is still loading.
  return {
    events: isMissing ? noEvents : data,
    retry: error && !isMissing ? () => void reload() : undefined,
  };
}

export function ChannelDetailsGrosso(props: ChannelDetailsProps) {
  const {channel, startTime, contentLocation} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // Called even when the channel is undefined: hooks must run in the same order at each render, so
  // this has to stay above the early return.
  const {events, retry} = useEvents(channel);
  // The day in the header. It begins with the given start and moves on with the focus.
  const [date, setDate] = useState(startTime);
  const goBack = () => navigation?.goBack();

  // Placed below the last hook. From here on `channel` is known to be defined.
  if (!channel)
    return (
      <ContentNotAvailableOverlay
        visible
        text={t('channelDetails.contentNotAvailableMessage')}
        closeLabel={t('common.close')}
        onClose={goBack}
      />
    );
  return (
    <FocusParent holdFocus trapFocus rememberLastFocused debugName="ChannelDetails" style={styles.content}>
      <FocusParent style={styles.header}>
        <ZelvoButton
          testID="button_back"
          theme={ZelvoButtonTheme.Icon}
          icon={{type: IconType.BackMobile}}
          onPress={goBack}
        />
        {!mw.configuration.oneChannelUIEnabled && (
          <ChannelIcon
            isSelected
            channelId={channel.id}
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.M}
          />
        )}
        <ZelvoText textType={TextType.Headline} numberOfLines={1} style={styles.name} testID="channel_name">
          {channel.name}
        </ZelvoText>
        <ZelvoText textType={TextType.Subhead} style={styles.text}>
          {DateUtils.formatDate(date, DateFormat.Default)}
        </ZelvoText>
      </FocusParent>
      {!events && (retry ? <PageFailure onRetry={retry} /> : <PageSpinner />)}
      {events?.length === 0 && (
        <ZelvoText textType={TextType.Headline} style={styles.empty}>
          {t('channelDetails.contentNotAvailableMessage')}
        </ZelvoText>
      )}
      {events && events.length > 0 && (
        <ScreenMediaGrid
          dataSource={events}
          contentLocation={contentLocation}
          onTileFocus={index => {
            // The index may point at no event, for instance after the list has become shorter; the
            // given start then stands in.
            const start = events[index]?.start ?? startTime;
            // Calendar days are compared, not times. Going from 20:00 to 22:00 changes nothing,
            // while going from 23:30 to 00:15 sets a new date and renders the header again.
            if (start.toDateString() !== date.toDateString()) setDate(start);
          }}
        />
      )}
    </FocusParent>
  );
}
