/*
 * Creates playback sessions through the back office and wraps them in PlaybackSession5j, which
 * then keeps them alive and ends them. An ordinary session takes both its id and its streams from
 * the back office, an informative one just the id. Renewal is refused.
 */
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {PlayableType} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Playable} from '@/mw/model/media/Playable';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';
import type {PlaybackSessionRequest} from '@/mw/playback/sessions/PlaybackSessionRequest';
import type {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import {PlaybackSession5j} from './PlaybackSession5j';

export class Manager5j extends PlaybackSessionManager {
  async createPlaybackSession({
    playable,
    playbackParametersProvider,
  }: PlaybackSessionRequest): Promise<PlaybackSession> {
    const {id, assets} = await boProxy.bo.createPlaybackSession(this.getSessionParams(playable));
    return new PlaybackSession5j(id, assets, playbackParametersProvider);
  }

  /** The back office learns of the viewing; the stream is the playable's own. */
  override async createInformativeSessions(request: PlaybackSessionRequest): Promise<PlaybackSession> {
    // The base class supplies the assets first; if that fails, no informative session has been
    // created on the server that would need deleting.
    const {assets} = await super.createInformativeSessions(request);
    const {id} = await boProxy.bo.createPlaybackSession({
      ...this.getSessionParams(request.playable),
      SessionType: 'Informative',
    });
    return new PlaybackSession5j(id, assets, request.playbackParametersProvider);
  }

  destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    // The session does its own cleaning up, including the request that deletes it, so nothing is
    // tracked here.
    return session.terminate(reason);
  }

  /**
   * Being async, this rejects the returned promise instead of throwing at the call.
   */
  async renewPlaybackSession(_request?: PlaybackSessionRequest): Promise<PlaybackSession> {
    throw new Error(ErrorType.NotSupported, 'Renewing a playback session is not supported by Manager5j');
  }

  /**
   * Both creators evaluate this before their request goes out, so a playable that is neither
   * channel nor content fails without creating anything.
   */
  getSessionParams(playable: Playable): {ChannelId: string} | {ContentId: string} {
    switch (playable.getPlayableType()) {
      case PlayableType.Channel:
        return {ChannelId: playable.getId()};
      case PlayableType.Content:
        return {ContentId: playable.getId()};
      default:
        throw Errors.PlayerNotSupportedSource;
    }
  }
}
