import type {VolumeStorage} from './VolumeStorage';

/** Lives as long as the application, shared by all with the same tag. */
export class VolatileVolumeStorage implements VolumeStorage {
  private static readonly volumeStorage = new Map<string, number>();
  private static readonly audioMutedStorage = new Map<string, boolean>();

  constructor(private readonly tag: string) {}

  async getVolume(): Promise<number | null> {
    return VolatileVolumeStorage.volumeStorage.get(this.tag) ?? null;
  }

  async setVolume(volume: number): Promise<void> {
    VolatileVolumeStorage.volumeStorage.set(this.tag, volume);
  }

  async isAudioMuted(): Promise<boolean | null> {
    return VolatileVolumeStorage.audioMutedStorage.get(this.tag) ?? null;
  }

  async setAudioMuted(muted: boolean): Promise<void> {
    VolatileVolumeStorage.audioMutedStorage.set(this.tag, muted);
  }
}
