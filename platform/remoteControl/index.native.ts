import {DeviceEventEmitter} from 'react-native';
import type {NativeActionPayload} from '@/foundation/nativeActions/NativeActions';

/** Hands over every press of the remote control, as the host sends it; answers the way to stop. */
export const listenToRemoteControl = (onAction: (event: NativeActionPayload) => void): (() => void) => {
  const subscription = DeviceEventEmitter.addListener('nativeAction', onAction);
  return () => subscription.remove();
};
