import {Error, ErrorType} from '@/foundation/core/errors';
import {hostModule} from '@/platform/hostModule';
import type {NativePlayerModule} from './NativePlayerModule';

export const findHostPlayer = async (): Promise<NativePlayerModule> => {
  const module = hostModule<NativePlayerModule>('NativePlayerModule');
  if (!module) throw new Error(ErrorType.PlaybackSourceError, 'This host has no video player');
  return module;
};
