import type {VolumeStorage} from '../volume/VolumeStorage';

/** Stores nothing: for a player that is not in use. */
export class FakeVolumeStorage implements VolumeStorage {
  private static readonly instance = new FakeVolumeStorage();

  static getInstance(): FakeVolumeStorage {
    return this.instance;
  }

  async getVolume(): Promise<null> {
    return null;
  }

  async setVolume(): Promise<void> {}

  async isAudioMuted(): Promise<null> {
    return null;
  }

  async setAudioMuted(): Promise<void> {}
}
