/*
 * Puts a text into a box of its own and colours it by focus, on one line unless told otherwise.
 */
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {isAndroid, isMobile} from '@/foundation/platform';

/**
 * On mobile both states share one colour, so focus changes nothing there.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {text}}) =>
  createStyles({
    focused: {color: isMobile ? text.mobile : text.focused},
    unfocused: {color: isMobile ? text.mobile : text.unfocused},
    shrinking: {flexShrink: 1},
  }),
);

interface Props extends Omit<ZelvoTextProps, 'style'> {
  focused?: boolean | undefined;
  /** Of the box around the text. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * The textStyle comes last and can override the focus colour, which is how the subtitle in
 * ShortDetailsView gets its own. The style goes to the box, not to the text.
 */
export function ShortDetailsText({focused, style, textStyle, numberOfLines = 1, ...text}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={style}>
      <ZelvoText
        ellipsizeOnce={isAndroid}
        {...text}
        numberOfLines={numberOfLines}
        style={[focused ? styles.focused : styles.unfocused, isAndroid && styles.shrinking, textStyle]}
      />
    </View>
  );
}
