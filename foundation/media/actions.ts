/*
 * Changes the current customer's watch list and favorites through the profile that mw supplies.
 * Each function ends up in one helper that waits for the call and logs a failure, so callers may
 * await the result but cannot learn from it whether the change succeeded.
 */
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

// None of these rejects: the services' own events tell the screens what has changed.
const TAG = 'MediaUtils';

/**
 * The action is called inside the try block, so this catches a throw before its first promise as
 * well as a later rejection.
 */
async function attempt(action: () => Promise<unknown>, failure: string): Promise<void> {
  try {
    await action();
  } catch (error) {
    Log.error(TAG, failure, error);
  }
}

export async function addToWatchList(media: MediaObject): Promise<void> {
  const profile = mw.customer.currentProfile;
  if (!profile) {
    Log.error(TAG, `Unable to add media ${media} to WatchList - there is no current profile`);
    return;
  }
  await attempt(() => profile.addToWatchList(media), `Failed to add media ${media} to WatchList.`);
}

export async function removeFromWatchList(mediaList: MediaObject[]): Promise<void> {
  const profile = mw.customer.currentProfile;
  if (!profile) {
    Log.error(TAG, `Unable to remove media ${mediaList} items from WatchList - there is no current profile`);
    return;
  }
  await attempt(
    () => profile.removeFromWatchList(mediaList),
    `Failed to remove media ${mediaList} from WatchList.`,
  );
}

/**
 * There is no check for a profile here: getProfile() runs inside the action, so if it throws,
 * attempt logs that too.
 */
export const addToFavorites = ({id}: ChannelObject): Promise<void> =>
  attempt(
    async () => mw.customer.getProfile().addChannelToFavorites(id),
    `Failed to add channel ${id} to Favorites.`,
  );

export const removeFromFavorites = ({id}: ChannelObject): Promise<void> =>
  attempt(
    async () => mw.customer.getProfile().removeChannelFromFavorites(id),
    `Failed to remove channel ${id} from Favorites.`,
  );
