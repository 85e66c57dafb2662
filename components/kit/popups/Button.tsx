import type {ReactNode} from 'react';
import {
  Image,
  Text,
  TouchableOpacity,
  type ImageSourcePropType,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import {createStyles} from '@/components/kit/styling';

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center', height: 50, padding: 10, backgroundColor: 'white'},
  icon: {width: 28, height: 28, marginEnd: 30},
  text: {color: '#2c2c2c', fontSize: 16, fontWeight: 'bold', textAlign: 'left'},
});

interface Props {
  iconSrc: ImageSourcePropType;
  children?: ReactNode;
  onPress?: (() => void) | undefined;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A plain row to be tapped, without theme and focus. */
export const Button = ({iconSrc, children, onPress, buttonStyle, textStyle}: Props) => (
  <TouchableOpacity activeOpacity={0.5} style={[styles.row, buttonStyle]} {...(onPress && {onPress})}>
    <Image source={iconSrc} style={styles.icon} />
    <Text style={[styles.text, textStyle]}>{children}</Text>
  </TouchableOpacity>
);
