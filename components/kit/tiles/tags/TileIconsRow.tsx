/*
 * Lays out picked tags and icons in one line, tags first, in the order in which they were picked.
 * Spacing goes before each element except the very first, so the row has no gap of its own at
 * either end besides the margin in its style. It draws nothing when both lists are empty.
 */
import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Icon} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {tileIconSize, type MediaIcons} from './mediaIcons';
import {TagPosition} from './Tags';
import type {TagSize} from './tagSizes';
import {ZelvoTag} from './ZelvoTag';

const {icon, margins} = dimensions;

/**
 * The theme's common icon entries are spread in last; focused and unfocused among them are used as
 * colours, not as styles.
 */
const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', marginStart: isMobile ? 0 : margins.small},
    icon: {
      width: icon.xxsmall,
      height: isMobile ? icon.xxsmall : icon.small,
      alignItems: 'center',
      justifyContent: 'center',
    },
    ...columnTile.commonIcons,
  }),
);

interface Props {
  mediaIcons?: MediaIcons | undefined;
  tagsPosition?: TagPosition | undefined;
  tagsSize?: TagSize | undefined;
  tagsSpacing?: number | undefined;
  iconsSpacing?: number | undefined;
  monochromatic?: boolean | undefined;
  focused?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  firstTagStyle?: StyleProp<ViewStyle>;
}

/** The tags of an item, then its icons. */
export const TileIconsRow = memo(function TileIconsRow({
  mediaIcons: {tags, icons} = {tags: [], icons: []},
  tagsPosition = TagPosition.Default,
  tagsSize,
  tagsSpacing = margins.xsmall,
  iconsSpacing = margins.small,
  monochromatic,
  focused = false,
  style,
  firstTagStyle,
}: Props) {
  // This hook has to stay above the early return, since React needs the same hooks in each render.
  const styles = useStyles(stylesUpdater);
  if (!tags.length && !icons.length) return null;
  // For icons without a colour of their own. The type serves as key for tags and icons alike, so a
  // type must not occur twice in either list.
  const color = focused ? styles.focused : styles.unfocused;
  return (
    <View style={[styles.row, style]}>
      {tags.map((tag, index) => (
        <View key={tag.type} style={index > 0 && {marginStart: tagsSpacing}}>
          <ZelvoTag
            tag={tag}
            position={tagsPosition}
            size={tagsSize}
            monochromatic={monochromatic}
            style={index === 0 && firstTagStyle}
          />
        </View>
      ))}
      {icons.map(({type, color: ownColor}, index) => (
        <View key={type} style={[styles.icon, (tags.length > 0 || index > 0) && {marginStart: iconsSpacing}]}>
          <Icon type={type} size={tileIconSize} color={ownColor ?? color} />
        </View>
      ))}
    </View>
  );
});
TileIconsRow.displayName = 'TileIconsRow';
