/*
 * Turns an event into the list of actions offered for it, and runs the one that is pressed.
 * `getActions` is called anew on each render while the popup is visible, so the entries follow the
 * event, the recording state, the tracks and the two loading flags. Recording comes from a hook,
 * while watchlist and favourites come as change objects with an `apply` to run. The language
 * controller and the recording popups are drawn beside the list and do not depend on `visible`.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {
  getFavoritesChange,
  getWatchListChange,
  type FavoritesChange,
} from '@/components/epg/menu/eventActions';
import {IconType} from '@/components/kit/icons';
import {MoreActionsPopup, type MoreAction} from '@/components/mediadetails/popups/MoreActionsPopup';
import {
  PlayerLanguageController,
  type PlayerLanguageControllerHandle,
} from '@/components/player/languages/PlayerLanguageController';
import {getLanguageDictionaryKey} from '@/mw/playback/tracks/getLanguageDictionaryKey';
import type {PlayerTracksInfo} from '@/components/player/languages/PlayerTracksInfo';
import {
  iconTypeForRecordingButtonState,
  translationKeyForRecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {useRecording} from '@/components/recording/useRecording';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {featureFlags} from '@/foundation/ui/constants';
import {places} from '@/mw/customer/places';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

const TAG = 'EventMoreActionsPopup';

export interface EventMoreActionsPopupProps {
  event?: EventObject | null | undefined;
  visible: boolean;
  onClose: () => void;
  openEventDetail?: ((event: EventObject) => void) | undefined;
  showEpg?: (() => void) | undefined;
  /** Asks for the PIN where one is needed. Without it the event cannot be restarted. */
  tuneEvent?: ((event: EventObject) => unknown) | undefined;
  showEpgAction?: boolean | undefined;
  showSubtitleAction?: boolean | undefined;
}

/** All that a phone or tablet can do with an event. */
export function EventMoreActionsPopup({
  event,
  visible,
  onClose,
  openEventDetail,
  showEpg,
  tuneEvent,
  showEpgAction = true,
  showSubtitleAction = true,
}: EventMoreActionsPopupProps) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  // The whole popup shows as loading only while there is no button state yet; afterwards just the
  // recording entry does.
  const {recordingButtonState, recordingStateLoading, onPressRecordingButton, renderRecordingPopups} =
    useRecording(event);
  // Held in state through a callback ref, so it is null until the controller has mounted; a press
  // before that only closes the popup.
  const [languageController, setLanguageController] = useState<PlayerLanguageControllerHandle | null>(null);
  const [audio, setAudio] = useState('');
  const [subtitles, setSubtitles] = useState('');
  const [isWatchListChanging, setWatchListChanging] = useState(false);
  const [areFavoritesChanging, setFavoritesChanging] = useState(false);

  // A missing track gives an empty code, which `getActions` leaves untranslated.
  const onTracksChanged = useFunction((tracks: PlayerTracksInfo) => {
    setAudio(tracks.getCurrentAudioTrack()?.language ?? '');
    setSubtitles(tracks.getCurrentSubtitleTrack()?.language ?? '');
  });

  // Closes first, then waits for `places.refresh`, so `tuneEvent` is called only after the refresh
  // has resolved.
  const restart = async (subject: EventObject) => {
    onClose();
    await safeAwait(places.refresh(subject));
    tuneEvent?.(subject);
  };

  const changeWatchList = async (apply: () => Promise<void>) => {
    setWatchListChanging(true);
    await safeAwait(apply());
    setWatchListChanging(false);
    onClose();
  };

  // Closes only after `apply` has succeeded. A failure is logged and leaves the popup open, and
  // the loading flag is cleared on both paths, so the entry can be pressed again.
  const changeFavorites = async ({adds, apply}: FavoritesChange, id: string) => {
    setFavoritesChanging(true);
    try {
      await safeAwait(apply());
      onClose();
    } catch (error) {
      Log.error(
        TAG,
        adds ? `Failed to add channel ${id} to Favorites.` : `Failed to remove channel ${id} from Favorites.`,
        error,
      );
    }
    setFavoritesChanging(false);
  };

  const getActions = (subject: EventObject): MoreAction[] => {
    const watchList = getWatchListChange(subject);
    const favorites = getFavoritesChange(subject.channelId);
    // Subtitles come first, as in the label before them. A code without a translation is shown as
    // it is: with no entry for 'xx', 'xx' appears.
    const languages = [subtitles, audio]
      .map(code => code && t(getLanguageDictionaryKey(code), {defaultValue: code}))
      .join(' / ');
    // The order here is the order of the list. An entry whose condition fails leaves `false`,
    // `null` or `undefined` in its place.
    const entries: (MoreAction | false | null | undefined)[] = [
      showSubtitleAction &&
        subject.isNow && {
          key: 'subtitle',
          icon: IconType.Subtitle,
          text: `${t('common.subtitles')} / ${t('common.audio')} • ${languages}`,
          // The controller is outside the list popup, so its selection can open once the list has
          // been told to close.
          onPress: () => {
            onClose();
            languageController?.showLanguageSelectionPopup();
          },
        },
      featureFlags.channelLists && {
        key: 'channelList',
        icon: IconType.ChannelsList,
        text: `${t('common.channelList')} • ${t('epg.filter.allChannels')}`,
        onPress: doNothing,
      },
      {
        key: 'moreInfo',
        icon: IconType.MoreInfo,
        text: t('zapper.moreInfo'),
        // Without the optional callback the press just closes the popup.
        onPress: () => {
          openEventDetail?.(subject);
          onClose();
        },
      },
      recordingButtonState && {
        key: recordingButtonState,
        icon: iconTypeForRecordingButtonState[recordingButtonState],
        text: t(translationKeyForRecordingButtonState[recordingButtonState]),
        loading: recordingStateLoading,
        onPress: () => onPressRecordingButton(),
      },
      showEpgAction && {
        key: 'showEPG',
        icon: IconType.Epg,
        text: t('zapper.tvGuide'),
        onPress: () => {
          showEpg?.();
          onClose();
        },
      },
      tuneEvent &&
        subject.hasTstv && {
          key: 'restart',
          icon: IconType.Restart,
          text: t(subject.isPast ? 'zapper.goBack' : 'zapper.restart'),
          onPress: () => void restart(subject),
        },
      watchList && {
        key: watchList.key,
        icon: watchList.icon,
        text: t(`mediaPlayer.${watchList.key}`),
        loading: isWatchListChanging,
        onPress: () => void changeWatchList(watchList.apply),
      },
      favorites && {
        key: favorites.key,
        icon: favorites.icon,
        text: t(favorites.adds ? 'epg.addToFavoriteChannels' : 'epg.removeFromFavoriteChannels'),
        loading: areFavoritesChanging,
        // The id serves the log text alone; `apply` takes no arguments.
        onPress: () => void changeFavorites(favorites, subject.channelId),
      },
    ];
    // Falsy entries become empty arrays, which `flatMap` flattens away: [false, a, undefined, b]
    // gives [a, b].
    return entries.flatMap(entry => entry || []);
  };

  return (
    <>
      <MoreActionsPopup
        visible={visible}
        loading={recordingStateLoading && !recordingButtonState}
        actions={visible && event ? getActions(event) : []}
        onClose={onClose}
      />
      <PlayerLanguageController
        ref={setLanguageController}
        player={mw.players.main}
        onTracksChanged={onTracksChanged}
      />
      {renderRecordingPopups()}
    </>
  );
}
