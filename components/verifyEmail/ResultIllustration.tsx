/*
 * Draws an SVG string in the middle of its row, at a fixed width and with the height derived from
 * the ratio of the drawings, so that they keep their proportions.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {illustrationRatio} from './illustrations';

const {imageWidth} = dimensions.registration;

/**
 * With the mobile ratio of 347 / 125, a width of 347 would give a height of 125.
 */
const styles = createStyles({
  area: {alignItems: 'center', marginVertical: dimensions.margins.xLarge},
  image: {width: imageWidth, height: imageWidth / illustrationRatio},
});

/** The picture of a result card. */
export const ResultIllustration = ({svg, style}: {svg: string; style?: StyleProp<ViewStyle>}) => (
  <View style={[styles.area, style]}>
    <ZelvoImage svg={svg} style={styles.image} />
  </View>
);
