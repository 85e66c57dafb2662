import {useRef, useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {useMediaDownload} from '@/components/mediadetails/downloads/useMediaDownload';
import type {DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {getMediaId, loadSingleMedia} from '@/components/mediadetails/loading/loaders';
import {useItem, useRecommendations} from '@/components/mediadetails/loading/useItem';
import {useRecording} from '@/components/recording/useRecording';
import {isEvent, isSeries, MediaType, PVREvent} from '@/foundation/domain';
import {useEventListener, useFunction, useLazyEffect, useLiveEventUpdater} from '@/foundation/hooks';
import {getMediaTitle, getPlaybackProgress} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {getEpisodes, loadSeriesParts, noSeriesParts} from './seriesParts';

const none: readonly MediaObject[] = [];

/** Loads the item of the route with all that the sections show of it, and keeps that current. */
export function useSectionsData(params: DetailsParams) {
  const item = useItem(async extra =>
    params.mediaType === MediaType.Series
      ? mw.catalog.getSeriesById(getMediaId(params))
      : loadSingleMedia(params, extra),
  );
  const {media} = item;
  const ownSeries = isSeries(media) ? media : undefined;
  const recommendations = useRecommendations(ownSeries ? undefined : media);
  const seriesId = ownSeries?.id ?? getMediaTitle(media)?.episode?.seriesId ?? '';
  const parts = useScreenData(extra => loadSeriesParts(seriesId, ownSeries, extra), [seriesId], {
    enabled: seriesId !== '',
  });
  const seriesParts = parts.data ?? noSeriesParts;
  const series = ownSeries ?? seriesParts.series;
  const recommended = useScreenData(
    async extra => ownSeries && extra('recommended episode', mw.catalog.getRecommendedEpisode(ownSeries)),
    [ownSeries?.id],
    {enabled: ownSeries !== undefined},
  );
  const recommendedEpisode = recommended.data ?? undefined;

  const [selectedSeason, selectSeason] = useState<SeriesObject | undefined>(undefined);
  const [sectionsVisible, setSectionsVisible] = useState(true);
  const recording = useRecording(isEvent(media) ? media : null);
  const {download, status: downloadStatus} = useMediaDownload(media);

  const onRecordingsChanged = () => {
    void item.reload();
    void parts.reload();
  };
  useEventListener(PVREvent.PVRRecordingsChanged, onRecordingsChanged, mw.pvr);
  const {isNow} = useLiveEventUpdater(media);
  const wasNow = useRef(isNow);
  useLazyEffect(() => {
    if (wasNow.current !== undefined && wasNow.current !== isNow) void item.reload();
    wasNow.current = isNow;
  }, [isNow]);

  // The player's own object knows the new bookmark before any load does.
  const [played, setPlayed] = useState<{media: MediaObject; over: MediaObject | undefined} | undefined>(
    undefined,
  );
  useEventListener(
    PlayerEvent.BookmarkUpdate,
    ({media: bookmarked}) => {
      if (bookmarked.equals(media) || bookmarked.equals(recording.playableRecording))
        setPlayed({media: bookmarked, over: media});
      if (ownSeries) void recommended.reload();
    },
    mw.players.main,
  );
  const progressSource = ownSeries ? recommendedEpisode : played?.over === media ? played?.media : media;

  // A PIN given here holds for as long as the screen lives, however long its film lasts.
  const {isLocked, unlock} = useLock();
  const [wasUnlocked, setUnlocked] = useState(false);

  const sectionsData = {
    ...seriesParts,
    series,
    media,
    recommendedEpisode,
    recommendations: recommendations ?? none,
    /** The series is there, its buttons not yet. Any other item has its own at once. */
    isLoading: ownSeries !== undefined && (parts.isLoading || recommended.isLoading),
    contentNotAvailable: item.error !== undefined,
    selectedSeason,
    sectionsVisible,
    download,
    downloadStatus,
    contentLocation: params.contentLocation || ContentLocation.Other,
    playbackProgress: getPlaybackProgress(progressSource),
    mediaBlocked: !wasUnlocked && isLocked(media),
    recordingButtonState: recording.recordingButtonState,
    recordingStateLoading: recording.recordingStateLoading,
    playableRecording: recording.playableRecording,
    singleRecording: recording.singleRecording,
  };
  const sectionsDataHandlers = {
    selectSeason,
    setSectionsVisible,
    onPressRecordingButton: recording.onPressRecordingButton,
    toggleDeleteProtection: recording.toggleDeleteProtection,
    renderRecordingPopups: recording.renderRecordingPopups,
    updateMedia: item.updateMedia,
    unlockMedia: useFunction(async (onCancel: () => void) => setUnlocked(await unlock(media, onCancel))),
    getEpisodes: useFunction((pageSize: number) => getEpisodes(seriesParts, pageSize)),
  };
  return {sectionsData, sectionsDataHandlers};
}

export type SectionsData = ReturnType<typeof useSectionsData>['sectionsData'];
export type SectionsDataHandlers = ReturnType<typeof useSectionsData>['sectionsDataHandlers'];
