/*
 * Draws a link of one line that is underlined while it has the focus. It can report its measured
 * size, from which TextWithLinkButton finds the link's place.
 */
import {useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({label: {color: defaultColors.link}, focused: {textDecorationLine: 'underline'}}),
);

interface Props {
  label?: string | undefined;
  labelType?: TextType | undefined;
  onPress?: (() => void) | undefined;
  /**
   * Gets plain numbers, width first, so a state setter for the width can be passed as it is.
   */
  onLayout?: ((width: number, height: number) => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

export function LinkButton({label, labelType = TextType.Link, onPress, onLayout, style}: Props) {
  const styles = useStyles(stylesUpdater);
  const [focused, setFocused] = useState(false);
  // An opacity of 1 keeps the link from fading under the finger. The hit slop widens the touch
  // area by 12 on each side on mobile, without changing the measured size.
  return (
    <Interactive
      testID="button_link"
      activeOpacity={1}
      hitSlop={isMobile ? 12 : undefined}
      onPress={onPress}
      onFocusStateChanged={setFocused}
      onLayout={onLayout && (({nativeEvent: {layout}}) => onLayout(layout.width, layout.height))}
      style={[defaultStyles.noOutline, style]}
    >
      <ZelvoText textType={labelType} numberOfLines={1} style={[styles.label, focused && styles.focused]}>
        {label}
      </ZelvoText>
    </Interactive>
  );
}
