import {Log} from '@/foundation/core/log';
import {actionsByKey, actionsByKeyCode} from './keyMap';

/** The part of the television's own interface that knows its remote control. */
export interface TizenInput {
  getSupportedKeys(): {name: string; code: number}[];
  registerKeyBatch(names: string[], onSuccess: () => void, onError: (error: unknown) => void): void;
}

const TAG = 'registerTizenKeys';

/** These always come, and are refused when asked for. */
const given = /^(Arrow|Enter|Back)/;

const findInput = (): TizenInput | undefined =>
  (globalThis as {tizen?: {tvinputdevice?: TizenInput}}).tizen?.tvinputdevice;

/** A Tizen set keeps digits, channel and media keys to itself until they are asked for. */
export const registerTizenKeys = (input = findInput()): void => {
  const fail = (error: unknown) => Log.error(TAG, 'Only arrows, OK and Back will come', error);
  if (!input) return fail('tizen.tvinputdevice is not defined');
  try {
    const known = input
      .getSupportedKeys()
      .filter(({name, code}) => !given.test(name) && (name in actionsByKey || code in actionsByKeyCode));
    input.registerKeyBatch(
      known.map(({name}) => name),
      () => {},
      fail,
    );
  } catch (error) {
    fail(error);
  }
};
