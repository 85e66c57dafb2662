/*
 * Keeps what the rows report about their loading and derives from it the list of rows to show. A
 * row counts as visible from the start, with its initial height, until a report says that it is
 * empty. Reports are stored by row id, though reportLoaded takes the place among all rows. An
 * update event may drop the reports of empty rows, which puts them back into the list as not yet
 * loaded.
 */
import {useMemo, useState} from 'react';
import {MetaEvent} from '@/components/kit/data';
import {
  getSpecialFilterTypeFromMetaEvent,
  MetaEventType,
  type MetaEventPayload,
} from '@/components/kit/data/MetaEvent';
import {useMetaEventsEmitter} from '@/components/kit/data/useMetaEventsEmitter';
import {useEventListener, useFunction, useNavigation} from '@/foundation/hooks';
import {ownedFilters} from '@/mw/cms/model/CMSFilter';
import type {VerticalStackRow} from './VerticalStackProps';

export interface VisibleRow {
  id: string;
  /** Among all rows. */
  index: number;
  height: number;
  isLoaded: boolean;
}

type Report = {empty: boolean; height: number};
const noReports: ReadonlyMap<string, Report> = new Map();

/** The rows that have not turned out empty, with their heights. */
export const useStackRows = (rows: readonly VerticalStackRow[]) => {
  const [state, setState] = useState({rows, reports: noReports});
  // Setting state while rendering makes React start over before anything is drawn with old
  // reports. A new array discards them even if its rows are equal, so the caller must keep the
  // array's identity.
  if (state.rows !== rows) setState({rows, reports: noReports});
  const {reports} = state;

  const reportLoaded = useFunction((index: number, empty: boolean, givenHeight?: number): void => {
    const row = rows[index];
    if (!row) return;
    const height = empty ? 0 : (givenHeight ?? row.initialHeight);
    setState(before => {
      const known = before.reports.get(row.id);
      // An empty row stays empty, whatever it reports later, until bringBack forgets it. Returning
      // the same state spares a render; a row that turns empty gets through even if its height was
      // already 0.
      if (known && (known.empty || (known.height === height && !empty))) return before;
      return {...before, reports: new Map(before.reports).set(row.id, {empty, height})};
    });
  });

  // A hidden row is not drawn, so it cannot hear of this itself.
  const page = useNavigation();
  const bringBack = (change: MetaEventPayload) => {
    const kind = getSpecialFilterTypeFromMetaEvent(change);
    const due = change.metaEventAdditionalParams?.autoRefreshComponents?.filter(each => each.page === page);
    const isOwned = change.metaEventType === MetaEventType.OwnedChanged;
    const kinds = isOwned ? ownedFilters : kind ? [kind] : [];
    const ids = rows
      .filter(
        ({id, specialSwimlaneType: own}, index) =>
          reports.get(id)?.empty && (due?.some(({row}) => row === index) || (own && kinds.includes(own))),
      )
      .map(row => row.id);
    if (ids.length > 0)
      setState(before => ({
        ...before,
        reports: new Map([...before.reports].filter(([id]) => !ids.includes(id))),
      }));
  };
  useEventListener(MetaEvent.Update, bringBack, useMetaEventsEmitter());

  const visibleRows = useMemo(
    () =>
      rows.flatMap(({id, initialHeight}, index): VisibleRow[] => {
        const report = reports.get(id);
        return report?.empty
          ? []
          : [{id, index, height: report?.height ?? initialHeight, isLoaded: Boolean(report)}];
      }),
    [rows, reports],
  );
  return {visibleRows, reportLoaded};
};
