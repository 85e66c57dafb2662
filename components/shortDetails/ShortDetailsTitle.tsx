import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {TileIconsRow, type MediaIcons} from '@/components/kit/tiles';
import {dimensions} from '@/foundation/ui/dimensions';
import {ShortDetailsText} from './ShortDetailsText';

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center'},
  text: {flexShrink: 1, marginEnd: dimensions.margins.medium},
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

/** A title with its tags right behind it; the title gives way where the room is short. */
export function ShortDetailsTitle({
  title,
  icons,
  style,
  textType = TextType.Title1,
  numberOfLines = 1,
  onHeightChange,
  ...text
}: Props) {
  return (
    <View style={[styles.row, style]}>
      <ShortDetailsText
        {...text}
        {...{textType, numberOfLines}}
        style={styles.text}
        onLayout={onHeightChange && (({nativeEvent}) => onHeightChange(nativeEvent.layout.height))}
      >
        {title}
      </ShortDetailsText>
      <TileIconsRow mediaIcons={icons} />
    </View>
  );
}
