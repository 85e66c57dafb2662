/*
 * Offers the WatchListManager interface with a list that starts empty and is not filled by any
 * method. Changes and refreshes resolve at once and notify nobody, so callers need no special
 * case.
 */
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Profile} from './Profile';
import type {WatchListEvents, WatchListManager} from './WatchListManager';

/** Stands in where viewers have no watch list. */
export class DisabledWatchListManager extends EventEmitter<WatchListEvents> implements WatchListManager {
  readonly watchList: MediaObject[] = [];

  constructor(profile: Profile) {
    super();
    Log.info('DisabledWatchListManager', 'Watchlist feature is disabled for profile', profile);
  }

  async add(): Promise<void> {}

  async remove(): Promise<void> {}

  async refresh(): Promise<void> {}

  /**
   * A list handed over is ignored, so watchList stays empty.
   */
  take(): void {}

  isOnWatchList(): boolean {
    return false;
  }
}
