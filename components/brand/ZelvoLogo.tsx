import {Image, type ImageSourcePropType, type ImageStyle, type StyleProp} from 'react-native';
import {isATV} from '@/foundation/platform';

type Props = {pictureUrl: ImageSourcePropType | string; style?: StyleProp<ImageStyle>};

/** A logo, as large as fits into the box of its style. */
export const ZelvoLogo = ({pictureUrl, style}: Props) => (
  <Image
    source={typeof pictureUrl === 'string' ? {uri: pictureUrl} : pictureUrl}
    resizeMode="contain"
    resizeMethod={isATV ? 'auto' : 'resize'}
    style={style}
  />
);
