/*
 * Simulates a cast sender in memory: operations change the public fields and announce the outcome
 * on the device event channel, where listeners hear it as they would from a host. Most operations
 * go through `run`, which rejects for a name in `failing` before it sends the events handed to it.
 * A test can also send events directly with `emit`.
 */
import {deviceEvents} from '@/platform/deviceEvents';
import {
  NativeConnectionState,
  type CastDevice,
  type CastTrack,
  type NativeChromecastModule,
  type NativeConnectionDetails,
} from '../NativeChromecastModule';

/** A cast sender with devices of its own and a receiver that does what it is told. */
export class FakeCastSender implements NativeChromecastModule {
  connected: CastDevice | undefined;
  /** The record of the last cast; undefined while nothing plays. */
  playing: object | undefined;
  /** Seconds into what plays. */
  position = 0;
  volume = 0.5;
  /** Operations that fail until removed. */
  readonly failing = new Set<keyof NativeChromecastModule>();

  constructor(
    readonly devices: CastDevice[] = [],
    private readonly events = deviceEvents,
  ) {}

  /** Any event that a receiver or the host would send by itself. */
  emit(event: string, payload: object = {}): void {
    this.events.emit(event, payload);
  }

  /**
   * Each event is a pair of name and optional payload; where the payload is left out, `emit` sends
   * `{}`.
   */
  private async run(operation: keyof NativeChromecastModule, ...events: [string, object?][]): Promise<void> {
    if (this.failing.has(operation)) throw new TypeError(`${operation} failed`);
    for (const [event, payload] of events) this.emit(event, payload);
  }

  async getDevices(): Promise<CastDevice[]> {
    await this.run('getDevices');
    return this.devices;
  }

  async getConnectionDetails(): Promise<NativeConnectionDetails> {
    await this.run('getConnectionDetails');
    const {Connected, Disconnected} = NativeConnectionState;
    // Spreading undefined adds nothing, so `id` and `name` appear only while a device is
    // connected.
    return {connectionState: this.connected ? Connected : Disconnected, ...this.connected};
  }

  async connectDevice(deviceId: string): Promise<void> {
    this.emit('SessionStarting');
    // An unknown id does not reject: it leaves `connected` undefined and is reported as
    // SessionStartFailed.
    this.connected = this.devices.find(({id}) => id === deviceId);
    await this.run('connectDevice', [this.connected ? 'SessionStarted' : 'SessionStartFailed']);
  }

  async disconnectAllDevices(): Promise<void> {
    // Comes first, so that a failure leaves the session and what plays as they were.
    await this.run('disconnectAllDevices');
    this.connected = undefined;
    this.playing = undefined;
    this.emit('SessionEnded');
  }

  async castMedia(customData: object): Promise<void> {
    await this.run('castMedia');
    // A second cast ends the first one, so listeners get the end with INTERRUPTED before the new
    // start.
    if (this.playing) this.emit('MediaPlaybackEnded', {endedReason: 'INTERRUPTED'});
    this.playing = customData;
    this.emit('MediaPlaybackStarted');
  }

  play(): Promise<void> {
    return this.run('play', ['MediaPlaybackPlaying']);
  }

  pause(): Promise<void> {
    return this.run('pause', ['MediaPlaybackPaused']);
  }

  async seek(offset: number): Promise<void> {
    await this.run('seek');
    // Relative and without limits: from 30, an offset of -10 gives 20, and one of -40 gives -10.
    this.position += offset;
  }

  async getVolume(): Promise<number> {
    await this.run('getVolume');
    return this.volume;
  }

  async setVolume(volume: number): Promise<void> {
    this.volume = volume;
    await this.run('setVolume', ['VolumeChanged', {volume}]);
  }

  setAudioTrack(id: string | number): Promise<void> {
    // The chosen track is reported both as the current one and as the whole list.
    return this.run('setAudioTrack', ['AudioLanguagesChanged', {tracks: [{id}], currentTrack: {id}}]);
  }

  setSubtitleTrack(id: string | number): Promise<void> {
    return this.run('setSubtitleTrack', ['SubtitlesChanged', {tracks: [{id}], currentTrack: {id}}]);
  }

  async getAudioTracks(): Promise<CastTrack[]> {
    return [];
  }

  async getSubtitleTracks(): Promise<CastTrack[]> {
    return [];
  }

  async stop(): Promise<void> {
    await this.run('stop');
    // With nothing playing, the operation resolves without an event.
    if (this.playing) this.emit('MediaPlaybackEnded', {endedReason: 'CANCELLED'});
    this.playing = undefined;
  }

  unblockPC(): Promise<void> {
    return this.run('unblockPC', ['MediaPlaybackBlocked', {blocked: false}]);
  }
}
