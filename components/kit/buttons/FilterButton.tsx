/*
 * Lays a label and a ZelvoButton side by side; the label is plain text, so only the button takes
 * focus and presses.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ButtonSize} from './buttonTheme';
import {ZelvoButton} from './ZelvoButton';

const {large, xxxLarge} = dimensions.margins;

/**
 * Margins at start and end, not left and right, so that they follow the direction of the text.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', marginStart: xxxLarge},
    label: {color: defaultColors.text, marginEnd: large},
  }),
);

interface Props {
  label: string;
  buttonText: string;
  onPress?: (() => void) | undefined;
  /**
   * When absent, the button picks the default size of its theme.
   */
  size?: ButtonSize | undefined;
  /**
   * Goes to the row, not to the button, and may replace the row's own margin.
   */
  style?: StyleProp<ViewStyle>;
}

/** A filter's name and, on a button, its current choice. */
export function FilterButton({label, buttonText, onPress, size, style}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.row, style]}>
      <ZelvoText textType={TextType.SubheadBold} style={styles.label}>
        {label}
      </ZelvoText>
      <ZelvoButton text={buttonText} size={size} onPress={onPress} />
    </View>
  );
}
