/*
 * Draws a text and a link, and decides from three measurements whether the link can share the
 * text's last line. Container, text and link each report their width after layout, and each report
 * leads to a new decision. Until all are known the link stands below.
 */
import {useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {LinkButton} from './LinkButton';

const {xsmall} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    container: {marginTop: xsmall},
    text: {color: settingsScreen.contentText},
    underText: {alignSelf: 'flex-start'},
    onLastLine: {position: 'absolute', bottom: 0},
  }),
);

export interface TextWithLinkButtonProps {
  text?: string | undefined;
  textType?: TextType | undefined;
  /**
   * Also names the line the link may join: the last one shown.
   */
  numberOfLines?: number | undefined;
  /** Between the end of the text and the link. */
  spacing?: number | undefined;
  linkLabel?: string | undefined;
  linkLabelType?: TextType | undefined;
  linkVisible?: boolean | undefined;
  onLinkPress?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The link ends the last line where it fits. Else, and in browsers, which tell nothing of lines, it stands below. */
export function TextWithLinkButton(props: TextWithLinkButtonProps) {
  const {
    text,
    textType = TextType.CalloutSmall,
    numberOfLines = 2,
    spacing = xsmall,
    linkVisible = true,
  } = props;
  const styles = useStyles(stylesUpdater);
  const [width, setWidth] = useState(0);
  // Infinity stands for not measured, which can fit nowhere. Reported lines beyond numberOfLines
  // are cut off first, so of 4 lines with a limit of 2 the second counts.
  const [lineWidth, setLineWidth] = useState(Infinity);
  const [linkWidth, setLinkWidth] = useState(Infinity);
  const offset = lineWidth + spacing;
  // In a width of 300, a last line of 180 and a spacing of 8 put the link at 188. A link of 100
  // ends at 288 and fits; one of 120 would end at 308 and goes below.
  const fits = Boolean(text) && offset + linkWidth <= width;

  // On the last line the link is positioned absolutely and adds no height. Its offset is set as
  // start, so it follows the reading direction.
  return (
    <View
      style={[styles.container, props.style]}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
    >
      {text ? (
        <ZelvoText
          textType={textType}
          numberOfLines={numberOfLines}
          onTextLayout={({nativeEvent: {lines}}) =>
            setLineWidth(lines.slice(0, numberOfLines).at(-1)?.width ?? Infinity)
          }
          style={styles.text}
        >
          {text}
        </ZelvoText>
      ) : null}
      {linkVisible && (
        <LinkButton
          label={props.linkLabel}
          labelType={props.linkLabelType}
          onPress={props.onLinkPress}
          onLayout={setLinkWidth}
          style={fits ? [styles.onLastLine, {start: offset}] : styles.underText}
        />
      )}
    </View>
  );
}
