/*
 * Keeps the event whose menu is open and builds the entries for it on each render. Setting that
 * event opens the menu, clearing it closes the menu, and the recording control follows the same
 * event. The handlers close at different moments: playback after the unlock, the watch list before
 * its change, the favourites after theirs. Playing, navigating and reloading the channels are left
 * to the host's callbacks.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {EpgMenuAction} from '@/components/epg/menu/EpgMenuAction';
import {
  getFavoritesChange,
  getWatchListChange,
  type FavoritesChange,
} from '@/components/epg/menu/eventActions';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {IconType} from '@/components/kit/icons';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {
  iconTypeForRecordingButtonState,
  translationKeyForRecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {useRecording} from '@/components/recording/useRecording';
import {Log} from '@/foundation/core/log';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {PostProcessors} from '@/i18n';
import {isOnAir} from '@/mw/catalog/endOnAir';
import {places} from '@/mw/customer/places';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const TAG = 'EpgScreen';

interface Options {
  watchLive: (channelId: string) => void;
  play: (source: MediaObject) => void;
  openDetails: (event: EventObject) => void;
  onFavoritesChanged: (removedId?: string) => Promise<void>;
}

/** The menu of the pressed event, with the recording control that follows it. */
export function useEventMenu({watchLive, play, openDetails, onFavoritesChanged}: Options) {
  const {t} = useTranslation();
  /** Who gives no PIN comes back to the menu. */
  const {unlock} = useLock();
  const safeAwait = useSafeAwait();
  const [menuEvent, setMenuEvent] = useState<EventObject>();
  // Both flags live apart from the event, so a change still running shows as loading if a menu is
  // opened again meanwhile.
  const [isWatchListChanging, setWatchListChanging] = useState(false);
  const [areFavoritesChanging, setFavoritesChanging] = useState(false);
  const recording = useRecording(menuEvent);
  const {recordingButtonState, recordingStateLoading} = recording;
  const close = useFunction(() => setMenuEvent(undefined));
  // Its entry comes in beside the others.
  useScreenData(async () => menuEvent && mw.catalog.readTimeShift(menuEvent), [menuEvent], {
    enabled: !!menuEvent && !menuEvent.hasTstv,
  });

  const watchRecording = async (event: EventObject) => {
    // Read before the wait and the close, after which the recording control no longer follows this
    // event.
    const {playableRecording} = recording;
    // Returns ahead of the close, so the menu is still there for another try.
    if (!(await unlock(event))) return;
    close();
    if (playableRecording) play(playableRecording);
    else Log.error(TAG, `Failed to find playable recording for event: ${event}`);
  };

  const restart = async (event: EventObject) => {
    if (!(await unlock(event))) return;
    close();
    // Comes before playing, so that the player gets the event with its refreshed place, and after
    // the close, so that the menu does not stay up meanwhile. A refresh that fails does not hold
    // playback back.
    await safeAwait(places.refresh(event));
    play(event);
  };

  // Closes at once, unlike the favourites, and lets the change finish behind the closed menu.
  const changeWatchList = async (apply: () => Promise<void>) => {
    setWatchListChanging(true);
    close();
    await apply();
    setWatchListChanging(false);
  };

  // The menu stays open with a loading entry until the change and the reload of the channels are
  // both done. A failure of either is logged, and the menu closes then too.
  const changeFavorites = async ({adds, apply}: FavoritesChange, event: EventObject) => {
    const id = event.channelId;
    setFavoritesChanging(true);
    try {
      await safeAwait(apply());
      // Only a removal names its channel: taking out channel 7 passes its id, adding it passes
      // undefined.
      await onFavoritesChanged(adds ? undefined : id);
    } catch (error) {
      Log.error(
        TAG,
        adds ? `Error adding channel ${id} to favorites:` : `Error removing channel ${id} from favorites:`,
        error,
      );
    }
    setFavoritesChanging(false);
    // The viewer may have gone on to the menu of another event.
    setMenuEvent(shown => (shown === event ? undefined : shown));
  };

  const entry = (key: string, textKey: string, icon: IconType, onPress: () => unknown): EpgMenuAction => ({
    key,
    icon,
    text: t(textKey, {postProcess: PostProcessors.ToUpperCase}),
    // Drops the promise of an asynchronous handler, so the popup has nothing to wait for and
    // loading is shown through the flags.
    onPress: () => void onPress(),
  });

  const getActions = (event: EventObject): EpgMenuAction[] => {
    const watchList = getWatchListChange(event);
    const favorites = getFavoritesChange(event.channelId);
    // The order here is the order on screen. An entry that does not apply leaves a falsy value,
    // which the flatMap at the end removes: a coming event without time shift has neither
    // watchLive, watchRecording nor restart.
    return [
      isOnAir(event) &&
        entry('watchLive', 'epg.watchLive', IconType.GoToLive, () => {
          watchLive(event.channelId);
          close();
        }),
      event.isPast &&
        event.isRecorded &&
        entry('watchRecording', 'epg.watchRecording', IconType.Play, () => watchRecording(event)),
      entry('moreInfo', 'epg.moreInfo', IconType.MoreInfo, () => {
        openDetails(event);
        close();
      }),
      recordingButtonState && {
        // One key for all states: the button keeps the focus while it changes.
        ...entry(
          'record',
          translationKeyForRecordingButtonState[recordingButtonState],
          iconTypeForRecordingButtonState[recordingButtonState],
          recording.onPressRecordingButton,
        ),
        loading: recordingStateLoading,
      },
      event.hasTstv &&
        entry('restart', event.isPast ? 'epg.goBack' : 'epg.restart', IconType.Restart, () => restart(event)),
      watchList && {
        ...entry(watchList.key, 'epg.watchlist', watchList.icon, () => changeWatchList(watchList.apply)),
        loading: isWatchListChanging,
      },
      favorites && {
        ...entry(favorites.key, 'epg.favoriteChannel', favorites.icon, () =>
          changeFavorites(favorites, event),
        ),
        loading: areFavoritesChanging,
        showFullText: true,
      },
    ].flatMap(action => action || []);
  };

  // The menu as a whole loads only while no recording state is known. Later changes of that state
  // show on the record entry alone, so the other entries stay usable.
  return {
    menu: menuEvent && {
      event: menuEvent,
      actions: getActions(menuEvent),
      loading: recordingStateLoading && !recordingButtonState,
      onClose: close,
    },
    openMenuPopup: setMenuEvent,
    recording,
  };
}
