/*
 * Translates the state of an item's download, purchase, watchlist or favourite mark into the
 * actions that fit it. The functions answer with lists, empty when nothing applies, so that a
 * caller can spread them into one row in the order it chooses.
 */
import {DownloadStatus} from '@/foundation/domain';
import {getPurchaseStatus} from '@/foundation/media';
import {isDownloadSupported} from '@/mw/downloads/isDownloadSupported';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {Action} from './Action';

/**
 * The id tells that a download exists; the status alone does not.
 */
export interface DownloadState {
  id?: string | undefined;
  status?: DownloadStatus | undefined;
}

/**
 * A status without an entry gives no action. `Downloaded` still counts as downloading, and
 * `Complete` is the one that leads to DOWNLOADED.
 */
const downloadActions: Partial<Record<DownloadStatus, Action>> = {
  [DownloadStatus.Registered]: Action.DOWNLOADING,
  [DownloadStatus.InProgress]: Action.DOWNLOADING,
  [DownloadStatus.Downloaded]: Action.DOWNLOADING,
  [DownloadStatus.Complete]: Action.DOWNLOADED,
  [DownloadStatus.Failed]: Action.DOWNLOAD_FAILED,
  [DownloadStatus.Removing]: Action.REMOVING_DOWNLOAD,
};

/** At most one. */
export function getDownloadActions(media: MediaObject, {id, status}: DownloadState = {}): Action[] {
  if (!isDownloadSupported(media)) return [];
  // Without an id, any status other than `InProgress` offers a new download.
  if (!id) return [status === DownloadStatus.InProgress ? Action.STARTING_DOWNLOAD : Action.DOWNLOAD];
  const action = status === undefined ? undefined : downloadActions[status];
  // Compared with undefined because `Action` has a member that is 0.
  return action === undefined ? [] : [action];
}

export function getBuyRentActions(media: MediaObject): Action[] {
  // The flags are looked at separately, so an item that is both for sale and for rent gives BUY
  // and then RENT.
  const {buyable, rentable, purchaseInProgress} = getPurchaseStatus(media);
  return [
    ...(buyable ? [Action.BUY] : []),
    ...(rentable ? [Action.RENT] : []),
    ...(purchaseInProgress ? [Action.PURCHASE_IN_PROGRESS] : []),
  ];
}

export function getWatchListActions(media: MediaObject): Action[] {
  if (!media.isAllowedOnWatchList()) return [];
  return [media.isOnWatchList ? Action.REMOVE_FROM_WATCHLIST : Action.ADD_TO_WATCHLIST];
}

export function getFavoritesActions(channelId: string): Action[] {
  if (!mw.configuration.favoriteChannelsSupported) return [];
  // A channel that the catalogue does not find counts as no favourite, so adding is offered.
  const isFavorite = mw.catalog.getChannelById(channelId)?.isFavorite;
  return [isFavorite ? Action.REMOVE_FROM_FAVORITES : Action.ADD_TO_FAVORITES];
}
