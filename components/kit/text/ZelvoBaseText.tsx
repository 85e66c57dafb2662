import {memo, type ReactNode} from 'react';
import {Text, type TextProps, type TextStyle} from 'react-native';
import {
  addDirectionalUnicode,
  addForceLTRUnicode,
  fontManager,
  reverseTextAlign,
} from '@/components/kit/fonts';
import {createStyles} from '@/components/kit/styling/createStyles';
import {useDirection} from '@/foundation/hooks';
import {isAndroid, isWeb} from '@/foundation/platform';
import type {WebSubtype} from '@/foundation/ui/screen';
import {getFontStyle, type FontStyleOptions} from './getTextStyle';
import {TextType} from './TextType';

export interface ZelvoTextProps extends TextProps {
  textType?: TextType | undefined;
  children?: ReactNode;
  /** Where the host measures texts, cut them there with an ellipsis of our own. */
  handleEllipsize?: boolean | undefined;
  /** Measure again only for another text, not for another width. */
  ellipsizeOnce?: boolean | undefined;
  upperCase?: boolean | undefined;
  /** No space above and below the letters. */
  trimLine?: boolean | undefined;
  forceLTR?: boolean | undefined;
  webSubtype?: WebSubtype | undefined;
}

/**
 * A browser aligns as it is told and finds the writing direction of each text by itself: told of the layout's, it
 * would cut off the beginning of an English title in a Hebrew layout.
 */
function getBrowserStyle(textType: TextType, options: FontStyleOptions): TextStyle {
  const {writingDirection, textAlign, ...style} = getFontStyle(textType, options);
  return {...style, textAlign: writingDirection === 'rtl' ? reverseTextAlign(textAlign) : textAlign};
}

const sharedStyles = new Map<string, TextStyle>();

/** Hundreds of texts stand on a screen in a few styles: each is made, and made known to the toolkit, once. */
function getSharedStyle(textType: TextType, options: FontStyleOptions): TextStyle {
  const {direction, trimLine, webSubtype} = options;
  const key = [fontManager.getFontFamily(), textType, direction, trimLine, webSubtype].join();
  const known = sharedStyles.get(key);
  if (known) return known;
  const style = isWeb ? getBrowserStyle(textType, options) : getFontStyle(textType, options);
  const {text} = createStyles({text: style});
  sharedStyles.set(key, text);
  return text;
}

function mark(text: ReactNode, forceLTR: boolean | undefined): ReactNode {
  if (typeof text !== 'string') return text;
  if (forceLTR) return addForceLTRUnicode(text);
  return isAndroid ? addDirectionalUnicode(text) : text;
}

export const ZelvoBaseText = memo(function ZelvoBaseText({
  textType = TextType.Body,
  children,
  handleEllipsize: _handleEllipsize,
  ellipsizeOnce: _ellipsizeOnce,
  upperCase: _upperCase,
  trimLine,
  forceLTR,
  webSubtype,
  style,
  ...textProps
}: ZelvoTextProps) {
  const direction = useDirection();
  const textStyle = getSharedStyle(textType, {direction, trimLine, webSubtype});
  return (
    <Text allowFontScaling={false} textBreakStrategy="simple" {...textProps} style={[textStyle, style]}>
      {mark(children, forceLTR)}
    </Text>
  );
});
ZelvoBaseText.displayName = 'ZelvoBaseText';
