/*
 * Lists the names of each face, by family and style. It is plain data: the font manager takes
 * either the file or the family of an entry, depending on the host. The Record types make the
 * compiler demand an entry for each style of both families.
 */
import {FontFamily, FontStyle} from './FontStyle';

export interface FontMapping {
  /** Name of the font file that the Android application carries. */
  file: string;
  /** Name under which every other host knows the face. */
  family: string;
}

export interface FontMeta {
  name: string;
  styles: Record<FontStyle, FontMapping>;
}

/**
 * In a browser each family name here must equal a face name declared in faces.ts, or the text
 * falls back to another font. Two styles borrow a face because none is declared for them:
 * ExtraBold of FiraSans uses Bold, and ExtraCondensed of Rubik uses Regular.
 */
export const fontMaps: Record<FontFamily, FontMeta> = {
  [FontFamily.LTRFont]: {
    name: 'FiraSans',
    styles: {
      [FontStyle.Light]: {file: 'LTRFont-Light', family: 'FiraSans-Light'},
      [FontStyle.Regular]: {file: 'LTRFont-Regular', family: 'FiraSans-Regular'},
      [FontStyle.Medium]: {file: 'LTRFont-Medium', family: 'FiraSans-Medium'},
      [FontStyle.SemiBold]: {file: 'LTRFont-SemiBold', family: 'FiraSans-SemiBold'},
      [FontStyle.Bold]: {file: 'LTRFont-Bold', family: 'FiraSans-Bold'},
      [FontStyle.ExtraBold]: {file: 'LTRFont-ExtraBold', family: 'FiraSans-Bold'},
      [FontStyle.ExtraCondensed]: {
        file: 'LTRFontExtraCondensed-Regular',
        family: 'FiraSansExtraCondensed-Regular',
      },
    },
  },
  [FontFamily.RTLFont]: {
    name: 'Rubik',
    styles: {
      [FontStyle.Light]: {file: 'RTLFont-Light', family: 'Rubik-Light'},
      [FontStyle.Regular]: {file: 'RTLFont-Regular', family: 'Rubik-Regular'},
      [FontStyle.Medium]: {file: 'RTLFont-Medium', family: 'Rubik-Medium'},
      [FontStyle.SemiBold]: {file: 'RTLFont-SemiBold', family: 'Rubik-SemiBold'},
      [FontStyle.Bold]: {file: 'RTLFont-Bold', family: 'Rubik-Bold'},
      [FontStyle.ExtraBold]: {file: 'RTLFont-ExtraBold', family: 'Rubik-ExtraBold'},
      [FontStyle.ExtraCondensed]: {file: 'RTLFontExtraCondensed-Regular', family: 'Rubik-Regular'},
    },
  },
};
