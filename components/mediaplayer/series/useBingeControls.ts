import {useAnyModalVisible} from '@/components/kit/portals';
import {isTitle} from '@/foundation/domain/guards';
import {useAdaptedState, useChangeEffect, useEventListener, useFunction} from '@/foundation/hooks';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import {BingeWatchingState, getStateAtPosition} from './bingeState';
import {useNextEpisode, useSeriesEpisodes} from './episodes';

const {Cancelled, WaitingForEpisodeEnd, EpisodeEnd, SkipEpisode} = BingeWatchingState;

/** Offers the next episode shortly before the end of the one that plays. */
export function useBingeControls(source: MediaObject | undefined) {
  const {main} = mw.players;
  const currentEpisode = isTitle(source) && isSeriesEpisode(source) ? source : undefined;
  const isEpisode = !!currentEpisode;
  const episodes = useSeriesEpisodes(currentEpisode);
  // Without binge watching each episode ends like the last one.
  const isOffered = mw.configuration.showBingeWatchBeforeEndInSeconds > 0;
  const {nextEpisode, refreshNextEpisode} = useNextEpisode({
    episodes,
    currentEpisode: isOffered ? currentEpisode : undefined,
  });
  const isModalVisible = useAnyModalVisible();
  const [bingeState, setBingeState] = useAdaptedState(
    source,
    WaitingForEpisodeEnd,
    () => WaitingForEpisodeEnd,
  );

  const onPosition = (report: PositionChange) => {
    // The episode before it may still have a report to make.
    if (source?.equals(main.getCurrentMedia()))
      setBingeState(state => getStateAtPosition(state, report, nextEpisode));
  };
  useEventListener(PlayerEvent.PositionChanged, onPosition, main, isEpisode);
  useChangeEffect(() => isModalVisible && setBingeState(Cancelled), [isModalVisible]);

  const onBingeStop = useFunction(() => setBingeState(state => (state === EpisodeEnd ? Cancelled : state)));
  const onBingeBack = useFunction(() =>
    bingeState === SkipEpisode ? setBingeState(WaitingForEpisodeEnd) : onBingeStop(),
  );

  return {
    bingeState,
    bingeActive: bingeState === EpisodeEnd || bingeState === SkipEpisode,
    shouldShowBinge: bingeState === EpisodeEnd,
    isEpisode,
    isLastEpisode: isEpisode && !nextEpisode,
    episodes,
    nextEpisode,
    refreshNextEpisode,
    setBingeState,
    onBingeBack,
    onBingeStop,
  };
}

export type BingeControls = ReturnType<typeof useBingeControls>;
