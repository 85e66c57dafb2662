import {useState} from 'react';
import {fetchWholeGeneratorContent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {isDataSourceFilterBased, type Component, type ComponentSettings} from '@/mw/cms/model/Component';
import {dateRangeFilterParameter} from '@/mw/cms/model/dateRangeFilterParameter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {defaultSportEventDateFilter, type DateRange} from './dateRange';

const TAG = 'SportEventGridScreen';
const pageSize = 100;
const noEvents: readonly MediaObject[] = [];

async function load(filters: CMSFilter[], {start, end}: DateRange, sorting: ComponentSettings['sorting']) {
  const range = defaultSportEventDateFilter();
  const filterParameters = dateRangeFilterParameter('startTime', start ?? range.start, end ?? range.end);
  try {
    return await fetchWholeGeneratorContent(
      mw.catalog.getContent(filters, {filterParameters, pageSize, sorting}),
    );
  } catch (error) {
    Log.error(TAG, 'Error while loading sport events:', error);
    return noEvents;
  }
}

/** All that the component lists within the range; the answer to the latest question counts. */
export const useSportEvents = (component: Component | undefined, range: DateRange) => {
  const [events, setEvents] = useState(noEvents);
  const [loading, setLoading] = useState(false);
  useLazyEffect(() => {
    const filters =
      component && isDataSourceFilterBased(component.dataSource) ? component.dataSource.filters : undefined;
    setLoading(filters !== undefined);
    if (!filters) {
      Log.warn(TAG, 'Encountered sport event component without filters set');
      return undefined;
    }
    let isLatest = true;
    void load(filters, range, component?.settings?.sorting).then(loaded => {
      if (!isLatest) return;
      setEvents(loaded);
      setLoading(false);
    });
    return () => {
      isLatest = false;
    };
  }, [component, range.start?.getTime(), range.end?.getTime()]);
  return {events, loading};
};
