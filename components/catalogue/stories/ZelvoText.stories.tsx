/*
 * Shows a text with adjustable type, ellipsis and line limit, inside a scroll view so that long
 * samples stay reachable.
 */
import {ScrollView} from 'react-native';
import {TextType, ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {defineStory} from './defineStory';
import {customText, storyContainer, whiteText} from './storyPieces';

/**
 * text is not a prop of ZelvoText; the story takes it out and passes it as children.
 */
type Args = ZelvoTextProps & {text: string};

/**
 * The style comes after the spread, so a style in the args has no effect.
 */
const AllThemes = ({args: {text, ...props}}: {args: Args}) => (
  <ScrollView style={[storyContainer, {maxWidth: '100%'}]}>
    <ZelvoText {...props} style={whiteText}>
      {text}
    </ZelvoText>
  </ScrollView>
);

/**
 * Shared by two variants that differ only in handleEllipsize, which makes them easy to compare.
 */
const oneLine = {text: customText.long, numberOfLines: 1};

export const zelvoTextStory = defineStory<Args>({
  title: 'ZelvoText',
  Component: AllThemes,
  controls: {
    text: {kind: 'text'},
    textType: {kind: 'select', options: [undefined, ...Object.values(TextType)]},
    ellipsizeMode: {kind: 'select', options: [undefined, 'head', 'middle', 'tail', 'clip']},
  },
  // In React Native, 0 lines means no limit.
  getBase: () => ({upperCase: false, handleEllipsize: false, numberOfLines: 0, text: customText.short}),
  variants: {
    Short: {},
    'Short upperCase': {upperCase: true},
    Long: {text: customText.long},
    'Long numberOfLines: 1': oneLine,
    'Long numberOfLines: 1, handleEllipsize (android only)': {...oneLine, handleEllipsize: true},
    'TextType: Title': {textType: TextType.Title, text: 'Text type: Title'},
  },
});
