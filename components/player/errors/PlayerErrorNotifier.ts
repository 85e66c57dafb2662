import {followMainPlayer} from '@/components/player/manager/followMainPlayer';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {EventEmitter} from '@/foundation/events';
import type {Player} from '@/mw/playback/Player';
import type {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PlayerEvents} from '@/mw/playback/PlayerEvents';

const TAG = 'PlayerErrorNotifier';

/** After these a stream may flow again without a new start: the player goes on asking for it. */
const passingErrors = [
  ErrorType.NetworkNoConnection,
  ErrorType.PlaybackSourceMissing,
  ErrorType.PlaybackSourceError,
];

export enum PlayerErrorNotifierEvent {
  /** With null when the error is over. */
  Update = 0,
}

/** Keeps the main player's error for the whole application, until the player recovers. */
class ErrorNotifier extends EventEmitter<{[PlayerErrorNotifierEvent.Update]: PlayerError | null}> {
  private error: PlayerError | null = null;

  readonly observe = followMainPlayer(player => this.subscribe(player));

  getError(): PlayerError | null {
    this.observe();
    return this.error;
  }

  clearErrorAndNotify(): void {
    this.update(null);
  }

  private update(error: PlayerError | null): void {
    this.error = error;
    this.notify(PlayerErrorNotifierEvent.Update, error);
  }

  private subscribe(player: Player): () => void {
    const clearIf = (isOver: boolean | undefined, message: string) => {
      if (!isOver) return;
      Log.debug(TAG, message);
      this.clearErrorAndNotify();
    };
    const listen = <Event extends PlayerEvent>(
      event: Event,
      handler: (payload: PlayerEvents[Event]) => void,
    ) => {
      player.on(event, handler);
      return () => player.off(event, handler);
    };

    const subscriptions = [
      listen(PlayerEvent.Error, error => void this.onError(player, error)),
      listen(PlayerEvent.Ready, () =>
        clearIf(
          this.error?.type === ErrorType.NativePlayerNoDVBSignal,
          'Player restored after no DVB signal - clearing error',
        ),
      ),
      listen(PlayerEvent.Initialize, () =>
        clearIf(!!this.error, 'New playback initializes - clearing error'),
      ),
      listen(PlayerEvent.Stopped, ({reason, media}) =>
        clearIf(
          reason === PlaybackStopReason.UserAction && this.error?.media?.equals(media),
          `Clearing error because we stopped playback of: ${media}`,
        ),
      ),
      listen(PlayerEvent.Buffered, () =>
        clearIf(
          !!this.error && passingErrors.includes(this.error.type),
          'The stream flows again - clearing error',
        ),
      ),
    ];
    return () => {
      this.error = null;
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  private async onError(player: Player, error: PlayerError | undefined): Promise<void> {
    if (error?.media?.id) {
      await PlayerManager.awaitPendingTunes();
      const playing = player.getCurrentMedia();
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
