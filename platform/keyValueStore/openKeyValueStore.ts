/*
 * Separates stores by prefix: in `device`, the key `uniqueId` becomes `device:uniqueId`.
 */
import {browserKeyValueStore} from './browserKeyValueStore';
import type {KeyValueStore} from './KeyValueStore';

export const openKeyValueStore = (name: string): KeyValueStore => browserKeyValueStore(`${name}:`);
