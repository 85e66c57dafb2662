import {useMemo} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {
  ChannelIconType,
  getChannelIconSizeStyle,
  getInnerIconSize,
  getLogoStyle,
  maxSizeRelativeToDiameter,
  type ChannelIconSizeType,
} from './channelIconSizes';

const {opacity} = dimensions;

const stylesUpdater = new StylesUpdater(({channelIcon}) => {
  const backgroundColor = channelIcon.background.default;
  return createStyles({
    container: {alignItems: 'center', justifyContent: 'center'},
    atRest: isMobile
      ? {backgroundColor: transparent(backgroundColor, opacity.medium)}
      : {backgroundColor, opacity: opacity.medium},
    active: isMobile ? {backgroundColor} : {backgroundColor, opacity: opacity.default},
    secondary: {backgroundColor: 'transparent'},
  });
});

export function useChannelIconStyle(
  selected: boolean,
  focused: boolean,
  type: ChannelIconType,
  size: ChannelIconSizeType,
  style: StyleProp<ViewStyle>,
  aspectRatio: number,
) {
  const styles = useStyles(stylesUpdater);
  return useMemo(() => {
    const isPrimary = type === ChannelIconType.Primary;
    const sizeStyle = getChannelIconSizeStyle(type, size);
    return {
      iconContainerStyle: [
        style,
        styles.container,
        sizeStyle,
        isPrimary ? styles.atRest : styles.secondary,
        isPrimary && (selected || focused) && styles.active,
      ],
      imageStyle: getLogoStyle(aspectRatio, isPrimary ? maxSizeRelativeToDiameter : 1),
      iconSize: sizeStyle.width,
      innerIconSize: getInnerIconSize(size),
    };
  }, [styles, selected, focused, type, size, style, aspectRatio]);
}
