/*
 * Checks that validatePIN accepts exactly four digits from 0 to 9 and throws for other lengths,
 * letters, whitespace and other scripts.
 */
import {expect, it} from 'vitest';
import {validatePIN} from './validatePIN';

it('a PIN is four digits', () => {
  const isValid = (pin: string) => {
    try {
      validatePIN(pin);
      return true;
    } catch {
      return false;
    }
  };
  const pins = ['0000', '1234', '', '123', '12345', '12a4', ' 1234', '1234\n', '١٢٣٤'];
  expect(pins.filter(isValid)).toEqual(['0000', '1234']);
});
