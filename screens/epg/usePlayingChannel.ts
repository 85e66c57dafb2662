import {useState} from 'react';
import type {EpgGridGrossoHandle} from '@/components/epg/shared/EpgGridHandle';
import {isChannel, isEvent} from '@/foundation/domain';
import {
  useFunction,
  useIsNavigationGoBackTriggered,
  useIsScreenFocused,
  useLazyEffect,
  useSafeAwait,
} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {findStartChannel} from './findStartChannel';

function getPlayingChannel(): ChannelObject | undefined {
  const media = mw.players.main.getCurrentMedia();
  if (isEvent(media)) return mw.catalog.getChannelById(media.channelId);
  return isChannel(media) ? media : undefined;
}

/** Opening the guide takes its grid to now and the playing channel; coming back to it leaves the grid where it was. */
export function usePlayingChannel(
  channels: readonly ChannelObject[],
  grid: EpgGridGrossoHandle | null,
): ChannelObject | undefined {
  const [channel, setChannel] = useState<ChannelObject>();
  const {isScreenFocused} = useIsScreenFocused();
  const hasGoneBack = useIsNavigationGoBackTriggered();
  const safeAwait = useSafeAwait();

  const goToPlaying = useFunction(async () => {
    if (channel && (await hasGoneBack())) return;
    grid?.scrollToNow();
    const found = getPlayingChannel() ?? (await safeAwait(findStartChannel(channels, 'EpgScreenGrosso')));
    if (!found) return;
    setChannel(found);
    grid?.scrollToChannel(found);
  });

  const isDue = isScreenFocused && channels.length > 0;
  useLazyEffect(() => void (isDue && goToPlaying()), [isDue]);
  return channel;
}
