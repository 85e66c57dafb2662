import type {ContentManager} from '@/foundation/domain';

/** What the back office grants for one stream. */
export interface PlaybackAssetLimitations {
  allowPause?: boolean | undefined;
  allowSkipForward?: boolean | undefined;
  allowSkipBackward?: boolean | undefined;
  allowFastForward?: boolean | undefined;
  allowRewind?: boolean | undefined;
}

/** One stream of a playback session. */
export interface PlaybackAsset {
  url: string;
  /** The server puts ads into this stream. */
  isAdvertisement?: boolean | undefined;
  playbackLimitations?: PlaybackAssetLimitations | undefined;
  /** A partner's stream: its place in the playlist, and the partner. */
  ordinal?: number | undefined;
  managedBy?: ContentManager | undefined;
}
