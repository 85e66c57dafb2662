/*
 * Reads address and natural size from a browser's load event.
 */
import type {ImageLoadEvent} from 'react-native';

/** Browsers report the element that has loaded the picture. */
export function getLoadedPicture({nativeEvent}: ImageLoadEvent): {
  uri: string;
  width: number;
  height: number;
} {
  const target: unknown = 'target' in nativeEvent && nativeEvent.target;
  if (!(target instanceof HTMLImageElement)) return nativeEvent.source;
  const {naturalWidth: width, naturalHeight: height} = target;
  // The attribute is the address as written; the src property would be made absolute.
  return {uri: target.getAttribute('src') ?? '', width, height};
}
