import {modulo} from '@/foundation/utils';

/** Past either end the list begins again. */
export const calculateWrapAroundIndex = (length: number, index: number): number => modulo(index, length);

/** -1 where there is no item. */
export const calculateIndex = (length: number, index: number, wrapAround = true): number => {
  if (wrapAround) return calculateWrapAroundIndex(length, index);
  return index >= 0 && index < length ? index : -1;
};
