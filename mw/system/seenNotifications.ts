/*
 * Keeps the ids of seen notifications as one JSON list in storage. Neither function rejects:
 * failures are logged, loading then gives an empty list, and saving leaves the caller unaware.
 */
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';

const TAG = 'System';
const storageKey = 'notificationsSeen';

/** The menu's own notification about a new look; kept among the ids of the device's notifications. */
export const newStylingNotificationId = 'newStylingNotification';

export async function loadSeenNotifications(): Promise<string[]> {
  try {
    const stored: unknown = JSON.parse((await asyncStorage.getVolatileItem(storageKey)) ?? '[]');
    // Thrown into the catch below, so valid JSON of another shape is treated like unreadable text.
    if (!Array.isArray(stored)) throw new TypeError('No list of ids');
    Log.debug(TAG, 'Notifications loaded from storage');
    return stored.filter(id => typeof id === 'string');
  } catch (error) {
    Log.error(TAG, 'Notifications could not be loaded from storage', error);
    return [];
  }
}

export async function saveSeenNotifications(ids: readonly string[]): Promise<void> {
  try {
    // Replaces the whole list; callers have to load and merge first.
    await asyncStorage.setVolatileItem(storageKey, JSON.stringify(ids));
    Log.debug(TAG, 'Notifications saved into storage');
  } catch (error) {
    Log.error(TAG, 'Notifications could not be saved to storage', error);
  }
}
