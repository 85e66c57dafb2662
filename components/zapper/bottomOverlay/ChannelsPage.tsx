/*
 * Shows the channels as a grid of icons, where a press tunes to the channel and the current one is
 * marked with a ring. The list first goes through removeVirtualChannels, and the tuning itself
 * belongs to the owner, whose failures are only logged here. The current channel's id is handed to
 * the grid as extra data, so that the mark moves although the list stays the same.
 */
import {memo, useMemo} from 'react';
import {Grid} from '@/components/kit/grids/touch/Grid';
import {useStyles} from '@/components/kit/styling';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType, getChannelIconSize} from '@/components/kit/tiles';
import {Log} from '@/foundation/core/log';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {removeVirtualChannels} from '@/mw/catalog/removeVirtualChannels';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {selectedChannelRing} from '../lists/selectedChannelRing';
import {useExtraBottomHeightWithEpgFilterButton} from './useExtraBottomHeightWithEpgFilterButton';

const size = isTablet ? ChannelIconSizeType.XL : ChannelIconSizeType.M;

interface Props {
  channels: readonly ChannelObject[];
  currentChannel: ChannelObject | null | undefined;
  tuneChannel: (channel: ChannelObject) => unknown;
}

export const ChannelsPage = memo(function ChannelsPage({channels, currentChannel, tuneChannel}: Props) {
  const {ring} = useStyles(selectedChannelRing);
  // Keeps the same array between renders, so the grid sees new data only when the channels change.
  const tunable = useMemo(() => removeVirtualChannels(channels), [channels]);
  const paddingBottom = useExtraBottomHeightWithEpgFilterButton();
  // The await takes a plain result as well as a promise. A throw or a rejection ends in the log,
  // so the press handler can drop the promise with void.
  const tune = async (channel: ChannelObject) => {
    try {
      await tuneChannel(channel);
    } catch (error) {
      Log.error('ChannelsPage', `Error tuning channel ${channel}`, error);
    }
  };
  return (
    <Grid
      data={tunable}
      extraData={currentChannel?.id}
      keyExtractor={({id}) => id}
      itemWidth={getChannelIconSize(size)}
      minimumSpacing={dimensions.margins.large}
      maximumSpacing={1}
      contentContainerStyle={{paddingBottom}}
      createElement={({data: channel, spacing}) => (
        <ChannelIcon
          channelId={channel.id}
          type={ChannelIconType.Primary}
          size={size}
          isSelected={channel.id === currentChannel?.id}
          style={[{marginStart: spacing, marginBottom: spacing}, channel.id === currentChannel?.id && ring]}
          onPress={() => void tune(channel)}
        />
      )}
      testID="channel_list"
    />
  );
});
