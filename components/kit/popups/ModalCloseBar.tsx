import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    bar: {alignItems: 'center', paddingVertical: dimensions.margins.xLarge},
    focused: {backgroundColor: popup.closeIcon},
    color: popup.closeIcon,
  }),
);

interface Props {
  /** Without it, taps go to the view that holds the bar. */
  onClose?: (() => void) | undefined;
}

/** The upper edge of a sheet, by which it is taken hold of. */
export function ModalCloseBar({onClose}: Props) {
  const {bar, focused, color} = useStyles(stylesUpdater);
  const icon = <Icon type={IconType.Collapse} size={dimensions.popup.icon.close.size} color={color} />;
  return onClose ? (
    <Interactive style={bar} styleFocused={focused} onPress={onClose} testID="modal_close_bar">
      {icon}
    </Interactive>
  ) : (
    <View style={bar} testID="modal_close_bar">
      {icon}
    </View>
  );
}
