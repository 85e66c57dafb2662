import {hostModule} from '@/platform/hostModule';
import {browserKeyValueStore} from './browserKeyValueStore';
import type {KeyValueStore} from './KeyValueStore';

export type {KeyValueStore};

/** What belongs to the application; a logout empties it. */
export const keyValueStore = hostModule<KeyValueStore>('KeyValueStore') ?? browserKeyValueStore('app:');

/** What belongs to the device and outlives every logout: only the browser's layer has to keep such things. */
export const deviceStore = browserKeyValueStore('device:');
