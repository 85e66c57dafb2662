import {useRef} from 'react';
import {useAutoRefresh} from '@/components/kit/data/autoRefresh/useAutoRefresh';
import {useFunction} from '@/foundation/hooks';
import {ComponentType, type Component} from '@/mw/cms/model/Component';

interface GridFocusState {
  isFocused: boolean;
  focusedRowIndex?: number | undefined;
}

/** Tells every so many minutes that a grid is due for new content, unless the viewer is busy in it. */
export const useGridAutoRefresh = (tag: string, components: readonly Component[]) => {
  const focus = useRef<GridFocusState>({isFocused: false});
  const {restartIdleTime} = useAutoRefresh(
    tag,
    components,
    ({type}) => type === ComponentType.Grid && focus.current.isFocused,
  );
  return {
    setGridFocusState: useFunction((state: GridFocusState): void => {
      focus.current = state;
      restartIdleTime(state.isFocused && state.focusedRowIndex !== undefined);
    }),
  };
};
