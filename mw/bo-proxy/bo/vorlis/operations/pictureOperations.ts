/*
 * Builds picture URLs through the image service when ImageServiceURL is configured, and otherwise
 * by adding mode and size options to the picture's own URL. The choice is made once, when
 * pictureOperations is called.
 */
import {Log} from '@/foundation/core/log';
import {appendOptionsToUrl} from '@/foundation/core/urls';
import {PictureMode} from '@/foundation/domain';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {createImageService} from '@/mw/bo-proxy/bo/createImageService';
import {mw} from '@/mw/mw';
import {TAG} from '../sendRequestImpl';

const toLegacyPictureMode = (mode: PictureMode) => (mode === PictureMode.FIT ? PictureMode.BOX : mode);

/**
 * Zero and negative sizes become undefined, so a width of 0 leaves w undefined instead of asking
 * for 0.
 */
const positive = (size: number) => (size > 0 ? size : undefined);

export function pictureOperations(): Pick<BOAdapter, 'getPictureUrl'> {
  const {ImageServiceURL} = mw.configuration.environment;
  const service = ImageServiceURL ? createImageService(ImageServiceURL) : undefined;
  if (!service) Log.warn(TAG, 'ImageServiceURL not specified - not using Dynamic Image Service (Thumbor)!');

  return {
    getPictureUrl({url}, width, height, mode, filters) {
      if (!url) return '';
      if (service) return service.getPictureUrl(url, width, height, mode, filters);
      // The filters have no effect on this path.
      return appendOptionsToUrl(url, {
        mode: toLegacyPictureMode(mode),
        w: positive(width),
        h: positive(height),
      });
    },
  };
}
