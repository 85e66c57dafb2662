import {View} from 'react-native';
import {ZelvoImage, type ZelvoImageProps} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({
  clip: {overflow: 'hidden', borderRadius: dimensions.maxRadius},
  picture: {width: '100%', height: '100%'},
});

interface Props extends ZelvoImageProps {
  size?: number | undefined;
}

/** A picture cut to a circle. */
export const ImageRound = ({size, style, ...imageProps}: Props) => (
  <View style={[styles.clip, size !== undefined && {width: size, height: size}]}>
    <ZelvoImage {...imageProps} style={[styles.picture, style]} />
  </View>
);
ImageRound.displayName = 'ImageRound';
