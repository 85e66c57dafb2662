import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import type {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';

/** Built by the session manager of the same back office, so each names its own fields. */
export type PlaybackSessionCreation =
  | {assetId: string; id: string; offline: 'true' | 'false'}
  | {ChannelId: string; SessionType?: 'Informative'}
  | {ContentId: string; SessionType?: 'Informative'};

export interface PlaybackSessionData {
  id: string;
  assets: PlaybackAsset[];
}

export interface PlaybackOperations {
  /** Asks ahead for what `createPlaybackSession` needs. No stream counts yet, so there is nothing to end. */
  announcePlaybackSession?(request: {assetId: string}): void;
  createPlaybackSession(request: PlaybackSessionCreation): Promise<PlaybackSessionData>;
  renewPlaybackSession(request: {assetId: string; id: string}): Promise<PlaybackSessionData>;
  keepAlivePlaybackSession(
    session: PlaybackSession,
    request: {assetId: string} | {position: number},
  ): Promise<void>;
  /** Rejects when playback is not allowed at the device's current location. */
  geoLocationPlaybackCheck(request: {assetId: string}): Promise<void>;
  deletePlaybackSession(
    session: PlaybackSession,
    request:
      | {reason: SessionTerminationReason; assetId: string}
      | {reason: SessionTerminationReason; position: number},
  ): Promise<void>;
}
