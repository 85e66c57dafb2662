import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useEventListener, useIsScreenFocused} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {Tune} from './useTune';

const TAG = 'useFastChannelPlaybackHandler';

interface Options {
  channel: ChannelObject | undefined;
  offscreenPlaybackEnabled?: boolean;
  tune: Tune;
}

/** A fast channel is a row of films: each programme is tuned anew, and between two there may be a gap. */
export function useFastChannelPlaybackHandler({channel, offscreenPlaybackEnabled = false, tune}: Options) {
  const {main} = mw.players;
  const {isScreenFocused} = useIsScreenFocused();
  const active = !!channel?.isFast && (isScreenFocused || offscreenPlaybackEnabled);
  const [channelInGap, setChannelInGap] = useState<string>();
  if (channelInGap && channelInGap !== channel?.id) setChannelInGap(undefined);
  const inEpgGap = !!channelInGap;

  const retune = (cause: string) => {
    Log.debug(TAG, cause);
    tune({media: channel, params: {retune: true}});
  };
  const onInitialized = (start: {currentEvent?: unknown} | undefined) => {
    Log.debug(TAG, 'onPlaybackInitialize', !!start?.currentEvent);
    setChannelInGap(start?.currentEvent ? undefined : channel?.id);
  };

  useEventListener(PlayerEvent.FastChannelInitialized, onInitialized, main, active);
  useEventListener(
    PlayerEvent.MediaUpdate,
    update => update?.event && retune('mediaUpdateInEpgGap'),
    main,
    active && inEpgGap,
  );
  useEventListener(PlayerEvent.EndOfContent, () => retune('onEndOfContent'), main, active);

  return {inEpgGap};
}
