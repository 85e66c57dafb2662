import {View, type StyleProp, type ViewStyle} from 'react-native';
import {transparent} from '@/components/kit/styling/colors';
import {createStyles} from '@/components/kit/styling/createStyles';
import {StylesUpdater} from '@/components/kit/styling/StylesUpdater';
import {useStyles} from '@/components/kit/styling/useStyles';
import {isTablet} from '@/foundation/platform';
import {GradientFill} from './GradientFill';

export enum ListShadowPosition {
  Top = 0,
  Bottom = 1,
}

const {shadow} = createStyles({
  shadow: {position: 'absolute', left: 0, right: 0, height: isTablet ? 80 : 40, pointerEvents: 'none'},
});
const colorsUpdater = new StylesUpdater(({tvScreen: {background}}) => [
  background,
  transparent(background, 0),
]);

interface Props {
  /** The edge of the list at which the shadow is darkest. */
  direction: ListShadowPosition;
  style?: StyleProp<ViewStyle>;
  /** From that edge on. */
  colors?: readonly string[] | undefined;
  locations?: readonly number[] | undefined;
}

/** A list fades out under it at its edge. */
export function ListShadow({direction, style, colors: givenColors, locations}: Props) {
  const background = useStyles(colorsUpdater);
  const colors = givenColors ?? background;
  // The gradient begins at the bottom.
  const isBottom = direction === ListShadowPosition.Bottom;
  return (
    <View style={[shadow, isBottom ? {bottom: 0} : {top: 0}, style]}>
      <GradientFill
        colors={isBottom ? colors : [...colors].reverse()}
        locations={isBottom ? locations : locations?.map(location => 1 - location).reverse()}
      />
    </View>
  );
}
