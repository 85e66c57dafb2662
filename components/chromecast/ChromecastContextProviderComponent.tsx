/*
 * Connects a CastSession to React and publishes it as the chromecast context. The snapshot of the
 * session is merged with state that lives here: the popups, the hidden flag and the height of the
 * remote control. Effects listen to the device while mounted, refresh the devices every minute and
 * synchronize whenever the app is active.
 */
import {useEffect, useMemo, useState, useSyncExternalStore, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ChromecastContext, type ChromecastContextValue} from '@/components/kit/contexts';
import {useErrorPopup} from '@/components/kit/popups';
import {DateUtils} from '@/foundation/core/dates';
import {ChromecastConnectionState} from '@/foundation/domain';
import {
  useAppState,
  useChangeEffect,
  useFunction,
  useInterval,
  useLazyValue,
  useToggle,
} from '@/foundation/hooks';
import {CastSession} from './CastSession';

/**
 * The states in which a receiver is at hand; Connecting does not count yet.
 */
const {Connected, MediaConnected, MediaConnecting} = ChromecastConnectionState;

/** Offers the cast session, and the state of its popups, to all screens. */
export const ChromecastContextProviderComponent = ({children}: {children?: ReactNode}) => {
  const {t} = useTranslation();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  // The session reports a key, which is translated here, so it needs no access to the language.
  const onError = useFunction((key: string) => showError(t(key)));
  const session = useLazyValue(() => new CastSession(onError));
  const state = useSyncExternalStore(session.subscribe, session.getState);
  const [isDeviceListPopupVisible, deviceList] = useToggle();
  const [isDisconnectPopupVisible, disconnectPopup] = useToggle();
  const [chromecastUIHidden, hiding] = useToggle();
  const [remoteControlHeight, setRemoteControlHeight] = useState(0);

  // The function that listen() answers becomes the cleanup of the effect.
  useEffect(() => session.listen(), [session]);
  useInterval(session.refreshDevices, DateUtils.msInMin);
  const isActive = useAppState() === 'active';
  useEffect(() => {
    // Needed on coming back, because the session does not ask for the details when it resumes from
    // the background.
    if (isActive) void session.synchronize();
  }, [isActive, session]);
  useChangeEffect(() => isActive && session.refreshDevices(), [isActive]);

  const showDeviceListPopup = useFunction(async () => {
    // Uses the list just fetched rather than the rendered one. With no device, or after a failed
    // lookup, the popup stays closed.
    if ((await session.refreshDevices()).length > 0) deviceList.on();
  });

  const value = useMemo<ChromecastContextValue>(
    () => ({
      ...state,
      getRecentMedia: session.getRecentMedia,
      setMediaContext: session.setMediaContext,
      castAfterConnecting: session.castAfterConnecting,
      // Clearing is the same as asking for position 0, the value the session starts with.
      clearCastAfterConnectingRequest: () => session.castAfterConnecting(0),
      castMedia: session.castMedia,
      stopCastingMedia: session.stopCastingMedia,
      isChromecastConnected: [Connected, MediaConnected, MediaConnecting].includes(
        state.connectionState.current,
      ),
      isDeviceListPopupVisible,
      showDeviceListPopup,
      hideDeviceListPopup: deviceList.off,
      isDisconnectPopupVisible,
      showDisconnectPopup: disconnectPopup.on,
      hideDisconnectPopup: disconnectPopup.off,
      remoteControlHeight,
      setRemoteControlHeight,
      popupError: error ?? null,
      hideErrorPopup: onCloseErrorPopup,
      chromecastUIHidden,
      showChromecastUI: hiding.off,
      hideChromecastUI: hiding.on,
    }),
    [
      state,
      session,
      isDeviceListPopupVisible,
      showDeviceListPopup,
      deviceList,
      isDisconnectPopupVisible,
      disconnectPopup,
      remoteControlHeight,
      error,
      onCloseErrorPopup,
      chromecastUIHidden,
      hiding,
    ],
  );
  return <ChromecastContext value={value}>{children}</ChromecastContext>;
};
ChromecastContextProviderComponent.displayName = 'ChromecastContextProviderComponent';
