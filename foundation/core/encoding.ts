import {md5 as md5Bytes} from '@noble/hashes/legacy.js';
import {bytesToHex, utf8ToBytes} from '@noble/hashes/utils.js';
import {Base64} from 'js-base64';

/** Base64 of the text's UTF-8 bytes. */
export const encode = (text: string): string => Base64.encode(text);
export const decode = (encoded: string): string => Base64.decode(encoded);

/** Base64 of the record's JSON text. */
export const encodeObject = (record: object): string => encode(JSON.stringify(record));

/** Hexadecimal. */
export const md5 = (text: string): string => bytesToHex(md5Bytes(utf8ToBytes(text)));

/** A signed number of 32 bits, the same in every run. */
export const int32Hash = (text: string): number =>
  utf8ToBytes(text).reduce((hash, byte) => (Math.imul(hash, 31) + byte) | 0, 0);
