/*
 * Cuts a text to a number of lines, learns from its laid-out height whether that limit is reached,
 * and only then lets a tap switch between cut and full. A gradient lies over the text while it is
 * cut. A parent can also drive it through the ref.
 */
import {useImperativeHandle, useState, type Ref} from 'react';
import type {LayoutChangeEvent, StyleProp, TextStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {GradientFill} from '@/components/kit/images';
import {transparent} from '@/components/kit/styling';
import {getFontStyle, ZelvoText, type TextType} from '@/components/kit/text';
import {useFunction} from '@/foundation/hooks';

interface ExpandableTextHandle {
  expand: () => void;
  collapse: () => void;
  toggle: () => void;
}

interface Props {
  ref?: Ref<ExpandableTextHandle> | undefined;
  numberOfLines: number;
  textType: TextType;
  /** What the cut text fades into. */
  fadeColor: string;
  style?: StyleProp<TextStyle>;
  testID?: string | undefined;
  children: string;
}

/** A text that is cut to a few lines until it is tapped. */
export function ExpandableText({
  ref,
  numberOfLines,
  textType,
  fadeColor,
  style,
  testID = 'expandable_text',
  children,
}: Props) {
  // False until the first layout, so up to then there is no fade and a tap does nothing.
  const [isExpandable, setExpandable] = useState(false);
  const [isExpanded, setExpanded] = useState(false);
  const toggle = useFunction(() => {
    if (isExpandable) setExpanded(!isExpanded);
  });
  // Unlike toggle, expand and collapse do not ask whether the text is expandable.
  useImperativeHandle(
    ref,
    () => ({expand: () => setExpanded(true), collapse: () => setExpanded(false), toggle}),
    [toggle],
  );
  // React Native takes 0 as no limit, which would leave nothing to expand.
  if (numberOfLines <= 0) throw new Error('Number of lines must be greater than 0');

  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    const {lineHeight = 0, fontSize} = getFontStyle(textType);
    const line = Math.max(lineHeight, fontSize);
    // With a line of 20, a height of 60 rounds to 3 lines and meets a limit of 3. A cut text never
    // grows past its limit, so reaching it has to be enough.
    if (line > 0) setExpandable(Math.round(layout.height / line) >= numberOfLines);
  };

  return (
    <Interactive activeOpacity={1} onPress={toggle} testID={testID}>
      <ZelvoText textType={textType} {...(!isExpanded && {numberOfLines})} onLayout={measure} style={style}>
        {children}
      </ZelvoText>
      {isExpandable && !isExpanded && <GradientFill colors={[fadeColor, transparent(fadeColor, 0)]} />}
    </Interactive>
  );
}
