/*
 * Connects a player's tracks with the popup and with the remote control. The observer reports
 * track lists into info, from which the popup and the two key functions on the ref take their
 * choices. A selection goes to the player and is not written into info; the mark moves when the
 * observer reports again. The popup is mounted only while it is open and info is there.
 */
import {memo, useImperativeHandle, useState, type Ref} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {Player} from '@/mw/playback/Player';
import {isCcTrack, type Track} from '@/mw/playback/tracks/tracks';
import {LanguageSelectionPopup} from './LanguageSelectionPopup';
import type {PlayerTracksInfo} from './PlayerTracksInfo';
import {PlayerTracksObserver} from './PlayerTracksObserver';
import {getNextAudioTrack, getToggledCcTrack} from './trackChoices';

const TAG = 'PlayerLanguageController';

export interface PlayerLanguageControllerHandle {
  setNextAudioTrack: () => void;
  showLanguageSelectionPopup: () => void;
  toggleCC: () => void;
}

interface Props {
  ref?: Ref<PlayerLanguageControllerHandle> | undefined;
  player: Player;
  onTracksChanged?: ((info: PlayerTracksInfo) => void) | undefined;
  onPopupVisibleChanged?: ((visible: boolean) => void) | undefined;
}

/** Follows a player's audio and subtitle tracks, and lets the viewer choose among them. */
export const PlayerLanguageController = memo(function PlayerLanguageController({
  ref,
  player,
  onTracksChanged,
  onPopupVisibleChanged,
}: Props) {
  const [info, setInfo] = useState<PlayerTracksInfo>();
  const [isPopupVisible, setPopupVisible] = useState(false);

  // Its identity must last across renders. The observer's effect depends on it and reports a new
  // PlayerTracksInfo on each run, so a function made anew per render would set state, render and
  // report without end.
  const handleTracks = useFunction((tracks: PlayerTracksInfo) => {
    setInfo(tracks);
    onTracksChanged?.(tracks);
  });
  const changePopup = (visible: boolean) => {
    setPopupVisible(visible);
    onPopupVisibleChanged?.(visible);
  };
  const selectAudio = (track: Track) =>
    void player.setCurrentAudioLanguageTrack(track).then(
      () => Log.debug(TAG, 'Audio language changed'),
      (error: unknown) => Log.error(TAG, 'Error changing audio language: ', error),
    );
  // Saving the choice and switching the track run side by side, and a failure of either is only
  // logged. Choosing "off" or ordinary subtitles saves captions as disabled; without a current
  // profile nothing is saved, but the track still changes.
  const selectSubtitles = (track: Track) => {
    mw.customer.currentProfile
      ?.setCCEnabled(isCcTrack(track))
      .catch((error: unknown) => Log.error(TAG, 'Error saving the choice of captions: ', error));
    player.setCurrentSubtitleTrack(track).then(
      () => Log.debug(TAG, 'Subtitle changed'),
      (error: unknown) => Log.error(TAG, 'Error changing subtitle: ', error),
    );
  };

  // Without a dependency list the handle is rebuilt after each render, so its functions see the
  // latest info. Until the first report info is undefined, and the two track functions then do
  // nothing.
  useImperativeHandle(ref, () => ({
    showLanguageSelectionPopup: () => changePopup(true),
    setNextAudioTrack: () => {
      Log.debug(TAG, 'setNextAudioTrack called');
      const track = info && getNextAudioTrack(info);
      if (track) selectAudio(track);
    },
    toggleCC: () => {
      const track = info && getToggledCcTrack(info);
      if (track) selectSubtitles(track);
    },
  }));

  return (
    <>
      <PlayerTracksObserver player={player} onTracksChanged={handleTracks} />
      {info && isPopupVisible && (
        <LanguageSelectionPopup
          visible
          audio={info.getAudioTracks()}
          subtitles={info.getSubtitleTracks()}
          selectedAudio={info.getCurrentAudioTrack()}
          selectedSubtitle={info.getCurrentSubtitleTrack()}
          onAudioSelected={selectAudio}
          onSubtitlesSelected={selectSubtitles}
          onClose={() => changePopup(false)}
        />
      )}
    </>
  );
});
