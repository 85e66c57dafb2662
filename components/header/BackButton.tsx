/*
 * Draws the back arrow in a themed colour; it handles no press itself, so whoever renders it must
 * supply the touch target.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const {size} = dimensions.backButton;
/**
 * The box is wider than the icon by one small shadow on either side. Besides the box style, the
 * updater returns a plain colour for the icon.
 */
const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    box: {width: size + 2 * dimensions.shadows.small, alignItems: 'center', justifyContent: 'center'},
    color: button.primary.background.focused,
  }),
);

/** The picture of the way back on phones and tablets. */
export function BackButton({style}: {style?: StyleProp<ViewStyle>}) {
  const {box, color} = useStyles(stylesUpdater);
  return (
    <View style={[box, style]}>
      <Icon type={IconType.BackMobile} size={size} color={color} shadow />
    </View>
  );
}
