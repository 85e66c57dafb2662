import type {ImageSourcePropType} from 'react-native';
import type {IconType} from '@/components/kit/icons';

export enum ZelvoButtonTheme {
  Primary = 'primary',
  Secondary = 'secondary',
  Tertiary = 'tertiary',
  Quaternary = 'quaternary',
  Quinary = 'quinary',
  Icon = 'icon',
  Destructive = 'destructive',
}

export enum ButtonSize {
  S = 's',
  M = 'm',
  L = 'l',
}

/** Before or after the text, in the reading direction. */
export enum IconPosition {
  LEFT = 'left',
  RIGHT = 'right',
}

export interface ButtonIcon {
  type: IconType;
  position?: IconPosition | undefined;
  /** An icon button that its icon fills. */
  filled?: boolean | undefined;
  /** Take `size` in place of the theme's. */
  overrideSize?: boolean | undefined;
  size?: number | undefined;
}

export interface ButtonImage {
  src: ImageSourcePropType;
  width: number;
  height: number;
  position?: IconPosition | undefined;
}
