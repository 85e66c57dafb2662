import {Error, ErrorType} from '@/foundation/core/errors';
import {networkInfo} from '@/foundation/device/networkInfo';

/**
 * Sends what may move money. Without a connection nothing goes out, and the failure is a plain no. A connection that
 * breaks on the way leaves the outcome unknown.
 */
export async function sendPayment<T>(send: () => Promise<T>): Promise<T> {
  const state = await networkInfo.fetch().catch(() => undefined);
  const wasOnline = state?.isConnected && state.isInternetReachable;
  try {
    return await send();
  } catch (error) {
    if (!wasOnline || !(error instanceof Error) || error.type !== ErrorType.NetworkNoConnection) throw error;
    throw new Error(ErrorType.NetworkRequestFailed, error.message).setUnderlyingError(error);
  }
}

const lostAnswers = new Set([ErrorType.NetworkRequestFailed, ErrorType.HttpTimeout, ErrorType.ParsingError]);

/** What must be known before anything is paid. If its answer is lost, that says nothing of a payment. */
export async function readBeforePayment<T>(read: Promise<T>): Promise<T> {
  try {
    return await read;
  } catch (error) {
    if (!(error instanceof Error) || !lostAnswers.has(error.type)) throw error;
    throw new Error(ErrorType.UnknownError, error.message).setUnderlyingError(error);
  }
}
