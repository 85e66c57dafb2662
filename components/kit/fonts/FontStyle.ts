/**
 * The string values are the keys under which the font maps are looked up.
 */
export enum FontStyle {
  Light = 'light',
  Regular = 'regular',
  Medium = 'medium',
  SemiBold = 'semiBold',
  Bold = 'bold',
  ExtraBold = 'extraBold',
  ExtraCondensed = 'extraCondensed',
}

export enum FontFamily {
  LTRFont = 'LTRFont',
  RTLFont = 'RTLFont',
}
