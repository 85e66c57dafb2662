import file from 'country-flag-emoji-polyfill/dist/TwemojiCountryFlags.woff2?url';

export const flagFont = 'BabelStoneFlags';

let isRegistered = false;

/** Many televisions have no flags of their own. The browser loads the file when the first one is drawn. */
export function registerFlagFont(): void {
  if (isRegistered) return;
  isRegistered = true;
  document.fonts.add(new FontFace(flagFont, `url("${file}")`, {unicodeRange: 'U+1F1E6-1F1FF'}));
}
