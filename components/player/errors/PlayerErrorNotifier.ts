/*
 * Holds the latest error of the main player and tells listeners when it changes. Player events
 * either set the error or, where they prove it is over, clear it; both ways end in one update that
 * stores first and notifies afterwards. Readers go through getError, which makes sure that the
 * player is being followed.
 */
import {followMainPlayer} from '@/components/player/manager/followMainPlayer';
import {passingErrors} from '@/components/player/manager/PlaybackKeeper';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {EventEmitter} from '@/foundation/events';
import type {Player} from '@/mw/playback/Player';
import type {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

const TAG = 'PlayerErrorNotifier';

export enum PlayerErrorNotifierEvent {
  /** With null when the error is over. */
  Update = 0,
}

/** Keeps the main player's error for the whole application, until the player recovers. */
class ErrorNotifier extends EventEmitter<{[PlayerErrorNotifierEvent.Update]: PlayerError | null}> {
  private error: PlayerError | null = null;

  readonly observe = followMainPlayer(
    (player, listen) => {
      listen(player, PlayerEvent.Error, error => void this.onError(player, error));
      // Ready ends only the missing signal; a NativePlayerError, for example, outlasts it.
      listen(player, PlayerEvent.Ready, () =>
        this.clearIf(
          this.error?.type === ErrorType.NativePlayerNoDVBSignal,
          'Player restored after no DVB signal - clearing error',
        ),
      );
      listen(player, PlayerEvent.Initialize, () =>
        this.clearIf(!!this.error, 'New playback initializes - clearing error'),
      );
      // The user's stop clears only the error of the media that was stopped. An error without
      // media gives undefined here and stays.
      listen(player, PlayerEvent.Stopped, ({reason, media}) =>
        this.clearIf(
          reason === PlaybackStopReason.UserAction && this.error?.media?.equals(media),
          `Clearing error because we stopped playback of: ${media}`,
        ),
      );
      // Flowing data disproves only the errors listed in passingErrors, so others stay although
      // the buffer fills.
      listen(player, PlayerEvent.Buffered, () =>
        this.clearIf(
          !!this.error && passingErrors.includes(this.error.type),
          'The stream flows again - clearing error',
        ),
      );
    },
    () => (this.error = null),
  );

  getError(): PlayerError | null {
    this.observe();
    return this.error;
  }

  clearErrorAndNotify(): void {
    this.update(null);
  }

  private clearIf(isOver: boolean | undefined, message: string): void {
    if (!isOver) return;
    Log.debug(TAG, message);
    this.clearErrorAndNotify();
  }

  /**
   * The field is set before the notification, so a listener that calls getError sees the new
   * value.
   */
  private update(error: PlayerError | null): void {
    this.error = error;
    this.notify(PlayerErrorNotifierEvent.Update, error);
  }

  private async onError(player: Player, error: PlayerError | undefined): Promise<void> {
    if (error?.media?.id) {
      // An error may arrive while a tune is pending, so the comparison waits until it is settled
      // which media is current.
      await PlayerManager.awaitPendingTunes();
      const playing = player.getCurrentMedia();
      // With nothing playing there is nothing to contradict the error, and it is kept.
      if (playing && !playing.equals(error.media)) {
        Log.info(TAG, "Ommiting player error as media ids don't match", playing.id, error.media.id);
        return;
      }
    }
    this.update(error ?? null);
  }
}

export const PlayerErrorNotifier = new ErrorNotifier();
export default PlayerErrorNotifier;
