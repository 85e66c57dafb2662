/*
 * Shows an Android toast; 'long' selects the longer of two durations.
 */
import {ToastAndroid} from 'react-native';

export const showSystemToast = (text: string, length: 'long' | 'short'): void =>
  ToastAndroid.show(text, length === 'long' ? ToastAndroid.LONG : ToastAndroid.SHORT);
