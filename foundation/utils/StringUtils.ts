/*
 * Turns human-written text into key-like forms, and cuts or recases text. Both human-case methods
 * go through one routine, which logs a warning and gives an empty text when it is handed something
 * other than a string.
 */
import {Log} from '@/foundation/core/log';

const withoutHumanCase = (tag: string, text: unknown, separator: string): string => {
  // A whole run of whitespace becomes one separator, at the ends too: " a " gives "_a_".
  if (typeof text === 'string') return text.replace(/\s+/g, separator).toLowerCase();
  Log.warn(tag, `Text parameter was expected to be of type string, but it is of type ${typeof text}.`);
  return '';
};

export class StringUtils {
  public static isString(value: unknown): value is string {
    return typeof value === 'string';
  }

  public static lowerFirst(text: string): string {
    return text.charAt(0).toLowerCase() + text.slice(1);
  }

  /** "My  List" becomes "my_list". */
  public static humanCaseToSnakeCase(text: string): string {
    return withoutHumanCase('humanCaseToSnakeCase', text, '_');
  }

  /** "My  List" becomes "mylist". */
  public static humanCaseToOneWord(text: string): string {
    return withoutHumanCase('humanCaseToOneWord', text, '');
  }

  public static chunkString(text: string, size: number): string[] {
    // Rounding up keeps the short rest: 5 characters by 2 give 3 chunks, the last with one
    // character.
    return Array.from({length: Math.ceil(text.length / size)}, (_, index) =>
      text.slice(index * size, (index + 1) * size),
    );
  }
}
