/*
 * Holds the arrow selector's sizes, smaller on mobile, and the names for an arrow's side and
 * theme.
 */
import {getValue} from '@/foundation/ui/screen';

export const arrowSelector = {
  height: getValue({mobile: 30, defaultValue: 60}),
  width: getValue({mobile: 30, defaultValue: 60}),
  arrowSize: getValue({mobile: 20, defaultValue: 25}),
};

export enum ArrowButtonType {
  Left = 'left',
  Right = 'right',
}

export enum ArrowButtonTheme {
  Primary = 'primary',
  Secondary = 'secondary',
}
