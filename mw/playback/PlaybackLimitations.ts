import type {PlaybackAssetLimitations} from './sessions/PlaybackAsset';

/** What the viewer may do with the current playback; an absent permission is not granted. */
export interface PlaybackLimitations extends PlaybackAssetLimitations {
  allowRestart?: boolean | undefined;
  allowGoToLive?: boolean | undefined;
  allowGoToPreviousEvent?: boolean | undefined;
  /** Only while an ad of a break plays. */
  adBreak?: {currentAdIndex: number; numberOfAds: number} | undefined;
  /** Start and end of each ad break on the viewer's timeline. */
  adBreaksRanges?: readonly (readonly [number, number])[] | undefined;
}
