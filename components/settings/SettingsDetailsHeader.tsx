import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon, type IconType} from '@/components/kit/icons';

interface Props {
  icon: IconType;
  iconSize?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The big icon at the top of a settings sub-screen. */
export const SettingsDetailsHeader = ({icon, iconSize = 100, style}: Props) => (
  <View style={[{width: iconSize, height: iconSize}, style]}>
    <Icon type={icon} size={iconSize} />
  </View>
);
