import {isJsonObject} from '@/foundation/utils/json';
import {builtInColors, type ColorPalette} from './palette';

type Accept = (color: string, path: string) => boolean;
type Merged = [palette: Record<string, unknown>, taken: boolean];

function merge(builtIn: Record<string, unknown>, styling: unknown, accept: Accept, parent = ''): Merged {
  const merged: Record<string, unknown> = {};
  let taken = false;
  for (const [name, own] of Object.entries(builtIn)) {
    const path = parent + name;
    const given = isJsonObject(styling) && Object.hasOwn(styling, name) ? styling[name] : undefined;
    if (isJsonObject(own)) {
      const [inner, innerTaken] = merge(own, given, accept, `${path}.`);
      if (Object.keys(inner).length > 0) merged[name] = inner;
      taken ||= innerTaken;
    } else if (typeof given === 'string' && accept(given, path)) {
      merged[name] = given;
      taken = true;
    } else if (own !== undefined) merged[name] = own;
  }
  return [merged, taken];
}

/** The built-in colours under those of a styling document, and whether it had any of use. */
export function getColorPaletteFromObject(
  styling?: unknown,
  accept: Accept = () => true,
): [palette: ColorPalette, hasOwnColors: boolean] {
  const [merged, taken] = merge(builtInColors, styling, accept);
  // Built path by path from the built-in palette, so it has the same shape.
  return [merged as ColorPalette, taken];
}
