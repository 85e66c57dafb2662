import {startTransition, useState} from 'react';
import {TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals';
import {awaitSavedBookmark} from '@/components/mediadetails/launcher/startPosition';
import type {DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {
  getMediaId,
  keepIfSame,
  loadRecommendations,
  loadSingleMedia,
} from '@/components/mediadetails/loading/loaders';
import {useSingleLoad} from '@/components/mediadetails/loading/useSingleLoad';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import {useFunction, useOnAppear, useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Series} from './useSeries';

const TAG = 'MediaDetailsScreen';

interface Loaded {
  media?: MediaObject;
  /** Absent until they are known. */
  recommendations?: readonly MediaObject[];
}

async function stopPlayback(): Promise<void> {
  if (TopLevelPortalManager.getInstance().getCurrentPortal() === TopLevelPortalType.Floating) return;
  try {
    await PlayerManager.stop(`${TAG}: `);
    await awaitSavedBookmark();
  } catch (error) {
    Log.warn(TAG, 'Failed to stop playback', error);
  }
}

/** The item of the route, loaded anew whenever the screen comes to the front. */
export function useDetailsLoad(params: DetailsParams, series: Series) {
  const [loaded, setLoaded] = useState<Loaded>({});
  const [hasFailed, setFailed] = useState(false);
  const safeAwait = useSafeAwait();

  const read = async (): Promise<Required<Loaded>> => {
    if (params.mediaType === MediaType.Series)
      return series.load(getMediaId(params), params.selectedSeasonId);
    if (params.mediaType === MediaType.LiveEvent && isBigScreen) {
      throw new Error('Live Event is not supported in legacy media details screen');
    }
    const media = await safeAwait(loadSingleMedia(params));
    // The viewer sees the item before what stands below it.
    setLoaded(shown => ({...shown, media}));
    return {media, recommendations: await loadRecommendations(media)};
  };
  const loadMedia = useSingleLoad(
    TAG,
    params,
    async () => {
      const {media, recommendations} = await read();
      startTransition(() =>
        setLoaded(shown => ({
          media,
          recommendations: keepIfSame(shown.recommendations ?? [], recommendations),
        })),
      );
    },
    () => setFailed(true),
  );
  useOnAppear(() => void safeAwait(stopPlayback()).then(loadMedia));

  /** Takes what a purchase has made of the item; of an episode, the series tells it. */
  const updateMedia = useFunction((media: MediaObject) => {
    if (series.selectedSeason) void series.selectSeason(series.selectedSeason);
    else setLoaded(shown => ({...shown, media}));
  });

  return {...loaded, hasFailed, updateMedia};
}
