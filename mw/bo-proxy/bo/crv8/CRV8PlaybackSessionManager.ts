/*
 * Turns what the current back office answers into playback sessions. Creation and announcement go
 * through boProxy, while ending a session is left to the session itself.
 */
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';
import type {PlaybackSessionRequest} from '@/mw/playback/sessions/PlaybackSessionRequest';
import type {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import {PlaybackSessionCrv8} from './PlaybackSessionCrv8';

export class CRV8PlaybackSessionManager extends PlaybackSessionManager {
  async createPlaybackSession({
    playable,
    media,
    offline = false,
  }: PlaybackSessionRequest): Promise<PlaybackSession> {
    // The back office takes the offline flag as text. The asset id for the session is taken from
    // its answer, not from the media asked for.
    const {id: assetId, assets} = await boProxy.bo.createPlaybackSession({
      assetId: media.id,
      id: playable.getId(),
      offline: offline ? 'true' : 'false',
    });
    return new PlaybackSessionCrv8(playable.getId(), assets, assetId, offline);
  }

  override announceSession({playable, media}: Pick<PlaybackSessionRequest, 'playable' | 'media'>): void {
    // Only a playable without an address of its own is announced, and a back office that lacks the
    // optional method is passed over.
    if (!playable.getUrl()) boProxy.bo.announcePlaybackSession?.({assetId: media.id});
  }

  destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    return session.terminate(reason);
  }
}
