import {delay} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {AdSession} from '../ads/AdSession';
import type {CDNSession} from '../cdn/CDNSession';
import type {PlaybackSession} from './PlaybackSession';
import {SessionTerminationReason} from './SessionTerminationReason';

const TAG = 'PlaybackController';

/** How long a stop waits for a session that is still being opened; one that comes later is ended then. */
const openingSessionGraceMs = 1000;
/** How long it waits for the servers to confirm an end. */
const endingPatienceMs = 2000;

export const getSessionTerminationReason = (reason: PlaybackStopReason): SessionTerminationReason =>
  reason === PlaybackStopReason.UserAction
    ? SessionTerminationReason.UserAction
    : SessionTerminationReason.Other;

interface Sessions {
  playback?: PlaybackSession | undefined;
  cdn?: CDNSession | undefined;
  ad?: AdSession | undefined;
}

/** The sessions that one playback holds with the servers, and whether that playback is over. */
export class OpenSessions {
  private sessions: Sessions = {};
  private opening: Promise<unknown> | undefined;
  private closedFor: PlaybackStopReason | undefined;

  get held(): Readonly<Sessions> {
    return this.sessions;
  }

  /** Stopped or called off: what still runs of the start may open no stream and keep no session. */
  get isClosed(): boolean {
    return this.closedFor !== undefined;
  }

  close(reason = this.closedFor ?? PlaybackStopReason.UserAction): void {
    this.closedFor = reason;
  }

  /** A session that arrives after the end of playback is ended at once, or it would count as a stream for ever. */
  async keep<Kind extends keyof Sessions>(kind: Kind, opening: Promise<Sessions[Kind]>): Promise<void> {
    const arrival = opening.then(async session => {
      this.sessions[kind] = session;
      if (this.closedFor !== undefined) await this.end(this.closedFor);
    });
    const settled = arrival.catch(doNothing);
    this.opening = settled;
    await arrival;
    if (this.opening === settled) this.opening = undefined;
  }

  async waitForOpening(): Promise<void> {
    if (this.opening) await Promise.race([this.opening, delay(openingSessionGraceMs)]);
  }

  async end(reason: PlaybackStopReason): Promise<void> {
    const {playback, cdn, ad} = this.sessions;
    this.sessions = {};
    const terminate = async (name: string, action: () => Promise<unknown> | undefined) => {
      try {
        await action();
      } catch (error) {
        Log.error(TAG, `Error terminating ${name} session`, error);
      }
    };
    const ending = Promise.all([
      terminate('cdn', () => cdn?.terminate()),
      terminate(
        'playback',
        () =>
          playback &&
          boProxy.playbackSessionManager.destroySession(playback, getSessionTerminationReason(reason)),
      ),
      terminate('ad', () => ad?.terminate()),
    ]);
    await Promise.race([ending, delay(endingPatienceMs)]);
  }
}
