import {useEffect, useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useIntId} from '@/foundation/hooks';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import {defaultPageSize} from '@/foundation/ui/constants/behaviour';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

const none: TitleObject[] = [];

/** Every episode of the title's series, across its seasons; none while they load. */
export function useSeriesEpisodes(title: TitleObject | undefined): TitleObject[] {
  const seriesId = isSeriesEpisode(title) ? title.episode.seriesId : '';
  const {data} = useScreenData(
    async () => {
      const pages = mw.catalog.getSeriesEpisodesById(seriesId, {pageSize: defaultPageSize});
      return {seriesId, episodes: await fetchWholeGeneratorContent(pages)};
    },
    [title, seriesId],
    {enabled: seriesId !== '', keepsLast: true},
  );
  return data?.seriesId === seriesId ? data.episodes : none;
}

export function useNextEpisode({
  episodes,
  currentEpisode,
}: {
  episodes: readonly TitleObject[];
  currentEpisode: TitleObject | undefined;
}) {
  const index = episodes.findIndex(({id}) => id === currentEpisode?.id);
  const candidate = index < 0 ? undefined : episodes[index + 1];
  const {id: refreshes, increment: refreshNextEpisode} = useIntId();
  const [read, setRead] = useState<{id: string; episode: TitleObject | undefined}>();
  // There the list does not tell whether an episode may be played.
  const mustBeRead = !!candidate && mw.configuration.isLazyEntitlementCheckEnabled;

  useEffect(() => {
    if (!candidate || (!mustBeRead && refreshes === 0)) return undefined;
    const {id} = candidate;
    let isCurrent = true;
    void mw.catalog
      .getEpisodeById(id)
      .catch((error: unknown): undefined => {
        Log.error('useNextEpisode', `Error loading episode with id ${id}:`, error);
      })
      .then(episode => isCurrent && setRead({id, episode}));
    return () => {
      isCurrent = false;
    };
  }, [candidate, mustBeRead, refreshes]);

  const untilRead = mustBeRead ? undefined : candidate;
  return {nextEpisode: read && read.id === candidate?.id ? read.episode : untilRead, refreshNextEpisode};
}
