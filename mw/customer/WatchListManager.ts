import type {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';

export enum WatchListEvent {
  WatchListChange = 'WatchListChange',
}

export interface WatchListEvents {
  [WatchListEvent.WatchListChange]: void;
}

export interface WatchListRefresh {
  /** Tells of a change even where there is none. */
  force?: boolean;
  noCache?: boolean;
}

export interface WatchListManager extends EventEmitter<WatchListEvents> {
  readonly watchList: MediaObject[];
  add(media: MediaObject): Promise<void>;
  remove(items: MediaObject[]): Promise<void>;
  isOnWatchList(media: MediaObject): boolean;
  refresh(options?: WatchListRefresh): Promise<void>;
  /** Shows that list from now on. */
  take(list: MediaObject[]): void;
}
