import {withOpacity} from '@/foundation/ui/colors';

/** Colours by name, whatever the operator's look. */
export const constColors = {black: 'black', white: 'white', transparent: 'transparent'} as const;

/** The colour at this opacity, in place of its own. */
export const transparent = (color: string, opacity: number): string =>
  color === constColors.transparent ? color : withOpacity(color, opacity);
