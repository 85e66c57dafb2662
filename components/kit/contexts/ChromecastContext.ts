/*
 * Defines the context through which screens share the state and the commands of casting, and
 * derives from it which cast control is to be seen. The three hooks at the end test separate sets
 * of connection states, so at most one of them returns true at a time. Layout code relies on them
 * to reserve room at the bottom of a screen.
 */
import {createContext, useContext} from 'react';
import type {ErrorPopupData} from '@/components/kit/popups';
import {doNothing} from '@/foundation/core/functions';
import {ChromecastConnectionState, type ContentType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import type {CastDevice} from '@/platform/chromecast';

/** What the cast controls of all screens share. */
export type ChromecastContextValue = {
  media?: MediaObject | undefined;
  /** The media most recently set, also after `media` was cleared. */
  getRecentMedia: () => MediaObject | undefined;
  setMediaContext: (media: MediaObject | undefined) => void;
  /** The programme now on a cast channel. */
  event?: EventObject | undefined;
  playbackLimitations?: PlaybackLimitations | undefined;
  availableDevices: readonly CastDevice[];
  isDeviceListPopupVisible: boolean;
  showDeviceListPopup: () => void;
  hideDeviceListPopup: () => void;
  isDisconnectPopupVisible: boolean;
  showDisconnectPopup: () => void;
  hideDisconnectPopup: () => void;
  /**
   * Carries the state before the present one as well, so a consumer can tell from where a change
   * came; the hooks below read `current` alone.
   */
  connectionState: {current: ChromecastConnectionState; previous: ChromecastConnectionState};
  /** Casts the current media from the position once there is a connection. */
  castAfterConnecting: (position: number) => void;
  clearCastAfterConnectingRequest: () => void;
  currentDevice: CastDevice | null;
  castMedia: (media: MediaObject, position: number, contentType?: ContentType) => void;
  isPaused: boolean;
  isChromecastConnected: boolean;
  stopCastingMedia: () => void;
  /** Height of the mini remote at the bottom, as it reported itself. */
  remoteControlHeight: number;
  /**
   * While the height is 0, `useTabBarDimensions` falls back to the height of the status bar.
   */
  setRemoteControlHeight: (height: number) => void;
  popupError: ErrorPopupData | null;
  hideErrorPopup: () => void;
  chromecastUIHidden: boolean;
  showChromecastUI: () => void;
  hideChromecastUI: () => void;
};

const {Disconnected, Connecting, Connected, MediaConnecting, MediaConnected} = ChromecastConnectionState;

/**
 * Used where no provider stands above: the commands do nothing, and being disconnected without
 * devices makes all three hooks below return false.
 */
export const ChromecastContext = createContext<ChromecastContextValue>({
  getRecentMedia: () => undefined,
  setMediaContext: doNothing,
  availableDevices: [],
  isDeviceListPopupVisible: false,
  showDeviceListPopup: doNothing,
  hideDeviceListPopup: doNothing,
  isDisconnectPopupVisible: false,
  showDisconnectPopup: doNothing,
  hideDisconnectPopup: doNothing,
  connectionState: {current: Disconnected, previous: Disconnected},
  castAfterConnecting: doNothing,
  clearCastAfterConnectingRequest: doNothing,
  currentDevice: null,
  castMedia: doNothing,
  isPaused: false,
  isChromecastConnected: false,
  stopCastingMedia: doNothing,
  remoteControlHeight: 0,
  setRemoteControlHeight: doNothing,
  popupError: null,
  hideErrorPopup: doNothing,
  chromecastUIHidden: false,
  showChromecastUI: doNothing,
  hideChromecastUI: doNothing,
});
ChromecastContext.displayName = 'ChromecastContext';

/**
 * The state alone is not enough, as a device must be listed too: `Disconnected` gives false with
 * no devices and true with one, and `Connected` behaves the same.
 */
export const useIsChromecastFloatingButtonVisible = (): boolean => {
  const {connectionState, availableDevices} = useContext(ChromecastContext);
  return [Connected, Disconnected].includes(connectionState.current) && availableDevices.length > 0;
};

/**
 * The device list plays no part here, so the remote stays visible even if the list becomes empty
 * during playback.
 */
export const useIsChromecastRemoteControlVisible = (): boolean =>
  useContext(ChromecastContext).connectionState.current === MediaConnected;

/**
 * Covers the two states in which a connection is still being made, whatever the device list holds:
 * `MediaConnecting` with no devices gives true.
 */
export const useIsChromecastStatusBarVisible = (): boolean =>
  [Connecting, MediaConnecting].includes(useContext(ChromecastContext).connectionState.current);
