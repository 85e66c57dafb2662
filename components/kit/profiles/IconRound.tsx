import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, type IconProps} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {defaultIconContainerRatio, defaultSize} from './roundPictureSize';

const stylesUpdater = new StylesUpdater(({iconRound}) =>
  createStyles({
    circle: {alignItems: 'center', justifyContent: 'center', backgroundColor: iconRound.background},
  }),
);

interface Props extends IconProps {
  iconContainerRatio?: number;
  style?: StyleProp<ViewStyle>;
}

/** An icon in a filled circle. */
export function IconRound({
  size = defaultSize,
  iconContainerRatio = defaultIconContainerRatio,
  style,
  ...iconProps
}: Props) {
  const {circle} = useStyles(stylesUpdater);
  return (
    <View style={[circle, {width: size, height: size, borderRadius: size / 2}, style]}>
      <Icon {...iconProps} size={Math.round(size * iconContainerRatio)} />
    </View>
  );
}
IconRound.displayName = 'IconRound';
