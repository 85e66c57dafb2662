import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils';
import type {Move} from './rowGeometry';

interface Options {
  /** Of the actions in the header. */
  count: number;
  /** The viewer has come far enough to need them. */
  qualifies: boolean;
  mouseEnabled: boolean;
  /** The row has the focus. */
  focused: boolean;
  /** There are no tiles to have it. */
  isEmpty: boolean;
}

/** The actions beside a row's title, and whether the row's focus is on them instead of on its tiles. */
export const useHeaderFocus = ({count, qualifies, mouseEnabled, focused, isEmpty}: Options) => {
  const [{state, getStateSync}, set] = useSynchronizedState({isInHeader: false, index: 0});
  const isOffered = qualifies && count > 0;
  const isShown = isOffered && (mouseEnabled || focused);
  const mustBeInHeader = isOffered && focused && isEmpty;
  if (state.isInHeader ? !isOffered : mustBeInHeader) set({...state, isInHeader: mustBeInHeader});

  const focusAction = useFunction((index: number): void =>
    set(current => ({...current, index: withinBoundaries(0, count - 1, index)})),
  );
  return {
    isInHeader: state.isInHeader && isOffered,
    getIsInHeader: useFunction(() => getStateSync().isInHeader),
    headerIndex: state.index,
    isShown,
    focusAction,
    moveInHeader: useFunction((move: Move) => focusAction(getStateSync().index + move)),
    /** Both answer whether the row has used the key. */
    navigateUp: useFunction((): boolean => {
      if (!isShown) return false;
      const {isInHeader} = getStateSync();
      set(current => ({...current, isInHeader: !isInHeader}));
      return !isInHeader;
    }),
    navigateDown: useFunction((): boolean => {
      if (isEmpty || !getStateSync().isInHeader) return false;
      set(current => ({...current, isInHeader: false}));
      return true;
    }),
  };
};
