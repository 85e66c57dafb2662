import {Log} from '@/foundation/core/log';
import {FakeVolumeStorage} from './FakeVolumeStorage';
import type {VolumeStorage} from './VolumeStorage';

const TAG = 'VolumeController';

/** The volume and mute state of one player, from one playback to the next. */
export class VolumeController {
  private volumeStorage: VolumeStorage = FakeVolumeStorage.getInstance();
  private volume = 1;
  private audioMuted = false;

  /** Never rejects. */
  async initialize(volumeStorage: VolumeStorage): Promise<void> {
    this.volumeStorage = volumeStorage;
    await Promise.all([this.loadVolume(), this.loadAudioMuted()]);
  }

  /** What is in memory stays. */
  uninitialize(): void {
    this.volumeStorage = FakeVolumeStorage.getInstance();
  }

  async loadVolume(): Promise<void> {
    try {
      this.volume = (await this.volumeStorage.getVolume()) ?? this.volume;
      Log.debug(TAG, 'loadVolume: loaded volume:', this.volume);
    } catch (error) {
      Log.error(TAG, 'loadVolume: error loading value:', error);
    }
  }

  async loadAudioMuted(): Promise<void> {
    try {
      this.audioMuted = (await this.volumeStorage.isAudioMuted()) ?? false;
      Log.debug(TAG, 'loadAudioMuted: loaded audio muted state:', this.audioMuted);
    } catch (error) {
      Log.error(TAG, 'loadAudioMuted: error loading value:', error);
    }
  }

  getVolume(): number {
    return this.volume;
  }

  /** Settles when the volume is stored; never rejects. */
  async setVolume(volume: number): Promise<void> {
    this.volume = volume;
    try {
      await this.volumeStorage.setVolume(volume);
    } catch (error) {
      Log.error(TAG, 'setVolume: error saving volume:', error);
    }
  }

  isAudioMuted(): boolean {
    return this.audioMuted;
  }

  /** Settles when the state is stored; never rejects. */
  async setAudioMuted(muted: boolean): Promise<void> {
    this.audioMuted = muted;
    try {
      await this.volumeStorage.setAudioMuted(muted);
    } catch (error) {
      Log.error(TAG, 'setAudioMuted: error saving muted state:', error);
    }
  }
}
