/** The application's package carries the icon font. */
export const registerGlyphFont = (_family: string): void => {};
