import {Error, mapNativeError} from '@/foundation/core/errors';
import type {NativePlayerFailure} from '@/platform/player/NativePlayerModule';

/** A refusal of the host's player, typed by the number that the player gave. */
export class NativePlayerError extends Error {
  constructor(
    readonly errorCode: number,
    message?: string,
    extra?: unknown,
  ) {
    super(mapNativeError(errorCode).type, message, undefined, extra);
  }
}

const isNativeFailure = (failure: unknown): failure is NativePlayerFailure =>
  typeof failure === 'object' && failure !== null && 'userInfo' in failure && !!failure.userInfo;

export const toNativePlayerError = (failure: unknown): unknown => {
  if (!isNativeFailure(failure)) return failure;
  const {errorCode, message, extra} = failure.userInfo;
  return new NativePlayerError(errorCode, message, extra).setUnderlyingError(failure);
};
