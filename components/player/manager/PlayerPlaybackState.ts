import {ContentType} from '@/foundation/domain/mediaKinds';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import {getContentType} from '@/mw/playback/playbackUtils';
import type {Player} from '@/mw/playback/Player';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import type {LastStart} from './MediaObserver';

export interface PlayerPlaybackState {
  contentType: ContentType;
  media: MediaObject;
  playerView: PlayerViews;
  parameters: Pick<PlaybackParameters, 'playRate' | 'position'>;
}

export enum PlayRateOverrideMode {
  InheritFromState = 0,
  PauseIfAllowed = 1,
}

/** What plays; before that, and when it was stopped or could not be started, what the player was last asked to play. */
export function getPlayerPlaybackState(
  player: Player,
  lastStart: LastStart | null,
): PlayerPlaybackState | undefined {
  const current = player.getCurrentMedia();
  if (current && lastStart && !lastStart.hasPlayed && !lastStart.media.equals(current)) {
    const {media, playerView, position} = lastStart;
    const contentType = getContentType(media) ?? ContentType.UNKNOWN;
    return {contentType, media, playerView, parameters: {playRate: 1, position}};
  }
  const media = current ?? lastStart?.media;
  if (!media) return undefined;
  const asked = lastStart?.media.equals(media) ? lastStart : undefined;
  const playerView = current ? player.getPlayerViewId() || asked?.playerView : asked?.playerView;
  if (!playerView) return undefined;

  const {playRate, position, ad} = player.getParameters();
  // Before its first report the player says 0, and within an ad it counts from the ad's start.
  const knowsPosition = !!current && !!position && !ad;
  return {
    contentType: current ? player.contentType : (getContentType(media) ?? ContentType.UNKNOWN),
    media,
    playerView,
    parameters: {playRate, position: knowsPosition ? position : (asked?.position ?? position)},
  };
}

export const isPauseAllowedForContentType = (contentType: ContentType): boolean =>
  contentType !== ContentType.LIVE && contentType !== ContentType.NPLTV;

/** Live television always comes back at the live point, playing. */
export function createPlaybackRequestParameters(
  {contentType, media, parameters}: PlayerPlaybackState,
  mode: PlayRateOverrideMode,
): PlaybackParameters {
  if (!isPauseAllowedForContentType(contentType)) return {playRate: 1};
  return {
    playRate: mode === PlayRateOverrideMode.PauseIfAllowed ? 0 : parameters.playRate,
    position: parameters.position ?? media.bookmark,
  };
}
