import {useState} from 'react';
import {View, type LayoutChangeEvent, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType, useInlineText} from '@/components/kit/text';
import {TileIconsRow, type MediaIcons} from '@/components/kit/tiles';
import {useScreenInfo} from '@/foundation/hooks';
import {isAndroid} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ShortDetailsText} from './ShortDetailsText';

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center'},
  text: {flexShrink: 1, marginEnd: dimensions.margins.medium},
  hidden: {opacity: 0},
});

interface Props {
  title: string;
  icons?: MediaIcons | undefined;
  focused?: boolean | undefined;
  textType?: TextType | undefined;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  numberOfLines?: number | undefined;
  onHeightChange?: ((height: number) => void) | undefined;
  testID?: string | undefined;
}

function Title({
  title,
  icons,
  style,
  textType = TextType.Title1,
  numberOfLines = 1,
  onHeightChange,
  ...text
}: Props) {
  // Android cuts a text to the width that it has measured: the tags wait for that. A browser needs no help.
  const {textStyle: measured, textReady, onTextLayout} = useInlineText({textType});
  const onLayout = (event: LayoutChangeEvent) => {
    if (isAndroid) onTextLayout(event);
    onHeightChange?.(event.nativeEvent.layout.height);
  };
  return (
    <View style={[styles.row, style]}>
      <ShortDetailsText
        {...text}
        {...{textType, numberOfLines}}
        style={[styles.text, isAndroid && measured]}
        onLayout={isAndroid || onHeightChange ? onLayout : undefined}
      >
        {title}
      </ShortDetailsText>
      <TileIconsRow mediaIcons={icons} style={isAndroid && !textReady && styles.hidden} />
    </View>
  );
}

/** Measures anew for another title or orientation, and keeps its height meanwhile. */
function ShortDetailsTitleAndroid({style, onHeightChange, ...props}: Props) {
  const [height, setHeight] = useState<number>();
  const {isLandscape} = useScreenInfo().orientation;
  return (
    <Title
      key={`${props.title} ${isLandscape}`}
      {...props}
      style={[style, {minHeight: height}]}
      onHeightChange={laidOut => {
        setHeight(laidOut);
        onHeightChange?.(laidOut);
      }}
    />
  );
}

/** A title with its tags right behind it; the title gives way where the room is short. */
export const ShortDetailsTitle = isAndroid ? ShortDetailsTitleAndroid : Title;
