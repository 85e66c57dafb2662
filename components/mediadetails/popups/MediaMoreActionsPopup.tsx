/*
 * Builds the list of actions for one media item and runs the chosen one. With downloads enabled, a
 * title is first read in full, and the list stays empty and loading until that and the download
 * lookup are done. Entries then follow a fixed order: download, more info, watch list and, for
 * events, recording and restart.
 */
import {useContext} from 'react';
import {useTranslation} from 'react-i18next';
import {ChromecastContext} from '@/components/kit/contexts';
import {IconType} from '@/components/kit/icons';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {
  iconTypeForRecordingButtonState,
  translationKeyForRecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {useRecording} from '@/components/recording/useRecording';
import {Log} from '@/foundation/core/log';
import {isEvent, isRecording, isTitle} from '@/foundation/domain';
import {useNavigation} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {useDownloadActionsHandlers} from '../downloads/useDownloadActionsHandlers';
import {useMediaDownload} from '../downloads/useMediaDownload';
import {usePlayerLauncher} from '../launcher/usePlayerLauncher';
import {getDownloadEntries, getWatchListEntries} from './moreActionEntries';
import {MoreActionsPopup, type MoreAction} from './MoreActionsPopup';
import {useFullTitle} from './useFullTitle';

export interface MediaMoreActionsPopupProps {
  /** The list is shown while there is one. */
  media: MediaObject | null | undefined;
  onClose: () => void;
  contentLocation?: ContentLocation | undefined;
}

/** What can be done with an item of a list without opening its details. */
export function MediaMoreActionsPopup({media, onClose, contentLocation}: MediaMoreActionsPopupProps) {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const {isChromecastConnected} = useContext(ChromecastContext);
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();
  const recording = useRecording(isEvent(media) ? media : null);
  // Other kinds of media, and titles while downloads are disabled, pass undefined here, so nothing
  // is read and the list does not wait.
  const full = useFullTitle(isTitle(media) && mw.configuration.isDownloadEnabled ? media : undefined, () =>
    Log.warn('MediaMoreActionsPopup', 'Failed to get full metadata for title', media),
  );
  // When the full title cannot be read, the listed one serves instead, so the list still opens
  // with what is known of it.
  const item = full.title ?? media ?? undefined;
  const {download, status, isLoading} = useMediaDownload(full.title);
  const downloads = useDownloadActionsHandlers(item, onClose);
  const loading = full.isLoading || isLoading;

  const getInfoEntry = (shown: MediaObject): MoreAction => ({
    key: 'moreInfo',
    text: t('search.moreInfo'),
    icon: IconType.MoreInfo,
    // A recording that has an event leads to the details of that event; one without leads to its
    // own.
    onPress: () => {
      const target = (isRecording(shown) && shown.event) || shown;
      openMediaDetails(navigation, target.id, target.getType(), contentLocation);
      onClose();
    },
  });

  const getRecordingEntries = (): MoreAction[] => {
    const state = recording.recordingButtonState;
    // Without a button state there is nothing to offer for the event, so the entry is left out.
    if (!state) return [];
    return [
      {
        key: state,
        text: t(translationKeyForRecordingButtonState[state]),
        icon: iconTypeForRecordingButtonState[state],
        loading: recording.recordingStateLoading,
        // Unlike more info and restart, this does not call onClose itself.
        onPress: () => recording.onPressRecordingButton(),
      },
    ];
  };

  const getRestartEntry = (event: EventObject): MoreAction => ({
    key: 'restart',
    text: t(event.isPast ? 'search.goBack' : 'search.restart'),
    icon: IconType.Restart,
    onPress: () => {
      const tvScreenParams = {eventId: event.id, channelId: undefined, viewMode: ViewMode.OneChannelEpg};
      // With a Chromecast connected the event itself is the source; otherwise the TV screen is
      // opened by event id. The list closes without waiting for playback to start.
      void startPlayback({...(isChromecastConnected ? {source: event} : {tvScreenParams}), contentLocation});
      onClose();
    },
  });

  const getEntries = (shown: MediaObject): MoreAction[] => [
    ...getDownloadEntries(shown, {id: download?.id, status}, downloads, t),
    getInfoEntry(shown),
    ...getWatchListEntries(shown, onClose, t),
    ...(isEvent(shown) ? getRecordingEntries() : []),
    ...(isEvent(shown) && shown.hasTstv ? [getRestartEntry(shown)] : []),
  ];

  // The recording, download and launcher popups stand outside the check for item, so their
  // questions can still be drawn after onClose has taken the item away.
  return (
    <>
      {item && (
        <MoreActionsPopup
          visible
          loading={loading}
          actions={loading ? [] : getEntries(item)}
          onClose={onClose}
        />
      )}
      {recording.renderRecordingPopups()}
      {downloads.renderDownloadPopup()}
      {renderPlayerLauncherComponent()}
    </>
  );
}
