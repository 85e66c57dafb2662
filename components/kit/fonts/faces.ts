import firaRanges from '@fontsource/fira-sans/unicode.json';
import rubikRanges from '@fontsource/rubik/unicode.json';
import {addFaces} from './addFaces';

const files = import.meta.glob<string>(
  [
    '../../../node_modules/@fontsource/fira-sans/files/*-{latin,latin-ext,greek,cyrillic}-{300,400,500,600,700}-normal.woff2',
    '../../../node_modules/@fontsource/fira-sans-extra-condensed/files/*-{latin,latin-ext,greek,cyrillic}-400-normal.woff2',
    '../../../node_modules/@fontsource/rubik/files/*-{latin,latin-ext,cyrillic,hebrew}-{300,400,500,600,700,800}-normal.woff2',
  ],
  {query: '?url', import: 'default', eager: true},
);

const fileOf = (family: string, script: string, weight: number): string | undefined =>
  files[`../../../node_modules/@fontsource/${family}/files/${family}-${script}-${weight}-normal.woff2`];

/** Where scripts share characters, the later one draws them. */
const ranges = {
  hebrew: rubikRanges.hebrew,
  cyrillic: firaRanges.cyrillic,
  greek: firaRanges.greek,
  'latin-ext': firaRanges['latin-ext'],
  latin: firaRanges.latin,
};

/** The second family lends the letters that the first one lacks: Hebrew titles stand in Greek menus too. */
const faces: [face: string, weight: number, ...families: string[]][] = [
  ['FiraSans-Light', 300, 'fira-sans', 'rubik'],
  ['FiraSans-Regular', 400, 'fira-sans', 'rubik'],
  ['FiraSans-Medium', 500, 'fira-sans', 'rubik'],
  ['FiraSans-SemiBold', 600, 'fira-sans', 'rubik'],
  ['FiraSans-Bold', 700, 'fira-sans', 'rubik'],
  ['FiraSansExtraCondensed-Regular', 400, 'fira-sans-extra-condensed', 'rubik'],
  ['Rubik-Light', 300, 'rubik', 'fira-sans'],
  ['Rubik-Regular', 400, 'rubik', 'fira-sans'],
  ['Rubik-Medium', 500, 'rubik', 'fira-sans'],
  ['Rubik-SemiBold', 600, 'rubik', 'fira-sans'],
  ['Rubik-Bold', 700, 'rubik', 'fira-sans'],
  ['Rubik-ExtraBold', 800, 'rubik'],
];

/** Names the font files to the browser, which loads one when a letter of it is first drawn. */
export function registerFaces(): void {
  if (typeof document === 'undefined') return;
  const rules = faces.flatMap(([face, weight, ...families]) =>
    Object.entries(ranges).map(([script, range]) => {
      const file = families.map(family => fileOf(family, script, weight)).find(Boolean);
      return file
        ? `@font-face{font-family:"${face}";src:url("${file}");unicode-range:${range};font-display:swap}`
        : '';
    }),
  );
  // One style sheet: dozens of single face objects would slow the start.
  addFaces(rules);
}
