import {deviceEvents} from '@/platform/deviceEvents';
import type {
  NativeEventPayloads,
  NativePlaybackEvent,
  NativePlayerAnswer,
  NativePlayerFailure,
  NativePlayerModule,
  NativePlayerParameters,
} from '../NativePlayerModule';
import {setPlayerModule} from '../index';

type Operation = keyof NativePlayerModule;

export interface PlayerCall {
  operation: Operation;
  args: unknown[];
}

/** Records every call, answers at once or when told, and sends the events that a test asks for. */
export class FakePlayer implements NativePlayerModule {
  readonly calls: PlayerCall[] = [];
  /** The stream that plays, if any. */
  playing: {url: string; viewId: number; streamId: number} | undefined;
  streamId = 0;
  /** Decides the answers of `setParameters`: a rejection refuses the call, a pending promise delays it. */
  answer: (parameters: NativePlayerParameters, viewId: number) => unknown = () => undefined;

  /** Events go to `send`, by default over the device's event channel. */
  constructor(
    private readonly send = (event: NativePlaybackEvent) => deviceEvents.emit('playbackEvent', event),
  ) {}

  /** Takes the place of the host's player. */
  install(): this {
    setPlayerModule(this);
    return this;
  }

  /** The parameter records received, in order. */
  get parameters(): NativePlayerParameters[] {
    return this.calls
      .filter(({operation}) => operation === 'setParameters')
      .map(({args}) => args[1] as NativePlayerParameters);
  }

  /** The addresses opened, in order. */
  get opened(): string[] {
    return this.parameters.flatMap(({url}) => (url ? [url] : []));
  }

  emit<Type extends keyof NativeEventPayloads>(
    eventType: Type,
    payload: NativeEventPayloads[Type],
    {streamId = this.streamId, playerType = 'main'} = {},
  ): void {
    this.send({playerType, streamId, eventType, [eventType]: payload});
  }

  async setParameters(viewId: number, parameters: NativePlayerParameters): Promise<NativePlayerAnswer> {
    this.calls.push({operation: 'setParameters', args: [viewId, parameters]});
    const {url} = parameters;
    const isStop = !Object.keys(parameters).some(name => name !== 'playerType');
    if (isStop) this.playing = undefined;
    const streamId = url ? ++this.streamId : this.streamId;
    if (url) this.playing = {url, viewId, streamId};
    try {
      await this.answer(parameters, viewId);
    } catch (failure) {
      if (url && this.playing?.streamId === streamId) this.playing = undefined;
      throw failure;
    }
    return {streamId};
  }

  async switchPlayerView(
    oldViewId: number,
    newViewId: number,
    playerType: string,
  ): Promise<NativePlayerAnswer> {
    this.calls.push({operation: 'switchPlayerView', args: [oldViewId, newViewId, playerType]});
    if (this.playing) this.playing.viewId = newViewId;
    return {streamId: this.streamId};
  }

  setPlaybackBoundaries = this.record('setPlaybackBoundaries');
  setCurrentAudioTrack = this.record('setCurrentAudioTrack');
  setCurrentSubtitleTrack = this.record('setCurrentSubtitleTrack');
  updateThumbnail = this.record('updateThumbnail');
  setLogLevel = this.record('setLogLevel');
  getBufferedRanges = async () => [];

  private record(operation: Operation) {
    return async (...args: unknown[]): Promise<undefined> => {
      this.calls.push({operation, args});
    };
  }
}

/** What the host's player rejects with. */
export const playerFailure = (errorCode: number, message?: string, extra?: unknown): NativePlayerFailure => ({
  userInfo: {errorCode, message, extra},
});
