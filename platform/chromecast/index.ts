/*
 * Picks the host's cast sender once, when the module loads, and falls back to an object whose
 * operations all reject, so callers need no check of their own for its presence.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {hostModule} from '@/platform/hostModule';
import type {NativeChromecastModule} from './NativeChromecastModule';

export * from './NativeChromecastModule';

/**
 * Being async, it rejects rather than throws, so the error arrives on the promise like any other
 * failed operation.
 */
const refuse = async (): Promise<never> => {
  throw new Error(ErrorType.NotSupported, 'This device cannot cast');
};

const withoutSender: NativeChromecastModule = {
  getDevices: refuse,
  getConnectionDetails: refuse,
  connectDevice: refuse,
  disconnectAllDevices: refuse,
  castMedia: refuse,
  play: refuse,
  pause: refuse,
  seek: refuse,
  getVolume: refuse,
  setVolume: refuse,
  setAudioTrack: refuse,
  setSubtitleTrack: refuse,
  getAudioTracks: refuse,
  getSubtitleTracks: refuse,
  stop: refuse,
  unblockPC: refuse,
};

export const nativeChromecastModule: NativeChromecastModule =
  hostModule<NativeChromecastModule>('ChromecastModule') ?? withoutSender;
