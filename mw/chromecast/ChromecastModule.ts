import {nativeChromecastModule, type NativeChromecastModule} from '@/platform/chromecast';
import {getNativeConnectionDetails, type ConnectionDetails} from './connectionState';

type PassedThrough = Omit<NativeChromecastModule, 'getConnectionDetails'>;

const settle = async (step: () => Promise<unknown>): Promise<void> => {
  try {
    await step();
  } catch {
    // The session ends in any case: there may have been nothing to stop.
  }
};

export const makeChromecastModule = (host: NativeChromecastModule) =>
  ({
    getDevices: () => host.getDevices(),
    getConnectionDetails: (): Promise<ConnectionDetails> =>
      getNativeConnectionDetails(() => host.getConnectionDetails()),
    connectDevice: deviceId => host.connectDevice(deviceId),
    disconnectAllDevices: () => host.disconnectAllDevices(),
    /** Ends what plays on the receiver and the session. Never fails. */
    async teardown(): Promise<void> {
      await settle(() => host.stop());
      await settle(() => host.disconnectAllDevices());
    },
    castMedia: customData => host.castMedia(customData),
    play: () => host.play(),
    pause: () => host.pause(),
    seek: offset => host.seek(offset),
    getVolume: () => host.getVolume(),
    setVolume: volume => host.setVolume(volume),
    setAudioTrack: trackId => host.setAudioTrack(trackId),
    setSubtitleTrack: trackId => host.setSubtitleTrack(trackId),
    getAudioTracks: () => host.getAudioTracks(),
    getSubtitleTracks: () => host.getSubtitleTracks(),
    stop: () => host.stop(),
    unblockPC: () => host.unblockPC(),
  }) satisfies PassedThrough & Record<string, unknown>;

/** The application's one way to the cast sender. */
export const ChromecastModule = makeChromecastModule(nativeChromecastModule);
