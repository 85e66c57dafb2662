import {processColor} from 'react-native';

/** Red, green and blue go to 255, the opacity to 1. */
interface Color {
  red: number;
  green: number;
  blue: number;
  opacity: number;
}

const parse = (text: string) => processColor(text.toLowerCase());

/** Whether the host could draw it. */
export const isColor = (text: string): boolean => typeof parse(text) === 'number';

function read(text: string): Color {
  const color = parse(text);
  if (typeof color !== 'number') throw new TypeError(`Not a colour: "${text}"`);
  return {
    red: (color >> 16) & 0xff,
    green: (color >> 8) & 0xff,
    blue: color & 0xff,
    opacity: Math.round((color >>> 24) / 2.55) / 100,
  };
}

function write({red, green, blue, opacity}: Color): string {
  const parts = [red, green, blue].map(Math.round).join(', ');
  return opacity === 1 ? `rgb(${parts})` : `rgba(${parts}, ${opacity})`;
}

/** The colour at this opacity, in place of its own. */
export const withOpacity = (color: string, opacity: number): string => write({...read(color), opacity});

/** Takes this share off the lightness, or adds a negative one; hue and saturation stay. */
export function darken(color: string, share: number): string {
  const {red, green, blue, opacity} = read(color);
  const lightness = (Math.min(red, green, blue) + Math.max(red, green, blue)) / 2;
  const target = Math.min(255, lightness * (1 - share));
  // How far the channels may lie apart at that lightness.
  const spread = (level: number) => Math.min(level, 255 - level);
  const scale = spread(lightness) && spread(target) / spread(lightness);
  const move = (channel: number) => target + (channel - lightness) * scale;
  return write({red: move(red), green: move(green), blue: move(blue), opacity});
}

function getBrightness(color: string): number {
  const {red, green, blue, opacity} = read(color);
  return (0.299 * red + 0.587 * green + 0.114 * blue) * opacity;
}

/** Too dark to be seen on a dark screen from the sofa. */
export const isDark = (color: string): boolean => getBrightness(color) < 64;

/** The given letters, or black ones on a ground too bright for them. */
export const readableOn = (ground: string, letters: string): string =>
  getBrightness(ground) > 135 ? 'black' : letters;
