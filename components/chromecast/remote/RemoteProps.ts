import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';

export interface RemoteProps {
  /** What the receiver plays. */
  media: MediaObject;
  /** The programme that is on, when that is a channel. */
  event?: EventObject | undefined;
  playbackLimitations?: PlaybackLimitations | undefined;
  paused?: boolean | undefined;
  onStopMediaSending: () => void;
  onDisconnectPopupOpen: () => void;
  onLanguagePopupOpen: () => void;
}
