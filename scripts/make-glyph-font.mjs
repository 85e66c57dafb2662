// Makes the icon font and the list of its glyphs from scripts/glyph-outlines.json.
// An outline is the name of a drawing of @mdi/svg, or path data on the same grid of 24.
import {readFileSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {Readable} from 'node:stream';
import {text} from 'node:stream/consumers';
import svg2ttf from 'svg2ttf';
import SVGIcons2SVGFontStream from 'svgicons2svgfont';

const root = path.resolve(import.meta.dirname, '..');
const target = path.join(root, 'components/kit/icons');
const fontFamily = 'Pictograms';
const height = 1024;
const firstCode = 0xe900;

/** These code points are promised; the other glyphs get the free ones in order. */
const fixedCodes = {
  icon_not_playable: 59767,
  icon_toggle_on: 59720,
  icon_filter_epg: 59835,
  icon_orange_check: 59858,
  icon_burger_menu_thin: 59742,
  icon_green_check: 59836,
  icon_personal: 59837,
  icon_record: 59675,
  icon_show_all: 59743,
  icon_cc_subtitle: 59736,
  icon_user_avatar: 59704,
  icon_go_to_now: 59669,
  icon_arrow_left: 59660,
  icon_arrow_right: 59661,
  icon_channel_list: 59663,
  icon_check: 59659,
  icon_chromecast: 59664,
};

const outlines = JSON.parse(readFileSync(path.join(root, 'scripts/glyph-outlines.json'), 'utf8'));
const drawing = outline =>
  outline.startsWith('M')
    ? `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><path d="${outline}"/></svg>`
    : readFileSync(path.join(root, 'node_modules/@mdi/svg/svg', `${outline}.svg`), 'utf8');

const taken = new Set(Object.values(fixedCodes));
let nextCode = firstCode;
const codeOf = name => {
  if (fixedCodes[name]) return fixedCodes[name];
  while (taken.has(nextCode)) nextCode += 1;
  return nextCode++;
};
const glyphs = Object.entries(outlines).map(([name, outline]) => ({name, code: codeOf(name), outline}));

const font = new SVGIcons2SVGFontStream({
  fontName: fontFamily,
  fontHeight: height,
  descent: height / 16,
  normalize: true,
  log: () => {},
});
const svgFont = text(font);
for (const {name, code, outline} of glyphs) {
  const glyph = Readable.from([drawing(outline)]);
  glyph.metadata = {name, unicode: [String.fromCodePoint(code)]};
  font.write(glyph);
}
font.end();
// A fixed date: the same outlines always give the same file.
writeFileSync(path.join(target, 'glyphs.ttf'), svg2ttf(await svgFont, {ts: 0}).buffer);

const glyphSet = {
  height,
  metadata: {name: fontFamily},
  preferences: {fontPref: {prefix: 'icon-', metadata: {fontFamily}}},
  icons: glyphs.map(({name, code}) => ({properties: {name, code}})),
};
writeFileSync(path.join(target, 'IconGlyphSet.json'), `${JSON.stringify(glyphSet, null, 2)}\n`);
console.log(`${glyphs.length} glyphs`);
