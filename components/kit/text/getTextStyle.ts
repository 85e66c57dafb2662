/*
 * Turns a text type into a style by looking up its row in the table and choosing the values for
 * the screen. `getTextStyle` gives face and measures, which is enough for measuring a text;
 * `getFontStyle` adds to it what drawing needs, alignment and direction. Nothing is stored here,
 * so each call asks for the font afresh.
 */
import type {TextStyle} from 'react-native';
import {getFont} from '@/components/kit/fonts';
import {isWeb} from '@/foundation/platform';
import {getValue, type WebSubtype} from '@/foundation/ui/screen';
import {textStyleTable, type ByScreen} from './textStyleTable';
import {TextType} from './TextType';

interface TextStyleOptions {
  textType: TextType;
  webSubtype?: WebSubtype | undefined;
}

export type TextStyleRecord = TextStyle & {fontFamily: string; fontSize: number};

/** Drawn for the device itself, whatever layout is asked for. */
const withoutSubtype: ReadonlySet<TextType> = new Set([
  TextType.TableLabel,
  TextType.StatusLabel,
  TextType.StatusLabelDetails,
]);

/**
 * A plain value holds for all screens; a list is read in the order default, tablet, mobile.
 */
function choose<T extends string | number>(value: ByScreen<T>, webSubtype: WebSubtype | undefined): T {
  if (typeof value !== 'object') return value;
  const [defaultValue, tablet, mobile] = value;
  return getValue({defaultValue, tablet, mobile}, webSubtype);
}

/** What two of the styles have beyond face and measures. */
function getDecoration(textType: TextType, webSubtype: WebSubtype | undefined): TextStyle {
  if (textType === TextType.EventSelectorSubtitle) {
    // The empty list on mobile turns the small capitals off.
    return {fontVariant: getValue({defaultValue: ['small-caps'], mobile: []}, webSubtype)};
  }
  if (textType === TextType.StrikethroughLabel) {
    const line = {textDecorationLine: 'line-through', textDecorationStyle: 'solid'} as const;
    // A constant of its own, because React Native's style type does not know the thickness and
    // would refuse it in a literal.
    const webLine = {...line, textDecorationThickness: 2};
    return isWeb ? webLine : line;
  }
  return {};
}

/** The style for the running device, with the face of the language now in use. */
export function getTextStyle({textType, webSubtype}: TextStyleOptions): TextStyleRecord {
  const subtype = withoutSubtype.has(textType) ? undefined : webSubtype;
  // The last two may be missing from a row. Their keys are then left out, so callers must be ready
  // for a style without `lineHeight`.
  const [fontStyle, fontSize, lineHeight, letterSpacing] = textStyleTable[textType];
  return {
    ...getDecoration(textType, subtype),
    fontFamily: getFont(choose(fontStyle, subtype)),
    fontSize: choose(fontSize, subtype),
    ...(lineHeight !== undefined && {lineHeight: choose(lineHeight, subtype)}),
    ...(letterSpacing !== undefined && {letterSpacing: choose(letterSpacing, subtype)}),
  };
}

export const getFontSize = (options: TextStyleOptions): number => getTextStyle(options).fontSize;

/**
 * `getSharedStyle` builds its key from these options: one added here must enter that key too, or
 * texts that differ in it would share a style.
 */
export interface FontStyleOptions {
  direction?: 'ltr' | 'rtl' | undefined;
  /** No space above and below the letters. */
  trimLine?: boolean | undefined;
  webSubtype?: WebSubtype | undefined;
}

/** The whole style of a text on the screen. */
export function getFontStyle(
  textType = TextType.Body,
  {direction, trimLine, webSubtype}: FontStyleOptions = {},
): TextStyleRecord {
  // With `trimLine` the font size replaces the line height, as a size of 20 with lines of 28 gives
  // lines of 20. The alignment is left for both directions; on the web `getBrowserStyle` turns it
  // round for right to left.
  const style = getTextStyle({textType, webSubtype});
  return {
    ...style,
    ...(trimLine && {lineHeight: style.fontSize}),
    textAlign: 'left',
    ...(direction && {writingDirection: direction}),
  };
}
