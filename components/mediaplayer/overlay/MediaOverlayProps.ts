/*
 * Describes what the overlay's hooks and details views receive: what plays, how to start something
 * else, whether the controls show, and who may hold the focus. It has types alone and no
 * behaviour.
 */
import type {PlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import type {PlayerSource} from '@/components/mediaplayer/PlayerSource';
import type {BingeControls} from '@/components/mediaplayer/series/useBingeControls';
import type {PlayerControlsHandlers} from '@/components/player/controls/playerControls';
import type {usePlaybackAbilities} from '@/components/player/hooks/usePlaybackAbilities';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';

export interface MediaOverlayProps {
  source: PlayerSource;
  contentLocation: ContentLocation | undefined;
  startPlayback: PlayerLauncher['startPlayback'];
  handlers: PlayerControlsHandlers;
  abilities: ReturnType<typeof usePlaybackAbilities>;
  binge: BingeControls;
  paused: boolean;
  rewindDirection: RewindDirection | undefined;
  playbackError: boolean;
  /**
   * While this is true, the end of the content causes no navigation and no next episode.
   */
  ctaPlaybackRunning: boolean;

  visible: boolean;
  show: () => void;
  hide: () => void;
  /**
   * False while something else, such as a dialog, has the focus; useOverlayFocus then moves
   * nothing.
   */
  shouldTakeFocus: boolean;
  focusProgressBarOnAppear: boolean;
  isProgressBarHeld: boolean;
  /**
   * Called with true when a drag of the progress bar begins and with false when it ends.
   */
  onProgressBarHoldChange: (held: boolean) => void;
}

/** What the buttons beside the details of an item do. */
export interface DetailButtonsHandlers {
  /**
   * A programme starts its channel, other media start themselves.
   */
  onWatch: (media: MediaObject) => void;
  onShowDetails: (media: MediaObject) => void;
  onRestart: () => void;
  onBuyPress: (media: MediaObject) => void;
  onRentPress: (media: MediaObject) => void;
  onBingeBack: () => void;
  onBingeStop: () => void;
}

/** What the details of both device classes are drawn from. */
export interface OverlayDetailsProps {
  media: MediaObject;
  binge: BingeControls;
  handlers: DetailButtonsHandlers;
  contentLocation: ContentLocation | undefined;
  isEpisodeListOpen: boolean;
}
