/** Keeps volume and mute state between playbacks; null for what was never stored. */
export interface VolumeStorage {
  getVolume(): Promise<number | null>;
  setVolume(volume: number): Promise<void>;
  isAudioMuted(): Promise<boolean | null>;
  setAudioMuted(muted: boolean): Promise<void>;
}
