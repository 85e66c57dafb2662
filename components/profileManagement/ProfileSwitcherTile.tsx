/*
 * Draws one tile of the profile switcher: a picture or an add icon, a ring around it when
 * selected, and a one-line label below. The exported tile size also sets the item size of the
 * carousel, so both change together. Reports about the picture pass through to AvatarImage.
 */
import type {ComponentProps} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {
  AvatarImage,
  defaultSize,
  getProfileSwitcherLabel,
  IconRound,
  isProfileDataType,
  type ProfileSwitcherItem,
} from '@/components/kit/profiles';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isAndroid, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

/**
 * The full width of a tile; the picture is smaller by a margin that depends on the device.
 */
export const tileSize = defaultSize;
/** Leaves room for the label; on phones the tiles also stand edge to edge. */
const pictureSize = tileSize - (isTablet ? dimensions.margins.medium : dimensions.margins.xxLarge);

/**
 * The ring fills the view that wraps the picture, so it follows the picture's size; half the tile
 * size is more than enough radius to make it round. On tablets the label reaches into the gaps:
 * with a tile of 100 and a small margin of 8 it may be 100 + 2 * 8 = 116 wide.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen: {mobile}}) =>
  createStyles({
    tile: {width: tileSize, flex: 1, alignItems: 'center'},
    ring: {
      ...StyleSheet.absoluteFill,
      borderRadius: tileSize / 2,
      borderWidth: dimensions.tile.borderWidth,
      borderColor: mobile.profile.tile.borderColor,
    },
    label: {
      color: mobile.profile.name,
      textAlign: 'center',
      alignSelf: 'stretch',
      // Into the gap between the tiles.
      ...(isTablet && {
        marginHorizontal: -dimensions.margins.small,
        maxWidth: tileSize + 2 * dimensions.margins.small,
      }),
      marginTop: dimensions.margins.xsmall,
      ...(isAndroid && {flex: 1}),
    },
  }),
);

/**
 * The listeners reach AvatarImage alone. The add offer shows an icon instead, so it never reports
 * a pending picture and nobody waits for it.
 */
interface Props extends Pick<ComponentProps<typeof AvatarImage>, 'onAvatarPending' | 'onAvatarReady'> {
  data: ProfileSwitcherItem;
  selected: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A profile, or the offer of a new one. */
export function ProfileSwitcherTile({data, selected, style, onPress, ...avatarListeners}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const label = getProfileSwitcherLabel(t, data);
  // Feeds the test id, which is built from the bare profile name even where the visible label
  // differs from it. The add offer has no name and uses its translated label, so its test id
  // changes with the language.
  const name = isProfileDataType(data) ? data.name : label;
  return (
    <Interactive
      onPress={onPress}
      style={[styles.tile, style]}
      testID={`tile_${StringUtils.humanCaseToSnakeCase(name)}`}
    >
      <View>
        {isProfileDataType(data) ? (
          <AvatarImage avatar={data.avatar} size={pictureSize} {...avatarListeners} />
        ) : (
          <IconRound type={IconType.AddProfile} size={pictureSize} />
        )}
        {selected && <View style={styles.ring} />}
      </View>
      <ZelvoText textType={TextType.ProfileSelectorItem} numberOfLines={1} style={styles.label}>
        {label}
      </ZelvoText>
    </Interactive>
  );
}
