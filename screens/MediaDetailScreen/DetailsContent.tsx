import {isSameMedia} from '@/components/mediadetails/actions/isSameMedia';
import type {DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {withoutRepeats} from '@/components/mediadetails/loading/loaders';
import {loadPlace} from '@/components/pages/loadPlace';
import {Log} from '@/foundation/core/log';
import {isSeries, MediaType} from '@/foundation/domain';
import {useComparedMemo, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {getMediaSubtypes, getMediaTitle, getPlaybackProgress} from '@/foundation/media';
import {isMobile} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {DetailsViewProps} from './DetailsViewProps';
import {useDetailsActions} from './useDetailsActions';
import type {useDetailsLock} from './useDetailsLock';
import type {Series} from './useSeries';

export const DetailsView = loadPlace<DetailsViewProps>(async () =>
  isMobile
    ? (await import('./DetailsViewPiccolo')).DetailsViewPiccolo
    : (await import('./DetailsViewGrosso')).DetailsViewGrosso,
);

function getTrailers(media: MediaObject, {selectedSeason, episodes, loadedEpisode}: Series): TitleObject[] {
  const ofSeries = isSeries(media) && selectedSeason ? [...media.titles, ...selectedSeason.titles] : [];
  const shownEpisodes = isMobile && episodes ? episodes : [loadedEpisode];
  const titles = [
    getMediaTitle(media),
    ...ofSeries,
    ...shownEpisodes.map(episode => getMediaSubtypes(episode).title),
  ];
  return withoutRepeats(titles.flatMap(title => title?.trailers ?? []));
}

interface Props {
  media: MediaObject;
  recommendations: readonly MediaObject[] | undefined;
  series: Series;
  lock: ReturnType<typeof useDetailsLock>;
  params: DetailsParams;
  updateMedia: (media: MediaObject) => void;
}

/** Everything that needs an item which is loaded and not locked. */
export function DetailsContent({media, recommendations, series, lock, params, updateMedia}: Props) {
  const contentLocation = params.contentLocation || ContentLocation.Other;
  const {loadedEpisode, episodes} = series;
  const focusedMedia = loadedEpisode ?? media;
  const isLocked = lock.isEpisodeLocked(focusedMedia);
  const {isScreenBlurred} = useIsScreenFocused();
  const {actions, handlers, recording, startPreferredPlayback, startPlayback, openPaymentPopup, popups} =
    useDetailsActions({
      focusedMedia,
      parentMediaType: media.getType(),
      isLocked,
      contentLocation,
      unlockMedia: lock.unlockMedia,
      updateMedia,
    });

  const onEpisodePress = useFunction((episode: MediaObject) => {
    // Still on its way, or its load has failed and is tried again.
    if (!isSameMedia(episode, loadedEpisode)) series.selectEpisode(episode);
    else if (isLocked) void lock.unlock(loadedEpisode);
    else if (startPreferredPlayback) startPreferredPlayback();
    else Log.error('MediaDetailsScreen', 'Could not start playback of pressed episode', episode);
  });

  const allTrailers = getTrailers(media, series);
  const trailers = useComparedMemo(() => allTrailers, [allTrailers.map(({id}) => id).join()]);
  const progressSource =
    (params.mediaType === MediaType.Recording && recording.playableRecording) || focusedMedia;

  return (
    <>
      <DetailsView
        {...{media, series, recommendations, trailers, contentLocation, onEpisodePress}}
        info={{
          media: focusedMedia,
          hasTVPreferredFocus: actions.length === 0,
          isBlocked: isLocked,
          playbackProgress: getPlaybackProgress(progressSource),
          failedRecordingErrorCode: recording.failedRecordingErrorCode,
          recordingLimitations: recording.recordingLimitations,
        }}
        buttons={{...handlers, media: focusedMedia, actions}}
        titleForCast={getMediaTitle(loadedEpisode ?? episodes?.[0] ?? media)}
        playableEpisodeId={startPreferredPlayback && loadedEpisode?.id}
        onStartPlayback={startPlayback}
        onPurchase={openPaymentPopup}
      />

      {!isScreenBlurred && popups}
    </>
  );
}
