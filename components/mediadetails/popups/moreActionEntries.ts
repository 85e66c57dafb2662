/*
 * Translates the download and watch list actions that apply to a media item into entries for the
 * list of actions. Which actions apply is decided by the action groups; here they get their key,
 * icon, text and handler. The download handlers come from the caller, which must also draw the
 * popups they open.
 */
import {IconType} from '@/components/kit/icons';
import {doNothing} from '@/foundation/core/functions';
import {addToWatchList, removeFromWatchList} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {Action} from '../actions/Action';
import {getDownloadActions, getWatchListActions, type DownloadState} from '../actions/actionGroups';
import type {DownloadActionsHandlers} from '../downloads/useDownloadActionsHandlers';
import type {MoreAction} from './MoreActionsPopup';

type Translate = (key: string) => string;

export function getDownloadEntries(
  media: MediaObject,
  download: DownloadState,
  {startDownload, openCancelDownloadPopup, openRestartDownloadPopup}: DownloadActionsHandlers,
  t: Translate,
): MoreAction[] {
  // Partial on purpose: an action without an entry here is skipped below rather than shown without
  // a handler.
  const entries: Partial<Record<Action, Omit<MoreAction, 'text'>>> = {
    [Action.DOWNLOAD]: {key: 'download', icon: IconType.Download, onPress: () => void startDownload(media)},
    [Action.DOWNLOADING]: {key: 'downloading', icon: IconType.Downloading, onPress: openCancelDownloadPopup},
    [Action.DOWNLOADED]: {key: 'downloaded', icon: IconType.Downloaded, onPress: doNothing},
    [Action.DOWNLOAD_FAILED]: {
      key: 'downloadFailed',
      icon: IconType.DownloadFailed,
      onPress: openRestartDownloadPopup,
    },
  };
  // The key also selects the text: DOWNLOAD_FAILED gives the key downloadFailed and the text
  // mediaDetails.downloadFailed.
  return getDownloadActions(media, download)
    .flatMap(action => entries[action] ?? [])
    .map(entry => ({...entry, text: t(`mediaDetails.${entry.key}`)}));
}

/** The list closes without waiting for the outcome. */
export const getWatchListEntries = (media: MediaObject, close: () => void, t: Translate): MoreAction[] =>
  getWatchListActions(media).map(action => {
    const adds = action === Action.ADD_TO_WATCHLIST;
    const key = adds ? 'addToWatchList' : 'removeFromWatchList';
    return {
      key,
      text: t(`mediaPlayer.${key}`),
      icon: adds ? IconType.WatchlistStroke : IconType.WatchlistSolid,
      onPress: () => {
        // Adding takes the item itself, removing takes a list of items.
        void (adds ? addToWatchList(media) : removeFromWatchList([media]));
        close();
      },
    };
  });
