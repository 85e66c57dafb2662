import {Log} from '@/foundation/core/log';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/** The manager rejects when there is none, which is the usual case. */
export async function findDownload(media: MediaObject): Promise<DownloadObject | undefined> {
  try {
    return await mw.downloadManager.getDownloadForMediaId(media.id);
  } catch (error) {
    Log.debug('DownloadUtils', `Failed to get download for media ${media} - got error`, error);
    return undefined;
  }
}
