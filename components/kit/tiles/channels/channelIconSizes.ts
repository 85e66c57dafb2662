import type {ViewStyle} from 'react-native';
import {isMobile} from '@/foundation/platform';

export enum ChannelIconType {
  /** The logo on a tinted square. */
  Primary = 0,
  /** The logo alone. */
  Secondary = 1,
}

export enum ChannelIconSizeType {
  S = 's',
  M = 'm',
  L = 'l',
  XL = 'xl',
}

const sizes: Record<ChannelIconSizeType, number> = isMobile
  ? {s: 40, m: 60, l: 70, xl: 80}
  : {s: 60, m: 80, l: 100, xl: 120};

/** The share of a tinted square that its logo takes. */
export const maxSizeRelativeToDiameter = 0.75;

export const getChannelIconSize = (size: ChannelIconSizeType): number => sizes[size];

export function getChannelIconSizeStyle(type: ChannelIconType, size: ChannelIconSizeType) {
  const side = getChannelIconSize(size);
  if (type === ChannelIconType.Primary) return {width: side, height: side, borderRadius: 15};
  return {width: maxSizeRelativeToDiameter * side, height: maxSizeRelativeToDiameter * side};
}

/** The side of the square that the logo may fill. */
export const getInnerIconSize = (size: ChannelIconSizeType): number =>
  maxSizeRelativeToDiameter * getChannelIconSize(size);

/** The box of a logo as wide to its height as that, inside the icon. */
export function getLogoStyle(aspectRatio: number, share: number): ViewStyle | undefined {
  if (!aspectRatio) return undefined;
  const [width, height] = aspectRatio > 1 ? [share, share / aspectRatio] : [share * aspectRatio, share];
  return {width: `${100 * width}%`, height: `${100 * height}%`};
}
