import {useMemo, useState} from 'react';
import {STBMenuState} from '@/components/kit/contexts';
import type {ChannelDetailParams} from '@/components/navigation/routeParams';
import {loadPlace} from '@/components/pages/loadPlace';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {DateUtils} from '@/foundation/core/dates';
import {useChangeEffect, useIsScreenFocused, useNavigation, useRouteParams} from '@/foundation/hooks';
import {isMobile, isTablet} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import type {ChannelDetailsProps} from './channelDetail/ChannelDetailsProps';

const ChannelDetails = loadPlace<ChannelDetailsProps>(async () =>
  isMobile
    ? (await import('./channelDetail/ChannelDetailsPiccolo')).ChannelDetailsPiccolo
    : (await import('./channelDetail/ChannelDetailsGrosso')).ChannelDetailsGrosso,
);

const getNextDay = () => ({startTime: new Date(), endTime: new Date(Date.now() + DateUtils.msInDay)});

/** A channel's programme for the next 24 hours. */
export function ChannelDetailScreen() {
  const navigation = useNavigation();
  const {mediaId, contentLocation} = useRouteParams<ChannelDetailParams>();
  const channel = useMemo(
    () => (mediaId ? mw.catalog.getChannelById(String(mediaId)) : undefined),
    [mediaId],
  );
  const {isScreenFocused} = useIsScreenFocused();
  const [period, setPeriod] = useState(getNextDay);
  useChangeEffect(() => {
    if (isScreenFocused) setPeriod(getNextDay());
  }, [channel, isScreenFocused]);

  return (
    <ZelvoScreen
      popStackOnBack
      testID="screen_channel_details"
      menuState={STBMenuState.Hidden}
      mobileHeaderProps={{
        title: channel?.name,
        showBackButton: true,
        onBackPress: () => navigation?.goBack(),
      }}
      stopPlaybackOnAppear={isTablet}
    >
      <ChannelDetails key={mediaId} {...period} {...{channel, contentLocation}} />
    </ZelvoScreen>
  );
}

export default ChannelDetailScreen;
