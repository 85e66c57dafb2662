import {randomBytes} from './randomBytes';

/** Version 4. Unlike the browser's own it also serves pages without a secure origin. */
export const randomUuid = (random = randomBytes(16)): string => {
  const digits = Array.from(random, (byte, index) => {
    const marked = index === 6 ? (byte & 0x0f) | 0x40 : index === 8 ? (byte & 0x3f) | 0x80 : byte;
    return marked.toString(16).padStart(2, '0');
  }).join('');
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})(.{12})/, '$1-$2-$3-$4-$5');
};
