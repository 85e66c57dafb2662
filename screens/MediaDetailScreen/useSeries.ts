import {useRef, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import {promptExtra, type Extra} from '@/mw/bo-proxy/bo/extra';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {loadEpisode, loadSeason, loadSeries, type SeasonView, type SeriesView} from './loadSeries';

const TAG = 'MediaDetailsScreen';

interface SeriesState extends Partial<SeriesView> {
  /** Ahead of `loadedEpisode` while that is being loaded. */
  selectedEpisodeId?: string | undefined;
  /** What the viewer's last choice is waiting for. */
  loading?: 'season' | 'episode' | undefined;
  /** The last one that is shown without its price: another load brings that in. */
  incompleteChoice?: number;
}

/** The season and the episode that a series shows. Of the viewer's choices the latest wins. */
export function useSeries() {
  const [state, setState] = useState<SeriesState>({});
  const choices = useRef(0);
  const update = (change: SeriesState) => setState(current => ({...current, ...change}));
  const show = (view: SeasonView) =>
    update({...view, selectedEpisodeId: view.loadedEpisode?.id, loading: undefined});

  const choose = async <Result>(load: (extra: Extra) => Promise<Result>, apply: (result: Result) => void) => {
    const choice = ++choices.current;
    let isWhole = true;
    const takeExtra: Extra = async (what, loading) => {
      const value = await promptExtra(what, loading);
      isWhole &&= value !== undefined;
      return value;
    };
    try {
      const result = await load(takeExtra);
      if (choice !== choices.current) return;
      apply(result);
      if (!isWhole) update({incompleteChoice: choice});
    } catch (error) {
      Log.error(TAG, 'Failed to load the chosen season or episode', error);
      // What is described is what is marked; another press asks again.
      if (choice === choices.current)
        setState(current => ({
          ...current,
          selectedEpisodeId: current.loadedEpisode?.id,
          loading: undefined,
        }));
    }
  };

  /** Loading again keeps the viewer where he is. */
  const load = useFunction(async (id: string, requestedSeasonId: string | undefined, extra: Extra) => {
    const choice = choices.current;
    const wanted = {
      seasonId: state.selectedSeason?.id ?? requestedSeasonId,
      episodeId: state.selectedEpisodeId,
    };
    const {series, season, seasonRecordings, view} = await loadSeries(id, wanted, extra);
    if (choice === choices.current && !state.loading) {
      update({seasonRecordings, selectedSeason: season});
      // What cannot be read again stays as it was.
      const isListed = view?.episodes.some(({id}) => id === state.loadedEpisode?.id);
      if (view)
        show({...view, loadedEpisode: view.loadedEpisode ?? (isListed ? state.loadedEpisode : undefined)});
    }
    return series;
  });

  /** The new episodes wait for `animation`. */
  const selectSeason = useFunction((season: SeriesObject, animation?: Promise<unknown>) => {
    update({loading: 'season'});
    const keptEpisodeId = season.id === state.selectedSeason?.id ? state.selectedEpisodeId : undefined;
    return choose(
      extra =>
        Promise.all([loadSeason(season, state.seasonRecordings ?? [], keptEpisodeId, extra), animation]),
      ([loaded]) => show(loaded),
    );
  });

  /** As a purchase has left it. The list of its season may tell of that, too. */
  const updateEpisode = useFunction((episode: MediaObject) => {
    if (episode.id === state.loadedEpisode?.id) update({loadedEpisode: episode});
    if (state.selectedSeason) void selectSeason(state.selectedSeason);
  });

  const selectEpisode = useFunction((episode: MediaObject) => {
    if (!isEvent(episode) && !isTitle(episode))
      return Log.error(TAG, 'selectEpisode: unexpected media type', episode);
    const isAtHand = state.loading === 'episode' || state.loadedEpisode?.id === episode.id;
    if (state.loading === 'season' || (episode.id === state.selectedEpisodeId && isAtHand)) return;
    update({selectedEpisodeId: episode.id, loading: 'episode'});
    void choose(
      extra => loadEpisode(episode, extra),
      loadedEpisode => update({loadedEpisode, loading: undefined}),
    );
  });

  return {...state, load, selectSeason, selectEpisode, updateEpisode};
}

export type Series = ReturnType<typeof useSeries>;
