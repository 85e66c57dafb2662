import {useMemo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {FontStyle} from '@/components/kit/fonts';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {useFont, type TextType} from '@/components/kit/text';
import {useRtl} from '@/foundation/hooks';
import {HtmlBlocks} from './HtmlBlocks';
import {createHtmlStyles} from './htmlStyles';
import {parseHtml} from './parseHtml';
import {RichTextLinkStyle} from './RichTextLinkStyle';

const colorsUpdater = new StylesUpdater(({settingsScreen, welcomePage}) => ({
  color: settingsScreen.feedback.text,
  link: welcomePage.link,
}));

export interface RichTextProps {
  /** Only its texts, their styles and links are taken over: nothing of it reaches the page as markup. */
  htmlContent?: string | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  linkStyle?: RichTextLinkStyle | undefined;
  onLinkPress?: ((address: string) => void) | undefined;
  textType?: TextType | undefined;
}

/** Draws a text that was written in HTML with the application's own components. */
export default function RichTextComponent({
  htmlContent = '',
  containerStyle,
  linkStyle = RichTextLinkStyle.NoUnderline,
  onLinkPress,
  textType,
}: RichTextProps) {
  const colors = useStyles(colorsUpdater);
  const font = useFont(FontStyle.Regular);
  const isRtl = useRtl();
  const nodes = useMemo(() => parseHtml(htmlContent), [htmlContent]);
  const styles = useMemo(
    () => createHtmlStyles({...colors, linkStyle, textType, isRtl}),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the styles carry the faces of the language
    [colors, linkStyle, textType, isRtl, font],
  );
  return (
    <View style={containerStyle}>
      <HtmlBlocks nodes={nodes} rules={{styles, onLinkPress}} style={styles.base} />
    </View>
  );
}
