/*
 * Picks the font family for a language and answers with the name of the face to draw. On loading,
 * the module registers the faces, builds one shared manager from the current language and hands
 * its setter to i18n. A language change comes in through that setter, which switches the family
 * and notifies listeners; getFont then reads the table of the family in use.
 */
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {isAndroid, isWeb} from '@/foundation/platform';
import {i18n} from '@/i18n';
import {provideUpperLayers} from '@/i18n/upperLayers';
import {registerFaces} from './faces';
import {fontMaps, type FontMapping, type FontMeta} from './fontMaps';
import {FontFamily, FontStyle} from './FontStyle';

const TAG = 'FontManager';

export enum FontManagerEvent {
  FontFamilyChanged,
}

interface FontManagerEvents {
  [FontManagerEvent.FontFamilyChanged]: {fontFamily: FontFamily};
}

type FaceNames = Record<FontStyle, string>;

/** Knows the font family of the language in use and its faces. */
export class FontManager extends EventEmitter<FontManagerEvents> {
  readonly rtlFontFontLanguages: readonly string[] = ['he'];
  fontFamily = FontFamily.LTRFont;
  readonly fontStyles: Record<FontFamily, FaceNames>;

  constructor(
    language: string,
    private readonly namesFiles = isAndroid,
  ) {
    super();
    // This runs before fontStyles exists. It works because setFontFamily touches only the fields
    // initialised right after super(), and no listener can be attached yet.
    this.setFontFamily(language);
    this.fontStyles = this.initializeFontStyles();
  }

  setFontFamily(language: string): FontFamily {
    Log.debug(TAG, 'setFontFamily: language:', language);
    const fontFamily = this.rtlFontFontLanguages.includes(language) ? FontFamily.RTLFont : FontFamily.LTRFont;
    // Going from 'en' to 'de' keeps LTRFont, so nothing is announced; going on to 'he' is.
    if (fontFamily === this.fontFamily) {
      Log.debug(TAG, `setFontFamily: fontFamily: ${fontFamily} is already being used`);
      return fontFamily;
    }
    this.fontFamily = fontFamily;
    Log.debug(TAG, 'setFontFamily: changing fontFamily to', fontFamily);
    // The field is already changed here, so a listener that calls getFontStyles gets the new
    // faces.
    this.notify(FontManagerEvent.FontFamilyChanged, {fontFamily});
    return fontFamily;
  }

  getFontFamily(): FontFamily {
    return this.fontFamily;
  }

  getFontStyles(): FaceNames {
    return this.fontStyles[this.fontFamily];
  }

  initializeFontStyles(): Record<FontFamily, FaceNames> {
    // Both tables are built up front, so a switch of family only selects another one, and a
    // missing mapping throws in the constructor rather than at drawing time.
    return {
      [FontFamily.LTRFont]: this.getFontStylesForFamily(FontFamily.LTRFont),
      [FontFamily.RTLFont]: this.getFontStylesForFamily(FontFamily.RTLFont),
    };
  }

  getFontStylesForFamily(family: FontFamily): FaceNames {
    const face = (style: FontStyle) => this.getFontFaceName(style, family);
    return {
      [FontStyle.Light]: face(FontStyle.Light),
      [FontStyle.Regular]: face(FontStyle.Regular),
      [FontStyle.Medium]: face(FontStyle.Medium),
      [FontStyle.SemiBold]: face(FontStyle.SemiBold),
      [FontStyle.Bold]: face(FontStyle.Bold),
      [FontStyle.ExtraBold]: face(FontStyle.ExtraBold),
      [FontStyle.ExtraCondensed]: face(FontStyle.ExtraCondensed),
    };
  }

  getFontMeta(family: FontFamily): FontMeta {
    return fontMaps[family === FontFamily.RTLFont ? family : FontFamily.LTRFont];
  }

  getFontMapping(family: FontFamily, style: FontStyle): FontMapping {
    const mapping: FontMapping | undefined = this.getFontMeta(family).styles[style];
    if (!mapping) throw new Error(`No font mapping for family ${family}, style: ${style}`);
    return mapping;
  }

  getFontFaceName(style: FontStyle, family = this.fontFamily): string {
    // The same style can give different names: for LTRFont, ExtraBold is 'LTRFont-ExtraBold' as a
    // file but 'FiraSans-Bold' as a face.
    return this.namesFiles ? this.getFileName(style, family) : this.getFontMapping(family, style).family;
  }

  getFileName(style: FontStyle, family: FontFamily): string {
    return this.getFontMapping(family, style).file;
  }
}

registerFaces();
export const fontManager = new FontManager(i18n.language);
provideUpperLayers({setFontFamily: language => fontManager.setFontFamily(language)});

/** The face to draw with; style sheets of browsers need the name in quotes. */
export function getFont(style: FontStyle): string {
  const face = fontManager.getFontStyles()[style];
  return isWeb ? `'${face}'` : face;
}
