import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {PositionChange} from '@/mw/playback/PlayerEvents';

export enum BingeWatchingState {
  /** No offer until the source changes. */
  Cancelled = 0,
  WaitingForEpisodeEnd = 1,
  /** The offer is open, since the end is near. */
  EpisodeEnd = 2,
  /** The offer is open, since the viewer has asked to end the episode. */
  SkipEpisode = 3,
}

const {WaitingForEpisodeEnd, EpisodeEnd} = BingeWatchingState;

function isOfferDue(
  {position = 0, beginPosition = 0, endPosition = 0, ad}: PositionChange,
  next: TitleObject | undefined,
): boolean {
  const {showBingeWatchBeforeEndInSeconds, isPurchaseAllowed} = mw.configuration;
  const length = endPosition - beginPosition;
  const isNearEnd = !ad && length > 0 && length - position <= showBingeWatchBeforeEndInSeconds;
  return isNearEnd && !!next && (next.isPlayAllowed() || isPurchaseAllowed);
}

/** The position opens and closes the offer, but undoes no choice of the viewer. */
export function getStateAtPosition(
  state: BingeWatchingState,
  report: PositionChange,
  nextEpisode: TitleObject | undefined,
): BingeWatchingState {
  if (state !== WaitingForEpisodeEnd && state !== EpisodeEnd) return state;
  return isOfferDue(report, nextEpisode) ? EpisodeEnd : WaitingForEpisodeEnd;
}
