import {addFaces} from '@/components/kit/fonts/addFaces';
import glyphs from './glyphs.ttf?url';

/** Every screen has icons, so the font is fetched at once. */
export function registerGlyphFont(family: string): void {
  if (typeof FontFace === 'undefined') return;
  addFaces([`@font-face{font-family:"${family}";src:url("${glyphs}");font-display:block}`]);
  // The browser itself reports a failure.
  document.fonts.load(`1em "${family}"`).catch(() => undefined);
}
