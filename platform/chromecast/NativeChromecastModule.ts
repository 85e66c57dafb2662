/** The connection as the host's cast sender counts it. */
export enum NativeConnectionState {
  Disconnected = 0,
  Connecting = 1,
  Connected = 2,
  Disconnecting = 3,
}

export interface CastDevice {
  id: string;
  name: string;
}

/** The device is named only while there is a session. */
export interface NativeConnectionDetails extends Partial<CastDevice> {
  connectionState: NativeConnectionState;
}

export interface CastTrack {
  id?: string | number;
  [detail: string]: unknown;
}

/** The host's cast sender: devices, the session and the media that the receiver plays. */
export interface NativeChromecastModule {
  getDevices(): Promise<CastDevice[]>;
  getConnectionDetails(): Promise<NativeConnectionDetails>;
  /** The session's events follow. */
  connectDevice(deviceId: string): Promise<unknown>;
  disconnectAllDevices(): Promise<unknown>;
  /** Resolves when the receiver has taken the request; it gets the record as it is. */
  castMedia(customData: object): Promise<unknown>;
  play(): Promise<unknown>;
  pause(): Promise<unknown>;
  /** Seconds from the receiver's position. */
  seek(offset: number): Promise<unknown>;
  getVolume(): Promise<number>;
  setVolume(volume: number): Promise<unknown>;
  setAudioTrack(trackId: string | number): Promise<unknown>;
  setSubtitleTrack(trackId: string | number): Promise<unknown>;
  getAudioTracks(): Promise<CastTrack[]>;
  getSubtitleTracks(): Promise<CastTrack[]>;
  stop(): Promise<unknown>;
  /** Lifts the receiver's parental control from what it plays. */
  unblockPC(): Promise<unknown>;
}
