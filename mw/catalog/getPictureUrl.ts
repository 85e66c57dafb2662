import {PixelRatio} from 'react-native';
import {
  Credits,
  Cta,
  isDownload,
  MediaType,
  Picture,
  type PictureMode,
  type PictureType,
} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images';
import {isDesktopBrowser, isWebTV} from '@/foundation/platform';
import {getScreenInfo} from '@/foundation/ui/screen';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import {getBestPictureUrl} from './getBestPictureUrl';

const maxWidth = 3840;

/** What a picture can be asked of. */
export type Pictured = MediaObject | DownloadObject | Picture | Credits | Cta | Menu;

/** How much a large window enlarges the application: in halves, for the service makes a picture for each size. */
function getEnlargement(): number {
  const {size, trueSize} = getScreenInfo();
  return Math.max(1, Math.round((2 * trueSize.width) / size.width) / 2);
}

/** The box in pixels of the screen. */
export function scaleToScreen(width: number, height: number): [width: number, height: number] {
  const density = PixelRatio.get();
  const ratio = isWebTV ? Math.min(density, 1) : isDesktopBrowser ? density * getEnlargement() : density;
  const factor = ratio * width <= maxWidth ? ratio : maxWidth / width;
  return [Math.round(width * factor), Math.round(height * factor)];
}

/** The pictures of the first kind that the configuration lists for the purpose; all when none of them is there. */
function findCandidates(media: MediaObject | Cta | Menu, purpose: PictureType): Picture[] {
  const kinds = mw.configuration.getPictureTypes(
    media instanceof Cta ? MediaType.Title : media.getType(),
    purpose,
  );
  for (const kind of kinds) {
    const wanted = kind.toLowerCase();
    const found = media.pictures.filter(
      ({type}) => typeof type === 'string' && type.toLowerCase() === wanted,
    );
    if (found.length) return found;
  }
  return media.pictures;
}

/** Empty when there is no picture. */
export function getPictureUrl(
  media: Pictured,
  purpose: PictureType,
  width: number,
  height: number,
  mode: PictureMode,
  filters?: PictureFilter[],
): string {
  if (media instanceof Credits) return media.pictures[0]?.url ?? '';
  // Of a download only the thumbnail is on the device.
  if (isDownload(media)) return media.getImageURISource().uri ?? '';
  const box = scaleToScreen(width, height);
  if (media instanceof Picture) return boProxy.bo.getPictureUrl(media, ...box, mode, filters);
  const [only, ...others] = media.pictures;
  if (!only) return '';
  if (!others.length) return boProxy.bo.getPictureUrl(only, ...box, mode, filters);
  const best = getBestPictureUrl(findCandidates(media, purpose), ...box);
  return best ? boProxy.bo.getPictureUrl(best, ...box, mode, filters ?? []) : '';
}
