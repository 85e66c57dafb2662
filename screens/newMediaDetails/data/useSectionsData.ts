import {useRef, useState} from 'react';
import {useMediaDownload} from '@/components/mediadetails/downloads/useMediaDownload';
import {awaitSavedBookmark} from '@/components/mediadetails/launcher/startPosition';
import type {DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {
  getMediaId,
  keepIfSame,
  loadRecommendations,
  loadRecommendedEpisode,
  loadSingleMedia,
} from '@/components/mediadetails/loading/loaders';
import {useSingleLoad} from '@/components/mediadetails/loading/useSingleLoad';
import {useMediaLock} from '@/components/mediadetails/useMediaLock';
import {useRecording} from '@/components/recording/useRecording';
import {Log} from '@/foundation/core/log';
import {isEvent, isSeries, isTitle, MediaType, PVREvent} from '@/foundation/domain';
import {
  useEventListener,
  useFunction,
  useLazyEffect,
  useLiveEventUpdater,
  useOnAppear,
  useSafeAwait,
} from '@/foundation/hooks';
import {getMediaTitle, getPlaybackProgress} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {
  completeSeries,
  getEpisodes,
  loadSeriesAndSeasons,
  noSeriesParts,
  type SeriesParts,
} from './seriesParts';

const TAG = 'useSectionsData';

interface Loaded extends SeriesParts {
  media?: MediaObject | undefined;
  recommendations: readonly MediaObject[];
  /** The item is there, its series not yet. */
  isLoading: boolean;
  contentNotAvailable: boolean;
}

const nothingLoaded: Loaded = {
  ...noSeriesParts,
  recommendations: [],
  isLoading: false,
  contentNotAvailable: false,
};

function useLoadedData(params: DetailsParams) {
  const [loaded, setLoaded] = useState(nothingLoaded);
  const safeAwait = useSafeAwait();
  const update = (change: Partial<Loaded>) => setLoaded(shown => ({...shown, ...change}));
  // Only the first time: what is loaded again replaces what is shown without hiding it.
  const show = (media: MediaObject, hasSeries: boolean) =>
    setLoaded(shown => ({...shown, media, isLoading: hasSeries && !shown.media}));

  const loadSeries = async () => {
    const [series, seasons] = await safeAwait(loadSeriesAndSeasons(getMediaId(params)));
    show(series, true);
    update({...(await completeSeries(series, seasons)), isLoading: false});
  };

  const loadSeriesOf = async (seriesId: string) => {
    const found = await loadSeriesAndSeasons(seriesId).catch((error: unknown) =>
      Log.error(TAG, `Failed to load series ${seriesId} - got error`, error),
    );
    update({...(found ? await completeSeries(...found) : undefined), isLoading: false});
  };

  const loadItem = async () => {
    const media = await safeAwait(loadSingleMedia(params));
    const seriesId = getMediaTitle(media)?.episode?.seriesId;
    show(media, !!seriesId);
    const keepTitle = (error: unknown) => {
      if (!isTitle(media)) throw error;
      Log.error(TAG, `Failed to load series ${seriesId} - got error`, error);
      update({isLoading: false});
    };
    await Promise.all([
      loadRecommendations(media).then(read =>
        setLoaded(shown => ({...shown, recommendations: keepIfSame(shown.recommendations, read)})),
      ),
      seriesId && loadSeriesOf(seriesId).catch(keepTitle),
    ]);
  };

  const load = useSingleLoad(TAG, params, params.mediaType === MediaType.Series ? loadSeries : loadItem, () =>
    update({contentNotAvailable: true, isLoading: false}),
  );
  return {loaded, update, load};
}

/** Loads the item of the route with all that the sections show of it, and keeps that current. */
export function useSectionsData(params: DetailsParams) {
  const {loaded, update, load} = useLoadedData(params);
  const {media, recommendedEpisode} = loaded;
  const [selectedSeason, selectSeason] = useState<SeriesObject | undefined>(undefined);
  const [sectionsVisible, setSectionsVisible] = useState(true);
  const recording = useRecording(isEvent(media) ? media : null);
  const {download, status: downloadStatus} = useMediaDownload(media);

  const safeAwait = useSafeAwait();
  useOnAppear(() => void safeAwait(awaitSavedBookmark()).then(load));
  useEventListener(PVREvent.PVRRecordingsChanged, load, mw.pvr);
  const {isNow} = useLiveEventUpdater(media);
  const wasNow = useRef(isNow);
  useLazyEffect(() => {
    if (wasNow.current !== undefined && wasNow.current !== isNow) void load();
    wasNow.current = isNow;
  }, [isNow]);

  // The player's own object knows the new bookmark before any load does.
  const [played, setPlayed] = useState<{media: MediaObject; over: MediaObject | undefined} | undefined>(
    undefined,
  );
  useEventListener(
    PlayerEvent.BookmarkUpdate,
    async ({media: bookmarked}) => {
      if (bookmarked.equals(media) || bookmarked.equals(recording.playableRecording))
        setPlayed({media: bookmarked, over: media});
      const episode = isSeries(media) && (await loadRecommendedEpisode(media));
      if (episode) update({recommendedEpisode: episode});
    },
    mw.players.main,
  );
  const progressSource = isSeries(media)
    ? recommendedEpisode
    : played?.over === media
      ? played?.media
      : media;

  // A PIN given here holds for as long as the screen lives, however long its film lasts.
  const {isLocked, unlock} = useMediaLock();
  const [wasUnlocked, setUnlocked] = useState(false);

  const sectionsData = {
    ...loaded,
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
    renderRecordingPopups: recording.renderRecordingPopups,
    updateMedia: useFunction((updated: MediaObject) => update({media: updated})),
    unlockMedia: useFunction(async (onCancel: () => void) => setUnlocked(await unlock(media, onCancel))),
    getEpisodes: useFunction((pageSize: number) => getEpisodes(loaded, pageSize)),
  };
  return {sectionsData, sectionsDataHandlers};
}

export type SectionsData = ReturnType<typeof useSectionsData>['sectionsData'];
export type SectionsDataHandlers = ReturnType<typeof useSectionsData>['sectionsDataHandlers'];
