import {ErrorType, toError} from '@/foundation/core/errors';
import {findHostPlayer} from './hostPlayer';
import type {NativePlayerModule} from './NativePlayerModule';

let player: Promise<NativePlayerModule> | undefined;

/** The host's video player, found at its first use. */
export const getPlayerModule = (): Promise<NativePlayerModule> =>
  (player ??= findHostPlayer().catch((error: unknown) => {
    // It may be there the next time, when its code had not come through.
    player = undefined;
    throw toError(error, ErrorType.NetworkRequestFailed);
  }));

/** For tests: puts another player in the host's place. */
export const setPlayerModule = (module: NativePlayerModule): void => {
  player = Promise.resolve(module);
};
