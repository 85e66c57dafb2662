/*
 * Draws a picture with React Native's image and reports its size once loaded, dropping events
 * whose address differs from the current source's.
 */
import {Image, type ImageLoadEvent} from 'react-native';
import {useFunction} from '@/foundation/hooks';
import {getAddress, sourceToFastImageSource} from './imageSource';
import type {ZelvoFastImageProps} from './ZelvoFastImageProps';

/** The host's image view. */
export function ZelvoFastImage({onLoad, ...props}: ZelvoFastImageProps) {
  const handleLoad = useFunction((event: ImageLoadEvent) => {
    const {uri, width, height} = event.nativeEvent.source;
    // A bundled picture is a number without an address, hence the resolving first.
    const address = getAddress(sourceToFastImageSource(props.source));
    // Another one is to be shown since.
    if (address !== undefined && address !== uri) return;
    onLoad?.({width, height});
  });
  return <Image {...props} {...(onLoad && {onLoad: handleLoad})} />;
}
