/*
 * Records which row has the focus and which lies under the pointer, and gives `useAutoRefresh` a
 * test that picks out these rows. Both are kept in refs, so the test reads the current values. A
 * recorded change also restarts the idle time, but after the ref is set, since the argument is
 * worked out from the refs.
 */
import {useRef} from 'react';
import {shallowEqual} from '@/foundation/core/functions';
import {useFunction} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {useAutoRefresh} from './useAutoRefresh';
import type {RefreshableRow} from './useAutoRefreshTimer';

interface SwimlaneFocusState {
  focusedRowIndex?: number | undefined;
  focusedElementIndex?: number | undefined;
}

/** Keeps the rows of a page fresh, without pulling the tiles from under the focus or the pointer. */
export const useSwimlaneAutoRefresh = (tag: string, components: readonly RefreshableRow[]) => {
  const focus = useRef<SwimlaneFocusState>({});
  const hoveredRow = useRef<number | undefined>(undefined);
  const {restartIdleTime} = useAutoRefresh(
    tag,
    components,
    ({row}) => row === focus.current.focusedRowIndex || row === hoveredRow.current,
  );
  const noteMove = () =>
    restartIdleTime(
      hoveredRow.current !== undefined || (focus.current.focusedRowIndex !== undefined && !isDesktopBrowser),
    );

  return {
    setFocusedSwimlane: useFunction((state: SwimlaneFocusState): void => {
      // A step from tile 0 to tile 1 of the same row is a change too.
      if (shallowEqual(state, focus.current)) return;
      focus.current = state;
      noteMove();
    }),
    setHoveredSwimlaneIndex: useFunction((hovered: boolean, row: number): void => {
      // Skips a report that changes nothing: if the pointer is already on row 3, a late leave of
      // row 2 must not clear it.
      if (hovered === (hoveredRow.current === row)) return;
      hoveredRow.current = hovered ? row : undefined;
      noteMove();
    }),
  };
};
