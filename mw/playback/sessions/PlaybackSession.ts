import {Errors} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import type {PlaybackAsset} from './PlaybackAsset';
import type {PlaybackSessionEvents} from './PlaybackSessionEvent';
import type {SessionTerminationReason} from './SessionTerminationReason';

/** One playback as the back office knows it: the streams that it hands out for a playable. */
export class PlaybackSession extends EventEmitter<PlaybackSessionEvents> {
  currentAsset = 0;

  constructor(
    readonly id: string,
    readonly assets: PlaybackAsset[],
  ) {
    super();
  }

  setCurrentAsset(index: number): void {
    this.currentAsset = index;
  }

  getCurrentAssetNumber(): number {
    return this.currentAsset;
  }

  getAsset(index: number): PlaybackAsset {
    const asset = this.assets[index];
    if (!asset) throw Errors.PlaybackSessionNoAsset;
    return asset;
  }

  getCurrentAsset(): PlaybackAsset | undefined {
    return this.assets[this.currentAsset];
  }

  /** A back office's own session ends itself there first. */
  async terminate(_reason: SessionTerminationReason): Promise<void> {
    this.clear();
  }

  refresh(): void {}
}
