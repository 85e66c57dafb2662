import {useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain/guards';
import {useLeadingPassDebounce} from '@/foundation/hooks';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/**
 * A list does not tell whether its episodes may be played or bought: this reads one again. Nothing is answered
 * meanwhile; other media, and an episode that cannot be read, are answered as they are.
 */
export function useFreshEpisode(
  media: MediaObject,
  {enabled = true, revision = 0} = {},
): MediaObject | undefined {
  const isNeeded = enabled && isTitle(media) && isSeriesEpisode(media);
  const [answer, setAnswer] = useState<{asked: MediaObject; revision: number; fresh: MediaObject}>();
  // The episodes that the focus only passes are not read.
  const whenResting = useLeadingPassDebounce((run: () => void) => run(), {delay: 200});

  useEffect(() => {
    if (!isNeeded) return undefined;
    let isCurrent = true;
    whenResting(async () => {
      const fresh = await mw.catalog.getEpisodeById(media.id).catch((error: unknown) => {
        Log.error('useFreshEpisode', 'Failed to fetch episode details:', error);
        return media;
      });
      if (isCurrent) setAnswer({asked: media, revision, fresh});
    });
    return () => {
      isCurrent = false;
    };
  }, [isNeeded, media, revision, whenResting]);

  if (!isNeeded) return media;
  return answer?.asked === media && answer.revision === revision ? answer.fresh : undefined;
}
