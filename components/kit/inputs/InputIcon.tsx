/*
 * Draws a small status icon in the middle of a round box. The type decides the picture alone: both
 * types share one colour, which follows the theme.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

export enum InputIconType {
  ValidationError = 'validationError',
  Success = 'success',
}

/**
 * As a `Record` over the enum, this fails to compile when a new type has no icon.
 */
const icons: Record<InputIconType, IconType> = {
  [InputIconType.ValidationError]: IconType.DownloadFailed,
  [InputIconType.Success]: IconType.Downloaded,
};

export const inputIconSize = dimensions.icon.xxsmall;
const {padding, statusIcon} = dimensions.inputs;

/**
 * The padding is half of what the icon leaves free, rounded down: an icon of 16 in a box of 21
 * would get 2. `marginEnd` turns negative when the field's own padding is the larger one.
 */
const {circle} = createStyles({
  circle: {
    width: statusIcon.size,
    height: statusIcon.size,
    borderRadius: statusIcon.size / 2,
    padding: Math.floor((statusIcon.size - inputIconSize) / 2),
    marginEnd: statusIcon.padding - padding,
  },
});
const colorUpdater = new StylesUpdater(({errorPopup}) => errorPopup.text);

interface Props {
  type: InputIconType;
  style?: StyleProp<ViewStyle>;
}

/** Says whether an entry is accepted. */
export function InputIcon({type, style}: Props) {
  const color = useStyles(colorUpdater);
  return (
    <View style={[circle, style]}>
      <Icon type={icons[type]} size={inputIconSize} color={color} />
    </View>
  );
}
