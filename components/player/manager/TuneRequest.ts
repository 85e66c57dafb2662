import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {StartParameters} from '@/mw/playback/PlaybackParameters';
import type {PlayerViews} from '@/platform/player/PlayerViews';

export enum TuneRequestState {
  /** A request that is replaced while it waits gets no other state. */
  Accepted = 'Accepted',
  /** Also after a failure, which goes to the callback. */
  Completed = 'Completed',
  /** It repeated the request in progress. */
  Rejected = 'Rejected',
  UnavailableByPolicy = 'UnavailableByPolicy',
}

export interface TuneOptions {
  parameters?: StartParameters | undefined;
  /** Restart what plays instead of starting anew. */
  restart?: boolean | undefined;
  /** Start anew even when the same channel or event plays. */
  retune?: boolean | undefined;
}

export type TuneCallback = (state: TuneRequestState, request: TuneRequest, error?: unknown) => void;

export interface TuneRequest {
  media: MediaObject;
  playerView: PlayerViews;
  parameters: TuneOptions;
  callback: TuneCallback;
}

export const isPlaybackParametersEqual = (
  a: StartParameters | null | undefined,
  b: StartParameters | null | undefined,
): boolean =>
  a && b ? a.playRate === b.playRate && a.position === b.position && a.skip === b.skip : !a && !b;

export function isDuplicate(request: TuneRequest, of: TuneRequest): boolean {
  if (request.media.id !== of.media.id || request.playerView !== of.playerView) return false;
  const [a, b] = [request.parameters, of.parameters];
  return (
    a.restart === b.restart ||
    (isPlaybackParametersEqual(a.parameters, b.parameters) && a.retune === b.retune)
  );
}
