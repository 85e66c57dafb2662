import {TopLevelPortalManager, TopLevelPortalType} from '@/components/kit/portals';
import type {DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {getMediaId, loadSingleMedia} from '@/components/mediadetails/loading/loaders';
import {useItem, useRecommendations} from '@/components/mediadetails/loading/useItem';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {Series} from './useSeries';

const TAG = 'MediaDetailsScreen';

async function stopPlayback(): Promise<void> {
  if (TopLevelPortalManager.getInstance().getCurrentPortal() === TopLevelPortalType.Floating) return;
  try {
    await PlayerManager.stop(`${TAG}: `);
  } catch (error) {
    Log.warn(TAG, 'Failed to stop playback', error);
  }
}

/** The item of the route, with what is recommended beside it. */
export function useDetailsLoad(params: DetailsParams, series: Series) {
  const item = useItem(async extra => {
    // The viewer's place is known as soon as it is asked to stop.
    void stopPlayback();
    if (params.mediaType === MediaType.Series)
      return series.load(getMediaId(params), params.selectedSeasonId, extra);
    if (params.mediaType === MediaType.LiveEvent && isBigScreen)
      throw new Error(ErrorType.NotSupported, 'Live Event is not supported in legacy media details screen');
    return loadSingleMedia(params, extra);
  });
  useChangeEffect(() => void item.reload(), [series.incompleteChoice]);

  return {
    ...item,
    recommendations: useRecommendations(item.media),
    /** Takes what a purchase has made of the item. */
    updateMedia: series.selectedSeason ? series.updateEpisode : item.updateMedia,
  };
}
