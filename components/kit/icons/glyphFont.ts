import glyphs from './glyphs.ttf?url';

/** Every screen has icons, so the font is fetched at once. */
export function registerGlyphFont(family: string): void {
  if (typeof FontFace === 'undefined') return;
  const font = new FontFace(family, `url("${glyphs}")`, {display: 'block'});
  document.fonts.add(font);
  // A failure leaves the face unusable and is reported by the browser itself.
  font.load().catch(() => undefined);
}
