import {useRef, useState} from 'react';
import type {EpgGridGrossoHandle} from '@/components/epg/shared/EpgGridHandle';
import {useIsStackFocused} from '@/components/kit/focus';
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

  // The browser's Back button is a link, not a step back: but it, too, stays in the guide's own stack.
  const isPlaceKept = useRef(false);
  const isAtHome = useIsStackFocused() && channels.length > 0;
  useLazyEffect(() => {
    if (!isAtHome) isPlaceKept.current = false;
  }, [isAtHome]);

  const goToPlaying = useFunction(async () => {
    const staysPut = channel && (isPlaceKept.current || (await hasGoneBack()));
    isPlaceKept.current = true;
    if (staysPut) return;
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
