import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {PlaybackParametersProvider} from '../PlaybackParameters';

export interface PlaybackSessionRequest {
  /** Keep-alive requests tell the position. */
  playbackParametersProvider: PlaybackParametersProvider;
  playable: Playable;
  media: MediaObject;
  /** To download the media, not to play it. */
  offline?: boolean | undefined;
}
