/*
 * Draws the active or inactive variant of a menu icon, as an Icon for the Svg type and as an Image
 * otherwise. Without a source or an icon set it renders nothing.
 */
import {memo} from 'react';
import {Image, type ImageStyle, type StyleProp} from 'react-native';
import {MenuIconType} from '@/components/kit/contexts/MenuIconType';
import {Icon} from '@/components/kit/icons';
import type {MenuIcon} from './NavigationScreen';

interface Props {
  source: MenuIcon | undefined;
  isSelected?: boolean;
  iconSize: number;
  /** Of a glyph. */
  iconColor?: string | undefined;
  /** Of a picture. */
  tintColor?: string | undefined;
  /**
   * Reaches pictures only, and comes after the size, so it can override the width and height.
   */
  style?: StyleProp<ImageStyle>;
}

/** The picture or the glyph of a menu item. */
export const MenuIconImage = memo(function MenuIconImage({
  source,
  isSelected,
  iconSize,
  iconColor,
  tintColor,
  style,
}: Props) {
  if (!source?.iconSet) return null;
  const look = isSelected ? 'active' : 'inactive';
  if (source.type === MenuIconType.Svg)
    return <Icon type={source.iconSet[look]} size={iconSize} color={iconColor} />;
  // A missing tint adds no prop at all, and the picture keeps its own colours.
  return (
    <Image
      source={source.iconSet[look]}
      resizeMode="contain"
      style={[{width: iconSize, height: iconSize}, style]}
      {...(tintColor && {tintColor})}
    />
  );
});
