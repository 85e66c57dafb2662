import {Storage} from '@/foundation/storage';
import type {VolumeStorage} from './VolumeStorage';

/** Survives restarts of the application. */
export class PersistentVolumeStorage implements VolumeStorage {
  private readonly volume: Storage<number>;
  private readonly audioMuted: Storage<boolean>;

  constructor(tag: string) {
    this.volume = new Storage(`${tag}volume`);
    this.audioMuted = new Storage(`${tag}audioMuted`);
  }

  getVolume(): Promise<number | null> {
    return this.volume.get();
  }

  setVolume(volume: number): Promise<void> {
    return this.volume.save(volume);
  }

  isAudioMuted(): Promise<boolean | null> {
    return this.audioMuted.get();
  }

  setAudioMuted(muted: boolean): Promise<void> {
    return this.audioMuted.save(muted);
  }
}
