import {Image, type ImageLoadEvent, type ImageProps} from 'react-native';
import {useFunction} from '@/foundation/hooks';
import {getLoadedPicture} from './getLoadedPicture';
import {getAddress, sourceToFastImageSource, type ImageSource} from './imageSource';

export interface ZelvoFastImageProps extends Omit<ImageProps, 'source' | 'onLoad'> {
  source: ImageSource;
  /** Told the size of the picture itself. */
  onLoad?: ((size: {width: number; height: number}) => void) | undefined;
}

/** The host's image view. */
export function ZelvoFastImage({onLoad, ...props}: ZelvoFastImageProps) {
  const handleLoad = useFunction((event: ImageLoadEvent) => {
    const {uri, width, height} = getLoadedPicture(event);
    const address = getAddress(sourceToFastImageSource(props.source));
    // Another one is to be shown since.
    if (address !== undefined && address !== uri) return;
    onLoad?.({width, height});
  });
  return <Image {...props} {...(onLoad && {onLoad: handleLoad})} />;
}
