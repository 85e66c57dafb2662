import {Log} from '@/foundation/core/log';
import type {Player} from '@/mw/playback/Player';
import {deviceEvents} from '@/platform/deviceEvents';

const TAG = 'PlaybackEventEmitter';

const playerTypes = ['main', 'audio'] as const;

type Players = Record<(typeof playerTypes)[number], Pick<Player, 'handleEvent'>>;
type RoutedEvent = Parameters<Player['handleEvent']>[0] & {playerType: string};

/** Hands each playback event of the host to the player that it belongs to. */
export class PlaybackEventEmitter {
  private static instance: PlaybackEventEmitter | undefined;
  private players: Players | undefined;
  private readonly subscription = deviceEvents.addListener('playbackEvent', (event: RoutedEvent) =>
    this.onPlaybackEvent(event),
  );

  static getInstance(): PlaybackEventEmitter {
    return (this.instance ??= new PlaybackEventEmitter());
  }

  setPlayers(players: Players): void {
    this.players = players;
  }

  uninitialize(): void {
    PlaybackEventEmitter.instance = undefined;
    this.subscription.remove();
  }

  private onPlaybackEvent(event: RoutedEvent): void {
    // Its payload may hold the stream's address, and that a session's id.
    Log.debug(TAG, 'onPlaybackEvent', event.playerType, event.streamId, event.eventType);
    const type = playerTypes.find(each => each === event.playerType);
    if (type) this.players?.[type].handleEvent(event);
  }
}
