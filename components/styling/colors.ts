import Color from 'color';

/** Colours by name, whatever the operator's look. */
export const constColors = {black: 'black', white: 'white', transparent: 'transparent'} as const;

/** The colour at this opacity, in place of its own. */
export const transparent = (color: string, opacity: number): string =>
  color === constColors.transparent ? color : Color(color).alpha(opacity).rgb().string();

export const darken = (color: string, share: number): string => Color(color).darken(share).rgb().string();

export function isColor(text: string): boolean {
  try {
    Color(text);
    return true;
  } catch {
    return false;
  }
}
