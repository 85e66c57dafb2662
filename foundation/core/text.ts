/** Between two facts of one line. */
export const DOT_SEPARATOR = '•';

// A word also begins where the case changes: at "G" in "ageGroup" and in "TVGuidelines".
const words = /\p{Lu}+(?!\p{Ll})\p{N}*|\p{Lu}?[^\P{L}\p{Lu}]+\p{N}*|\p{N}+/gu;

/** "TV Guidelines" becomes "tvGuidelines". */
export const camelCase = (text: string): string =>
  (text.match(words) ?? [])
    .map((word, index) => {
      const lower = word.toLowerCase();
      return index === 0 ? lower : lower.charAt(0).toUpperCase() + lower.slice(1);
    })
    .join('');

/** Keeps a text on one line. */
export const insertHardSpaces = (text: string): string => text.replaceAll(' ', '\u00A0');

export const intoBrackets = (text: string): string => `(${text})`;

const units = ['B', 'kB', 'MB', 'GB', 'TB'];

/** "1.4 GB": one decimal from kilobytes on, unless it is 0. */
export const formatSize = (bytes: number): string => {
  let size = Math.max(0, bytes);
  let unit = 0;
  while (unit < units.length - 1 && Math.round(size * 10) >= 10_000) {
    size /= 1000;
    unit++;
  }
  return `${Math.round(size * 10) / 10} ${units[unit]}`;
};
