import type {NativeActionPayload} from '@/foundation/nativeActions/NativeActions';
import {isTizen} from '@/foundation/platform';
import {listenToKeys} from './listenToKeys';
import {registerTizenKeys} from './registerTizenKeys';

/** Hands over every press of the remote control; answers the way to stop. */
export const listenToRemoteControl = (onAction: (event: NativeActionPayload) => void): (() => void) => {
  if (isTizen) registerTizenKeys();
  return typeof window === 'undefined' ? () => {} : listenToKeys(onAction);
};
