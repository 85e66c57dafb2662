import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {shareSheet, type ShareSheet} from '@/platform/share';

const TAG = 'useShareLink';

interface SharedLink {
  message: string;
  url: string;
}

async function shareBy(sheet: ShareSheet, link: SharedLink): Promise<void> {
  try {
    await sheet.open(link);
  } catch (error) {
    Log.error(TAG, 'Share error:', error);
  }
}

/** Opens the share sheet of the host for a link. */
export const useShareLink = () => ({
  shareLink: useFunction((link: SharedLink): Promise<void> =>
    shareSheet ? shareBy(shareSheet, link) : Promise.reject('Sharing is not available on this platform'),
  ),
});
