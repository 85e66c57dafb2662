import {Log} from '@/foundation/core/log';
import {deviceEvents} from '@/platform/deviceEvents';
import type {
  BufferedRange,
  NativePlaybackEvent,
  NativePlayerAnswer,
  NativePlayerModule,
  NativePlayerParameters,
  Thumbnail,
} from './NativePlayerModule';
import {StreamPlayer} from './StreamPlayer';

const TAG = 'BrowserPlayer';

const isStop = (parameters: NativePlayerParameters): boolean =>
  Object.keys(parameters).every(name => name === 'playerType');

/** The video player of a host that is a browser: one stream player for each player type. */
export class BrowserPlayer implements NativePlayerModule {
  private readonly players = new Map<string, StreamPlayer>();
  private readonly debugged = new Set<string>();
  private lastStreamId = 0;

  constructor(
    private readonly emit = (event: NativePlaybackEvent) => deviceEvents.emit('playbackEvent', event),
  ) {}

  private playerOf(playerType = 'main'): StreamPlayer {
    let player = this.players.get(playerType);
    if (!player) {
      player = new StreamPlayer(
        playerType,
        () => ++this.lastStreamId,
        event => this.send(event),
      );
      this.players.set(playerType, player);
    }
    return player;
  }

  /** For orders to the running stream. */
  private async openPlayerOf(playerType: string): Promise<StreamPlayer> {
    const player = this.playerOf(playerType);
    await player.settle();
    return player;
  }

  /** The first stream finds its player ready. */
  prepare(): Promise<unknown> {
    return this.playerOf().prepare();
  }

  private send(event: NativePlaybackEvent): void {
    const {playerType, streamId, eventType} = event;
    if (this.debugged.has(playerType)) Log.debug(TAG, `${playerType} stream ${streamId}: ${eventType}`);
    this.emit(event);
  }

  async setParameters(viewId: number, parameters: NativePlayerParameters): Promise<NativePlayerAnswer> {
    const player = this.playerOf(parameters.playerType);
    if (parameters.url) return {streamId: await player.start(viewId, parameters)};
    return {streamId: await (isStop(parameters) ? player.stop() : player.change(parameters))};
  }

  async switchPlayerView(
    _oldViewId: number,
    newViewId: number,
    playerType: string,
  ): Promise<NativePlayerAnswer> {
    return {streamId: await this.playerOf(playerType).switchView(newViewId)};
  }

  async setPlaybackBoundaries(playerType: string, begin: number, end: number): Promise<void> {
    (await this.openPlayerOf(playerType)).playing.setBoundaries(begin, end);
  }

  async setCurrentAudioTrack(
    playerType: string,
    language: string,
    type: string,
    codec: string | undefined,
  ): Promise<void> {
    await (await this.openPlayerOf(playerType)).selectAudio({language, type, codec});
  }

  async setCurrentSubtitleTrack(playerType: string, language: string, type: string): Promise<void> {
    await (await this.openPlayerOf(playerType)).selectSubtitles({language, type});
  }

  async updateThumbnail(playerType: string, position: number): Promise<Thumbnail | undefined> {
    return (await this.openPlayerOf(playerType)).playing.thumbnail(position);
  }

  async getBufferedRanges(playerType: string): Promise<BufferedRange[]> {
    return this.playerOf(playerType).playing.bufferedRanges;
  }

  async setLogLevel(playerType: string, level: string): Promise<void> {
    if (level === 'debug') this.debugged.add(playerType);
    else this.debugged.delete(playerType);
  }
}
