/*
 * Opens playback sessions through the session manager and ends them together with the CDN and ad
 * sessions. keepSession notes an opening in openingSession, so that waitForOpeningSession can give
 * it a limited time to finish before a stop goes on. A session that arrives once isOver holds goes
 * straight into endSessions. Each stop method empties its field before it waits and logs a failure
 * instead of throwing, so one session that fails to end does not hold back the others.
 */
import {delay} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {EventControls} from './EventControls';
import type {PlaybackSession} from './sessions/PlaybackSession';
import {SessionTerminationReason} from './sessions/SessionTerminationReason';

const TAG = 'PlaybackController';

/** How long a stop waits for a session that is still being opened; one that comes later is ended then. */
const openingSessionGraceMs = 1000;

/** The part of a controller that opens and ends its sessions with the servers. */
export abstract class SessionControls extends EventControls {
  private openingSession: Promise<unknown> | undefined;

  static getSessionTerminationReason(reason: PlaybackStopReason): SessionTerminationReason {
    return reason === PlaybackStopReason.UserAction
      ? SessionTerminationReason.UserAction
      : SessionTerminationReason.Other;
  }

  protected async createPlaybackSession(playable: Playable, media: MediaObject): Promise<PlaybackSession> {
    return boProxy.playbackSessionManager.createSession({playbackParametersProvider: this, playable, media});
  }

  protected async createFallbackPlaybackSession(
    playable: Playable,
    media: MediaObject,
  ): Promise<PlaybackSession> {
    return boProxy.playbackSessionManager.createFallbackSession({
      playbackParametersProvider: this,
      playable,
      media,
    });
  }

  protected async waitForOpeningSession(): Promise<void> {
    // Whichever settles first ends the wait. The opening is not cancelled when the time runs out:
    // keepSession still handles its result.
    if (this.openingSession) await Promise.race([this.openingSession, delay(openingSessionGraceMs)]);
  }

  /** A session that arrives after the end of playback is ended at once, or it would count as a stream for ever. */
  protected async keepSession<Session>(
    opening: Promise<Session>,
    keep: (session: Session) => void,
  ): Promise<void> {
    const arrival = opening.then(async session => {
      keep(session);
      // Must come after keep, because endSessions finds the sessions in the fields that keep
      // fills.
      if (this.isOver) await this.endSessions(this.stopReason ?? PlaybackStopReason.UserAction);
    });
    // This copy never rejects, so a failed opening just ends the wait of a stop, while the caller
    // of keepSession still gets the error from arrival.
    const settled = arrival.catch(doNothing);
    this.openingSession = settled;
    await arrival;
    // Another opening may have taken the field in the meantime, and that one must stay there to be
    // waited for.
    if (this.openingSession === settled) this.openingSession = undefined;
  }

  protected async endSessions(reason: PlaybackStopReason): Promise<void> {
    await Promise.all([this.stopCDNSession(), this.stopPlaybackSession(reason), this.stopAdSession()]);
  }

  protected async stopPlaybackSession(reason: PlaybackStopReason): Promise<void> {
    const {session} = this;
    if (!session) return;
    // Emptied before the request, so that a second stop during the await finds no session and does
    // not destroy the same one twice.
    this.session = undefined;
    try {
      const terminationReason = SessionControls.getSessionTerminationReason(reason);
      await boProxy.playbackSessionManager.destroySession(session, terminationReason);
    } catch (error) {
      Log.error(TAG, 'Error terminating playback session', error);
    }
  }

  protected async stopCDNSession(): Promise<void> {
    const {cdnSession} = this;
    this.cdnSession = undefined;
    try {
      await cdnSession?.terminate();
    } catch (error) {
      Log.error(TAG, 'Error terminating cdn session', error);
    }
  }

  protected async stopAdSession(): Promise<void> {
    const {adSession} = this;
    this.adSession = undefined;
    try {
      await adSession?.terminate();
    } catch (error) {
      Log.error(TAG, 'Error terminating ad session', error);
    }
  }
}
