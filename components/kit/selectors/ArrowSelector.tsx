/*
 * Turns a list of values and an index into a text and two step actions, drawn by a view that is
 * chosen once per platform. The index is not kept here: a press reports the neighbouring one, and
 * the text changes when the owner passes it back.
 */
import {isMobile} from '@/foundation/platform';
import {ArrowSelectorGrosso} from './ArrowSelectorGrosso';
import {ArrowSelectorPiccolo} from './ArrowSelectorPiccolo';
import type {ArrowSelectorProps} from './ArrowSelectorProps';

const SelectorView = isMobile ? ArrowSelectorPiccolo : ArrowSelectorGrosso;

/** Steps through a list of values with an arrow on either side. */
export function ArrowSelector<Value>({
  availableValues,
  index,
  onChangeIndex,
  valueToString,
  suffix,
  disabled = false,
  ...viewProps
}: ArrowSelectorProps<Value>) {
  // Of three values, index 0 turns off the left arrow and index 2 the right one. An empty list
  // with index 0 turns off both, as 0 >= -1.
  const leftDisabled = disabled || index <= 0;
  const rightDisabled = disabled || index >= availableValues.length - 1;
  const value = availableValues[index];
  const plainText = typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  // An empty string from valueToString is kept; only undefined falls back to the plain text, such
  // as "5 min" for 5 with the suffix "min". An index outside the list gives an empty text without
  // a suffix.
  const ownText = value === undefined ? '' : valueToString?.(value);
  return (
    <SelectorView
      {...viewProps}
      {...{disabled, leftDisabled, rightDisabled}}
      text={ownText ?? (suffix ? `${plainText} ${suffix}` : plainText)}
      onLeftPress={() => !leftDisabled && onChangeIndex(index - 1)}
      onRightPress={() => !rightDisabled && onChangeIndex(index + 1)}
    />
  );
}
ArrowSelector.displayName = 'ArrowSelector';
