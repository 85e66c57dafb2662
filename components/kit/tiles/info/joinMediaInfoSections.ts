import {addDirectionalUnicode} from '@/components/kit/fonts';
import {DOT_SEPARATOR} from '@/foundation/core/text';

export type JoinPosition = 'none' | 'before' | 'after';

/** One line of metadata: the parts with a spaced dot between them, and before or after them where more follows. */
export function joinMediaInfoSections(
  sections: readonly string[],
  spaces = 1,
  position: JoinPosition = 'none',
  separator = DOT_SEPARATOR,
): string {
  const gap = ' '.repeat(spaces) + separator + ' '.repeat(spaces);
  const line = sections.map(addDirectionalUnicode).join(gap);
  if (!sections.length || position === 'none') return line;
  return position === 'before' ? gap + line : line + gap;
}
