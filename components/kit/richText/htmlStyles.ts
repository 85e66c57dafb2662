/*
 * Turns tags, classes and inline CSS of an HTML tree into React Native text styles. The sizes are
 * fixed while the module loads, whereas `createHtmlStyles` builds its tables from the colours,
 * link style and direction it is given. The result has a base for the whole text and a lookup for
 * what each element adds to it.
 */
import type {TextStyle} from 'react-native';
import {FontStyle, getFont, reverseTextAlign} from '@/components/kit/fonts';
import {getTextStyle, type TextType} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {isColor} from '@/foundation/ui/colors';
import type {HtmlElement} from './htmlTree';
import {RichTextLinkStyle} from './RichTextLinkStyle';

type Measures = readonly [fontSize: number, lineHeight: number];

const measures = (bigScreen: Measures, mobile: Measures) => {
  const [fontSize, lineHeight] = isMobile ? mobile : bigScreen;
  return {fontSize, lineHeight};
};

const body = measures([22, 30], [18, 20]);
/**
 * Half a line of body text: 30 / 2 = 15 on a big screen, 20 / 2 = 10 on mobile. Rounding down
 * keeps it whole if a line height is odd.
 */
export const paragraphMargin = Math.floor(body.lineHeight / 2);

const headings = {
  h1: measures([34, 44], [30, 36]),
  h2: measures([30, 36], [26, 32]),
  h3: measures([26, 34], [22, 30]),
  h4: measures([24, 31], [20, 26]),
  h5: measures([20, 26], [16, 20]),
  h6: measures([18, 24], [14, 18]),
};

interface Options {
  color: string;
  /**
   * Read only for `UnderlinedText`; with another link style, links take `color` and no underline.
   */
  link: {text: string; underline: string};
  linkStyle: RichTextLinkStyle;
  textType: TextType | undefined;
  isRtl: boolean;
}

export interface HtmlStyles {
  base: TextStyle;
  /** What an element changes in the text that it holds. */
  getStyle: (element: HtmlElement) => TextStyle;
}

type Align = TextStyle['textAlign'];
const alignments = new Map<string, Align>([
  ['left', 'left'],
  ['right', 'right'],
  ['center', 'center'],
  ['justify', 'justify'],
]);

/** The few declarations that editors write into a text. */
const readCss = (css: string): TextStyle => {
  const style: TextStyle = {};
  // Lower case lets `COLOR: Red` match as `color: red`. Other names and rejected values are passed
  // over, and of two accepted declarations for one property the later wins.
  for (const declaration of css.toLowerCase().split(';')) {
    const [name = '', value = ''] = declaration.split(':').map(part => part.trim());
    if (name === 'color' && isColor(value)) style.color = value;
    if (name === 'background-color' && isColor(value)) style.backgroundColor = value;
    if (name === 'text-align' && alignments.has(value)) style.textAlign = alignments.get(value);
  }
  return style;
};

export function createHtmlStyles({color, link, linkStyle, textType, isRtl}: Options): HtmlStyles {
  // Sides are swapped for right-to-left text, so `left` in the tables below means the side where
  // reading starts.
  const align = (alignment: Align) => ({textAlign: isRtl ? reverseTextAlign(alignment) : alignment});
  const underlined: TextStyle = {textDecorationLine: 'underline'};
  const bold: TextStyle = {fontFamily: getFont(FontStyle.Bold)};
  const italic: TextStyle = {fontStyle: 'italic'};
  const struck: TextStyle = {textDecorationLine: 'line-through'};

  const byTag: Record<string, TextStyle> = {
    ...headings,
    b: bold,
    strong: bold,
    th: bold,
    i: italic,
    em: italic,
    s: struck,
    del: struck,
    u: underlined,
    a:
      linkStyle === RichTextLinkStyle.UnderlinedText
        ? {...underlined, color: link.text, textDecorationColor: link.underline}
        : {color, textDecorationLine: 'none'},
  };
  const byClass: Record<string, TextStyle> = {
    'ql-align-center': align('center'),
    'ql-align-left': align('left'),
    'ql-align-right': align('right'),
    'ql-align-justify': align('justify'),
  };

  // The order counts: a text type overrides the font, colour and measures before it, but alignment
  // comes last and stays.
  return {
    base: {
      fontFamily: getFont(FontStyle.Regular),
      color,
      ...body,
      ...(textType && getTextStyle({textType})),
      ...align('left'),
    },
    // Later sources win: a centred h1 whose CSS says `text-align: right` keeps the h1 measures but
    // goes right. Unknown tags and classes give undefined, which `Object.assign` skips.
    getStyle: ({tag, classes, css}) =>
      Object.assign({}, byTag[tag], ...classes.map(name => byClass[name]), readCss(css)),
  };
}
