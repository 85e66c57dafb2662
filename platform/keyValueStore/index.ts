import {openKeyValueStore} from './openKeyValueStore';

export type {KeyValueStore} from './KeyValueStore';

/** What belongs to the application; a logout empties it. */
export const keyValueStore = openKeyValueStore('app');

/** What belongs to the device and outlives every logout. */
export const deviceStore = openKeyValueStore('device');
