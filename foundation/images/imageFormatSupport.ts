/*
 * Finds out whether the platform can read WebP and AVIF by having it measure a small embedded
 * picture of each. Both probes start when the module is loaded, and their promises are shared, so
 * importers wait for the same result instead of probing again.
 */
import {Image} from 'react-native';
import {Log} from '@/foundation/core/log';
import {ImageFormats} from './ImageFormats';

const TAG = 'ImageFormatSupport';

/**
 * Must match the real size of the pictures below, or a readable format would be reported as
 * unsupported.
 */
const testPictureSize = {width: 23, height: 19};

const testPictures: Record<ImageFormats, string> = {
  [ImageFormats.WEBP]: 'UklGRjIAAABXRUJQVlA4ICYAAADQAgCdASoXABMAP83i624/tzEqKAgD8DmJaQAAPaOgAP7p3QAAAA==',
  [ImageFormats.AVIF]:
    'AAAAIGZ0eXBhdmlmAAAAAGF2aWZtaWYxbWlhZk1BMUEAAAD5bWV0YQAAAAAAAAAvaGRscgAAAAAAAAAAcGljdAAAAAAAAAAA' +
    'AAAAAFBpY3R1cmVIYW5kbGVyAAAAAA5waXRtAAAAAAABAAAAHmlsb2MAAAAARAAAAQABAAAAAQAAASEAAAAUAAAAKGlpbmYA' +
    'AAAAAAEAAAAaaW5mZQIAAAAAAQAAYXYwMUNvbG9yAAAAAGppcHJwAAAAS2lwY28AAAAUaXNwZQAAAAAAAAAXAAAAEwAAABBw' +
    'aXhpAAAAAAMICAgAAAAMYXYxQ4EgAAAAAAATY29scm5jbHgAAgACAAIAAAAAF2lwbWEAAAAAAAAAAQABBAECgwQAAAAcbWRh' +
    'dAoFOBEtJsEyCx/wAABYAAAAAuXr',
};

/** Whether the platform reads a small picture of that format; never rejects. */
const isSupported = (format: ImageFormats): Promise<boolean> =>
  new Promise(resolve => {
    // An answer alone is not enough: a size other than 23 × 19 also counts as unsupported.
    const onSize = (width: number, height: number) => {
      const supported = width === testPictureSize.width && height === testPictureSize.height;
      if (supported) Log.info(TAG, `${format} format supported`);
      else {
        const expected = `${testPictureSize.width}x${testPictureSize.height}`;
        Log.warn(
          TAG,
          `${format} format NOT supported - got WRONG image size ${expected}: ${width}x${height}`,
        );
      }
      resolve(supported);
    };
    const onError = (error: unknown) => {
      Log.error(TAG, `${format} format NOT supported - image data parsing error:`, error);
      resolve(false);
    };
    // If getSize throws at once, the promise would reject without this catch; it resolves to false
    // instead.
    try {
      Image.getSize(`data:image/${format};base64,${testPictures[format]}`, onSize, onError);
    } catch (error) {
      Log.warn(TAG, `${format} format NOT supported - image support test error:`, error);
      resolve(false);
    }
  });

export const isWebpSupported = isSupported(ImageFormats.WEBP);
export const isAvifSupported = isSupported(ImageFormats.AVIF);

/**
 * The order of the array must match the names taken apart in then().
 */
export const imageFormatsSupported: Promise<Record<ImageFormats, boolean>> = Promise.all([
  isWebpSupported,
  isAvifSupported,
]).then(([webp, avif]) => ({webp, avif}));
