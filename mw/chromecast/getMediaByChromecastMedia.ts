import {RecordingType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {ChromecastMediaType} from './ChromecastMediaType';

/** The application's own object of what the receiver plays. */
export async function getMediaByChromecastMedia(
  id: string,
  type: ChromecastMediaType,
): Promise<MediaObject | undefined> {
  switch (type) {
    case ChromecastMediaType.LIVE:
      return mw.catalog.getChannelById(id);
    case ChromecastMediaType.VOD:
      return mw.catalog.getTitleById(id);
    case ChromecastMediaType.NPVR: {
      const [recording] = await boProxy.bo.getRecordings({id, type: RecordingType.Single});
      return recording;
    }
    case ChromecastMediaType.TSTV:
      return mw.catalog.getEventById(id);
    default:
      return undefined;
  }
}
