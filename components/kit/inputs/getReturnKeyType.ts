/*
 * Chooses the keyboard's return key: `search` comes before any difference between platforms.
 */
import type {ReturnKeyTypeOptions} from 'react-native';
import {isIOS} from '@/foundation/platform';

export function getReturnKeyType(type?: string): ReturnKeyTypeOptions {
  if (type === 'search') return 'search';
  return isIOS ? 'default' : 'done';
}
