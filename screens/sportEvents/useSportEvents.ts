/*
 * Loads all events of a component within a date range, page after page, into one list. The filters
 * come from the component, the range from the caller with defaults for a missing end, and
 * `useScreenData` runs the load and tracks its state.
 */
import {useScreenData} from '@/components/kit/data';
import {haveSameContent} from '@/components/kit/data/haveSameContent';
import {logFailure} from '@/components/kit/data/logFailure';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import {dateRangeFilterParameter} from '@/mw/cms/model/dateRangeFilterParameter';
import {Log} from '@/foundation/core/log';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {defaultSportEventDateFilter, type DateRange} from './dateRange';

const TAG = 'SportEventGridScreen';
const pageSize = 100;
/**
 * One shared array, so an empty result keeps the same identity from render to render.
 */
const noEvents: readonly MediaObject[] = [];

/** All that the component lists within the range. */
export const useSportEvents = (component: Component | undefined, {start, end}: DateRange) => {
  const filters =
    component && isDataSourceFilterBased(component.dataSource) ? component.dataSource.filters : undefined;
  const {data, isLoading, error, isMissing} = useScreenData<readonly MediaObject[]>(
    async () => {
      if (!filters) {
        Log.warn(TAG, 'Encountered sport event component without filters set');
        return noEvents;
      }
      // Each end falls back separately. The default is worked out at load time and stays out of
      // the dependencies, so the passing of time alone starts no reload.
      const range = defaultSportEventDateFilter();
      const filterParameters = dateRangeFilterParameter('startTime', start ?? range.start, end ?? range.end);
      const sorting = component?.settings?.sorting;
      return fetchWholeGeneratorContent(
        mw.catalog.getContent(filters, {filterParameters, pageSize, sorting}),
      ).catch(logFailure(TAG, 'Error while loading sport events:'));
    },
    [component, start?.getTime(), end?.getTime()],
    {keepsLast: true, isSame: haveSameContent},
  );
  // Missing content ends as an empty list that is not loading, whereas any other error keeps
  // `loading` true.
  return {
    events: (isMissing ? undefined : data) ?? noEvents,
    loading: isLoading || (error !== undefined && !isMissing),
  };
};
