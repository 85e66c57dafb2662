import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';

/** What the back office granted for keeping a title on the device. */
export interface DownloadSession {
  asset: PlaybackAsset | undefined;
  /** The id of the download's record on the back office. */
  id: string;
  media: MediaObject;
  playable: Playable;
}
