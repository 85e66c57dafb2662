/*
 * Draws icons as text in an icon font. On import it builds the table from name to character out of
 * the glyph set and registers the font, so both are ready before the first icon renders.
 */
import {Text, type StyleProp, type TextStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import glyphSet from './IconGlyphSet.json';
import {registerGlyphFont} from './glyphFont';

const {fontFamily} = glyphSet.preferences.fontPref.metadata;
const characters = new Map(
  glyphSet.icons.map(({properties: {name, code}}) => [name, String.fromCodePoint(code)]),
);
registerGlyphFont(fontFamily);

/**
 * Worth asking beforehand: an unknown name raises no error when drawn, the text just stays empty.
 */
export const hasIcon = (name: string): boolean => characters.has(name);

const styles = createStyles({glyph: {fontFamily, fontWeight: 'normal', userSelect: 'none'}});

/**
 * Shared by all icons and never emptied, which suits a small set of sizes and colours but not
 * values that change continuously.
 */
const sizedStyles = new Map<string, TextStyle>();

/** Icons come in few sizes and colours: each pair is made known to the toolkit once. */
function getSizedStyle(size: number, color: string): TextStyle {
  const key = `${size} ${color}`;
  const known = sizedStyles.get(key);
  if (known) return known;
  const {style} = createStyles({style: {fontSize: size, lineHeight: size, color}});
  sizedStyles.set(key, style);
  return style;
}

interface Props {
  name: string;
  size: number;
  color: string;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

/** One glyph of the icon font. */
export const GlyphIcon = ({name, size, color, style, testID}: Props) => (
  <Text
    aria-hidden
    allowFontScaling={false}
    style={[styles.glyph, getSizedStyle(size, color), style]}
    testID={testID}
  >
    {characters.get(name)}
  </Text>
);
