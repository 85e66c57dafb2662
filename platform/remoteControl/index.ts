import type {NativeActionPayload} from '@/foundation/nativeActions/NativeActions';
import {listenToKeys} from './listenToKeys';

/** Hands over every press of the remote control; answers the way to stop. */
export const listenToRemoteControl = (onAction: (event: NativeActionPayload) => void): (() => void) =>
  typeof window === 'undefined' ? () => {} : listenToKeys(onAction);
