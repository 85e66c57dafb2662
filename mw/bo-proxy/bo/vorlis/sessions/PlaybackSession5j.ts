/*
 * Keeps a back office session alive on a timer from its construction and deletes it when playback
 * ends. Each keep-alive carries the current position. A failure that means the session is over
 * leads to the same terminate that callers use, and the terminated flag lets only the first call
 * delete.
 */
import {DateUtils} from '@/foundation/core/dates';
import {ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {PlaybackParametersProvider} from '@/mw/playback/PlaybackParameters';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {PlaybackSessionEvent} from '@/mw/playback/sessions/PlaybackSessionEvent';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';

const TAG = 'PlaybackSession5j';

/**
 * These failures end the session and are also told to its listeners; a session that was already
 * terminated ends without an error event.
 */
const refusals = [ErrorType.PlaybackEntitlementIssue, ErrorType.PlaybackSessionExpired];

/** Tells the back office the position for as long as a stream plays, and why it ended. */
export class PlaybackSession5j extends PlaybackSession {
  private readonly keepAliveTimer = new Timer(true);
  private terminated = false;

  constructor(
    id: string,
    assets: PlaybackAsset[],
    private provider: Pick<PlaybackParametersProvider, 'getPosition'> | undefined,
  ) {
    super(id, assets);
    const seconds = mw.configuration.playbackSessionKeepAliveInterval;
    // An interval of zero or less means no keep-alives at all.
    if (seconds > 0) this.keepAliveTimer.start(() => void this.keepAlive(), seconds * DateUtils.msInSec);
  }

  override async terminate(reason: SessionTerminationReason): Promise<void> {
    this.keepAliveTimer.stop();
    if (this.terminated) {
      Log.warn(TAG, 'Unable to terminate KeepAlive session - it was already terminated');
      return;
    }
    // Set before the first await, so a second call made while the deletion is under way returns
    // early instead of deleting twice.
    this.terminated = true;
    // Read before the provider is dropped; afterwards the getter would give 0.
    const {position} = this;
    this.provider = undefined;
    try {
      await boProxy.bo.deletePlaybackSession(this, {position, reason});
    } finally {
      // The base class finishes even when the deletion fails, and the caller still gets that
      // failure.
      await super.terminate(reason);
    }
  }

  private get position(): number {
    return this.provider?.getPosition() || 0;
  }

  private async keepAlive(): Promise<void> {
    try {
      await boProxy.bo.keepAlivePlaybackSession(this, {position: this.position});
    } catch (failure) {
      const error = toError(failure);
      Log.error(TAG, 'KeepAlive request failed with error', error);
      const isRefused = refusals.includes(error.type);
      if (isRefused || error.type === ErrorType.PlaybackSessionAlreadyTerminated) {
        // Not awaited: the listeners are gone once the deletion has settled.
        this.terminate(SessionTerminationReason.Other).catch((reason: unknown) =>
          Log.error(TAG, 'Failed to terminate KeepAlive session - got error', reason),
        );
      }
      if (isRefused) this.notify(PlaybackSessionEvent.SessionError, error);
      // Every failed keep-alive is reported. After one such as a timeout the timer goes on, so the
      // next tick tries again.
      boProxy.reportingManager?.handleKeepAliveError();
    }
  }
}
