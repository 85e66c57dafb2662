import {decode, encode} from 'js-base64';

/** Base64 of the text's UTF-8 bytes. */
export {decode, encode};

/** Base64 of the record's JSON text. */
export const encodeObject = (record: object): string => encode(JSON.stringify(record));

/** A signed number of 32 bits, the same in every run. */
export const int32Hash = (text: string): number =>
  new TextEncoder().encode(text).reduce((hash, byte) => (Math.imul(hash, 31) + byte) | 0, 0);
