/*
 * Ties the cast context to everything the sender sees: the device list, the error popup, the
 * status bar, the floating button, the volume and disconnect popup, and the remote with its
 * language and parental popups. Connection, device and media are read from the context, while
 * volume, blocking and the open popup are kept here. User actions go down as `ChromecastModule`
 * calls, and the receiver's events come back through `useReceiverEvent` and `useReceiverTracks` to
 * correct the local state.
 */
import {memo, useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ChromecastRemoteControl} from '@/components/chromecast/remote/ChromecastRemoteControl';
import {ChromecastContext} from '@/components/kit/contexts';
import {useUnlockModal} from '@/components/kit/parentalControl';
import {ErrorPopup} from '@/components/kit/popups';
import {LanguageSelectionPopup} from '@/components/player/languages/LanguageSelectionPopup';
import {Log} from '@/foundation/core/log';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {useLazyEffect} from '@/foundation/hooks';
import {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import type {CastDevice} from '@/platform/chromecast/NativeChromecastModule';
import {ChromecastButton} from './ChromecastButton';
import {ChromecastMoreActionsPopup} from './ChromecastMoreActionsPopup';
import {ChromecastParentalPopup} from './ChromecastParentalPopup';
import {ChromecastStatusBar} from './ChromecastStatusBar';
import {DeviceSelectionPopup} from './DeviceSelectionPopup';
import {send, useReceiverEvent} from './receiver';
import {useReceiverTracks} from './useReceiverTracks';

const TAG = 'ChromecastController';
const {Disconnected, Connected, MediaConnected} = ChromecastConnectionState;

/** The sender's side of casting: choosing a receiver, and controlling what it plays. */
export const ChromecastController = memo(function ChromecastController() {
  const {t} = useTranslation();
  const cast = useContext(ChromecastContext);
  const {currentDevice, availableDevices, media} = cast;
  const state = cast.connectionState.current;
  const {renderModal: renderUnlockModal, authorizeWithAdultProfile} = useUnlockModal();
  const audio = useReceiverTracks(ChromecastEvent.AudioLanguagesChanged, ChromecastModule.setAudioTrack);
  const subtitles = useReceiverTracks(ChromecastEvent.SubtitlesChanged, ChromecastModule.setSubtitleTrack);
  // One value for both popups means that the language and the parental popup cannot be open
  // together.
  const [popup, setPopup] = useState<'language' | 'parental'>();
  // The name of the device just picked, shown before the context has a current device. It takes
  // precedence over the context's name until a failed connection or a disconnect clears it.
  const [chosenName, setChosenName] = useState<string>();
  const [volume, setVolume] = useState(0);
  const [isBlocked, setBlocked] = useState(false);

  // The volume is asked for when the state turns to `Connected`; later changes arrive as
  // `VolumeChanged` events. If the request fails, `send` logs it and the old volume stays.
  useLazyEffect(() => {
    if (state === Connected) send(ChromecastModule.getVolume().then(setVolume));
  }, [state]);
  useReceiverEvent(ChromecastEvent.VolumeChanged, report => setVolume(report.volume));
  useReceiverEvent(ChromecastEvent.MediaPlaybackBlocked, ({blocked}) => {
    Log.info(TAG, `Playback blocked by parental control. blocked: ${blocked}`);
    setBlocked(blocked);
  });

  // Closes the list and shows the name at once, without waiting for the connection. A failure
  // takes the name away again, so the status bar does not go on naming a device that was never
  // reached.
  const connect = ({id, name}: CastDevice) => {
    cast.hideDeviceListPopup();
    setChosenName(name);
    ChromecastModule.connectDevice(id).catch((error: unknown) => {
      Log.error(TAG, 'Cannot connect to device:', id, error);
      setChosenName(undefined);
    });
  };
  // Closing the list without a choice also drops the request to cast after connecting. `connect`
  // leaves that request in place, because the connection it starts is what the request waits for.
  const giveUpChoosing = () => {
    cast.clearCastAfterConnectingRequest();
    cast.hideDeviceListPopup();
  };
  // The chosen name goes immediately, whether or not the disconnect succeeds; a failure is only
  // logged.
  const disconnect = () => {
    ChromecastModule.disconnectAllDevices().catch((error: unknown) => {
      Log.error(TAG, 'Cannot disconnect device:', currentDevice?.id, error);
    });
    setChosenName(undefined);
  };
  // Stores the new volume before the receiver has answered, so the slider stays where the user put
  // it. A later `VolumeChanged` report overwrites it.
  const changeVolume = (next: number) => {
    setVolume(next);
    send(ChromecastModule.setVolume(next));
  };
  // The order matters: the receiver is unblocked only after an adult profile has been authorised,
  // and the local flag falls only after the receiver has accepted. A rejection at either step
  // lands in the catch and leaves `isBlocked` true.
  const unblock = async () => {
    try {
      await authorizeWithAdultProfile();
      await ChromecastModule.unblockPC();
      setBlocked(false);
    } catch (error) {
      Log.info(TAG, 'Playback stays blocked:', error);
    }
  };
  const closePopup = () => setPopup(undefined);

  // Has to stay below the hooks, since returning before them would change how many run when the
  // flag flips.
  if (cast.chromecastUIHidden) return null;
  const deviceName = chosenName ?? currentDevice?.name;

  // The button needs a current device or at least one available. It opens the device list when
  // disconnected and the disconnect popup otherwise. That popup sits outside the `MediaConnected`
  // branch because the button and the remote both open it. The unlock modal is inside the branch,
  // next to the parental popup whose choice starts `unblock`.
  return (
    <>
      <DeviceSelectionPopup
        visible={cast.isDeviceListPopupVisible}
        devices={availableDevices}
        onDeviceChanged={connect}
        onClose={giveUpChoosing}
      />
      <ErrorPopup error={cast.popupError} onClose={cast.hideErrorPopup} />
      {!!deviceName && <ChromecastStatusBar connectionState={state} deviceName={deviceName} />}
      {(currentDevice || availableDevices.length > 0) && (
        <ChromecastButton
          connectionState={state}
          onPress={state === Disconnected ? cast.showDeviceListPopup : cast.showDisconnectPopup}
        />
      )}
      {currentDevice && (
        <ChromecastMoreActionsPopup
          visible={cast.isDisconnectPopupVisible}
          device={currentDevice}
          currentVolume={volume}
          onVolumeChanged={changeVolume}
          onDeviceDisconnected={disconnect}
          onClose={cast.hideDisconnectPopup}
        />
      )}
      {currentDevice && media && state === MediaConnected && (
        <>
          <ChromecastRemoteControl
            media={media}
            event={cast.event}
            playbackLimitations={cast.playbackLimitations}
            paused={cast.isPaused}
            pcBlocked={isBlocked}
            onStopMediaSending={cast.stopCastingMedia}
            onDisconnectPopupOpen={cast.showDisconnectPopup}
            onLanguagePopupOpen={() => setPopup('language')}
            onShowPCPopup={() => setPopup('parental')}
          />
          <LanguageSelectionPopup
            visible={popup === 'language'}
            title={t('chromecast.languageSelection.title')}
            audio={audio.tracks}
            subtitles={subtitles.tracks}
            selectedAudio={audio.selected}
            selectedSubtitle={subtitles.selected}
            onAudioSelected={audio.select}
            onSubtitlesSelected={subtitles.select}
            onClose={closePopup}
          />
          <ChromecastParentalPopup
            visible={popup === 'parental'}
            onProfileSelect={unblock}
            onStopPlayback={cast.stopCastingMedia}
            onClose={closePopup}
          />
          {renderUnlockModal()}
        </>
      )}
    </>
  );
});
