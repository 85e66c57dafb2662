import {isTitle} from '@/foundation/domain';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import type {TitleObject} from '@/mw/bo-proxy/bo/crv8/media/TitleObject';
import {mw} from '@/mw/mw';

/** Whether the media can be kept on this device. */
export const isDownloadSupported = (media: MediaObject | null | undefined): media is TitleObject =>
  mw.configuration.isDownloadEnabled && isTitle(media) && media.isDownloadable;
