/*
 * Derives from the first watch list action of the media whether a press adds or removes it, and
 * returns a toggle with the matching icon and loading flag. The direction is worked out anew on
 * each render and not stored here.
 */
import {useState} from 'react';
import {IconType} from '@/components/kit/icons';
import {Action} from '@/components/mediadetails/actions/Action';
import {getWatchListActions} from '@/components/mediadetails/actions/actionGroups';
import {useSafeAwait} from '@/foundation/hooks';
import {addToWatchList, removeFromWatchList} from '@/foundation/media/actions';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Puts the media on the watch list or takes it off; nothing for media that cannot be on it. */
export function useWatchListToggle(media: MediaObject | undefined) {
  const safeAwait = useSafeAwait();
  const [loading, setLoading] = useState(false);
  const [action] = media ? getWatchListActions(media) : [];
  // This return must stay below the hooks, which have to run in the same order on each render.
  if (!media || action === undefined) return undefined;

  const adds = action === Action.ADD_TO_WATCHLIST;
  const toggle = async () => {
    // A press during a running request is dropped, so the toggle does not send a second one.
    if (loading) return;
    setLoading(true);
    await safeAwait(adds ? addToWatchList(media) : removeFromWatchList([media]));
    setLoading(false);
  };
  return {adds, loading, toggle, icon: adds ? IconType.WatchlistStroke : IconType.WatchlistSolid};
}
