import {Image, type ImageSourcePropType, type ImageURISource} from 'react-native';

export type ImageSource = ImageSourcePropType;

const isRecord = (source: ImageSource): source is ImageURISource =>
  typeof source === 'object' && !Array.isArray(source);

/** Whether there is anything to draw: an address, or a picture that the application carries. */
export const isSourceCorrect = (source: ImageSource): boolean =>
  isRecord(source) ? Boolean(source.uri) : Boolean(source);

/** With the address by which the image view later reports the picture. */
export const sourceToFastImageSource = (source: ImageSource): ImageSource =>
  typeof source === 'number' ? (Image.resolveAssetSource?.(source) ?? source) : source;

export const getAddress = (source: ImageSource): string | undefined =>
  isRecord(source) ? source.uri : undefined;
