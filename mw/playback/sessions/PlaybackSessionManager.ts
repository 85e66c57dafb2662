import {Log} from '@/foundation/core/log';
import {PlayableType} from '@/foundation/domain';
import {loggedUrl} from '@/foundation/http';
import {mw} from '@/mw/mw';
import {PlaybackSession} from './PlaybackSession';
import type {PlaybackSessionRequest} from './PlaybackSessionRequest';
import type {SessionTerminationReason} from './SessionTerminationReason';

const TAG = 'PlaybackSessionManager';

/** Opens playback sessions: on the back office, or locally for a playable that knows its own stream. */
export abstract class PlaybackSessionManager {
  async createSession(request: PlaybackSessionRequest): Promise<PlaybackSession> {
    const url = request.playable.getUrl();
    if (!url) {
      Log.debug(TAG, 'Creating new playback session');
      return this.createPlaybackSession(request);
    }
    // A stream's address may hold a key.
    const shownUrl = loggedUrl(url, true);
    Log.debug(TAG, 'There is no need to create new playback session - found playable URL', shownUrl);
    return this.isInformativeSessionsNeeded(request.playable.getPlayableType())
      ? this.createInformativeSessions(request)
      : this.createFakePlaybackSession(request);
  }

  /** The next session will be for this media: what opens none yet may be asked for. */
  announceSession(_request: Pick<PlaybackSessionRequest, 'playable' | 'media'>): void {}

  /** From the back office, also for a playable that knows its own stream: that one has failed. */
  async createFallbackSession(request: PlaybackSessionRequest): Promise<PlaybackSession> {
    Log.debug(TAG, 'Creating new playback session');
    return this.createPlaybackSession(request);
  }

  async createFakePlaybackSession({playable}: PlaybackSessionRequest): Promise<PlaybackSession> {
    const url = playable.getUrl();
    return new PlaybackSession(url, [{url}]);
  }

  /** A back office may open a session that only informs it of the playback. */
  createInformativeSessions(request: PlaybackSessionRequest): Promise<PlaybackSession> {
    return this.createFakePlaybackSession(request);
  }

  isInformativeSessionsNeeded(playableType: PlayableType): boolean {
    const enabled = mw.configuration.playback5jInformativeSessionsEnabled;
    Log.debug(TAG, `isInformativeSessionsNeeded enable5jInformativeSessions: ${enabled}`);
    return enabled && playableType === PlayableType.Channel;
  }

  abstract createPlaybackSession(request: PlaybackSessionRequest): Promise<PlaybackSession>;

  abstract destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void>;
}
