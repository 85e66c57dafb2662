import {useEffect, useMemo, useRef} from 'react';
import {AutoRefreshEvent, autoRefreshEventEmitter, type AutoRefreshComponent} from '@/components/kit/data';
import {useAnyModalVisible} from '@/components/kit/portals';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useFunction, useLazyEffect, useTimestamp} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {isComponentSupportingAutoRefresh, type Component} from '@/mw/cms/model/Component';
import {mw} from '@/mw/mw';

const {msInMin, msInSec} = DateUtils;

export interface GridFocusState {
  isFocused: boolean;
  focusedRowIndex?: number | undefined;
}

const toEntries = (components: readonly Component[]): AutoRefreshComponent[] =>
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

const mouseEvents = ['mousedown', 'mousemove', 'mouseup'] as const;

/** Tells every so many minutes that a grid is due for new content, unless the viewer is busy in it. */
export const useGridAutoRefresh = (tag: string, components: readonly Component[]) => {
  const entries = useMemo(() => toEntries(components), [components]);
  const isModalVisible = useAnyModalVisible();
  const focusState = useRef<GridFocusState>({isFocused: false});
  const {capture: noteInteraction, elapsed} = useTimestamp();

  const isBusy = (): boolean =>
    focusState.current.isFocused && elapsed() < mw.configuration.swimlaneAutorefreshIdleTime * msInSec;
  const isActive = entries.length > 0 && !isModalVisible;
  useLazyEffect(() => {
    if (!isActive) return undefined;
    Log.debug(tag, 'Start auto refresh timer');
    let minutes = 0;
    const timer = setInterval(() => {
      minutes += 1;
      const due = entries.filter(entry => minutes % entry.autoRefreshTimeInMinutes === 0);
      if (due.length === 0 || isBusy()) return;
      for (const {id} of due) Log.debug(tag, `Notify component with id: ${id} that it should refresh now`);
      autoRefreshEventEmitter.notify(AutoRefreshEvent.Refresh, due);
    }, msInMin);
    return () => {
      Log.debug(tag, 'Stop auto refresh timer');
      clearInterval(timer);
    };
  }, [entries, isActive]);

  useEffect(() => {
    if (!isActive || !isDesktopBrowser) return undefined;
    for (const event of mouseEvents) document.addEventListener(event, noteInteraction);
    return () => {
      for (const event of mouseEvents) document.removeEventListener(event, noteInteraction);
    };
  }, [isActive, noteInteraction]);

  return {
    setGridFocusState: useFunction((state: GridFocusState): void => {
      focusState.current = state;
      noteInteraction();
    }),
  };
};
