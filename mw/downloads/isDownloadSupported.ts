import {isTitle} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

/** Whether the media can be kept on this device. */
export const isDownloadSupported = (media: MediaObject | null | undefined): media is TitleObject =>
  mw.configuration.isDownloadEnabled && isTitle(media) && media.isDownloadable;
