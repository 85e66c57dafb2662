/*
 * Draws a country's flag as text in a font of its own, or nothing when the code has no flag.
 */
import type {StyleProp, TextStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useEffectOnce} from '@/foundation/hooks';
import {flagFont, registerFlagFont} from './flagFont';
import {getEmojiFlag} from './getEmojiFlag';

/**
 * Stands last in the style list, so a caller's style can't replace the font that holds the flags.
 */
const styles = createStyles({flag: {fontFamily: flagFont}});

interface Props {
  countryCode: string;
  textType?: TextType | undefined;
  style?: StyleProp<TextStyle>;
}

export function EmojiFlagText({countryCode, textType = TextType.Flag, style}: Props) {
  useEffectOnce(registerFlagFont);
  const flag = getEmojiFlag(countryCode);
  return flag ? (
    <ZelvoText textType={textType} style={[style, styles.flag]}>
      {flag}
    </ZelvoText>
  ) : null;
}
