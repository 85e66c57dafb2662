/*
 * Turns the settings of a page's rows into entries and checks these against one shared minute
 * counter. New rows stop the interval, replace the entries and start it again; a modal that opens
 * stops it, and one that closes starts it. The entries due in a minute go to `onDue` together, in
 * one call and in the order of the rows.
 */
import {useRef} from 'react';
import {useAnyModalVisible} from '@/components/kit/portals';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useInterval, useLazyEffect} from '@/foundation/hooks';
import {isComponentSupportingAutoRefresh, type ComponentSettings} from '@/mw/cms/model/Component';
import type {AutoRefreshComponent} from '../MetaEvent';

export interface RefreshableRow {
  title: string;
  type: string;
  settings?: ComponentSettings | undefined;
}

/**
 * `row` is the index in the full list, counted before unfit rows drop out, so it still points at
 * the right row. A setting below one minute is raised to one: 0.5 becomes 1.
 */
const toEntries = (components: readonly RefreshableRow[]): AutoRefreshComponent[] =>
  components.flatMap(({title, type, settings: {autoRefreshTimeInMinutes = 0} = {}}, row) =>
    isComponentSupportingAutoRefresh(type) && autoRefreshTimeInMinutes > 0
      ? {
          id: `autorefreshcomponent_${row}_${title}_${type}`,
          autoRefreshTimeInMinutes: Math.max(1, autoRefreshTimeInMinutes),
          row,
          type,
        }
      : [],
  );

/** Tells each minute which rows of a page are due for new content; it rests while a modal shows. */
export const useAutoRefreshTimer = (
  tag: string,
  components: readonly RefreshableRow[],
  onDue: (componentsToRefresh: AutoRefreshComponent[]) => void,
) => {
  const entries = useRef<AutoRefreshComponent[]>([]);
  // Counted, not read off the clock: a tick may come a little early.
  const minutes = useRef(0);
  const isModalVisible = useAnyModalVisible();

  const tick = () => {
    minutes.current += 1;
    // An entry of 3 is due at minutes 3 and 6; so is one of 1.5, as the remainder must be exactly
    // 0.
    const due = entries.current.filter(entry => minutes.current % entry.autoRefreshTimeInMinutes === 0);
    for (const {id} of due) Log.debug(tag, `Notify component with id: ${id} that it should refresh now`);
    if (due.length > 0) onDue(due);
  };
  const {startInterval, stopInterval} = useInterval(tick, DateUtils.msInMin, {runOnMount: false});

  const startTimer = () => {
    if (entries.current.length === 0 || isModalVisible) return;
    Log.debug(tag, 'Start auto refresh timer');
    // The count begins anew with each start: a row of 3 minutes that a modal stopped at minute 2
    // waits 3 more.
    minutes.current = 0;
    startInterval();
  };
  const stopTimer = useFunction(() => {
    Log.debug(tag, 'Stop auto refresh timer');
    stopInterval();
  });

  useLazyEffect(() => {
    if (components.length === 0) return;
    Log.debug(tag, 'Initialize auto refresh timer');
    stopTimer();
    entries.current = toEntries(components);
    startTimer();
  }, [components]);
  useChangeEffect(() => (isModalVisible ? stopTimer() : startTimer()), [isModalVisible]);

  return {stopTimer};
};
