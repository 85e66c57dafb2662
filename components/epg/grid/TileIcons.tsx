import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TagSize, TileIconsRow, type MediaIcons} from '@/components/kit/tiles';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins} = dimensions;
const tagsSize = isBigScreen ? TagSize.Title : TagSize.Small;
const tileIconsHeight = isMobile ? icon.xsmall : icon.small;

// What does not fit beside the spacer wraps to a second line, which is cut off: no tag shows rather than half of one.
const styles = createStyles({
  line: {
    position: 'absolute',
    bottom: isMobile ? margins.medium : margins.xsmall,
    height: tileIconsHeight,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  spacer: {width: 1, height: tileIconsHeight},
  icons: {marginStart: -1},
});

interface Props {
  icons: MediaIcons;
  focused: boolean;
  left: number;
  width: number;
}

export function TileIcons({icons, focused, left, width}: Props) {
  if (width <= 0 || (!icons.tags.length && !icons.icons.length)) return null;
  return (
    <View style={[styles.line, {start: left, width}]}>
      <View style={styles.spacer} />
      <TileIconsRow mediaIcons={icons} tagsSize={tagsSize} monochromatic={focused} style={styles.icons} />
    </View>
  );
}
