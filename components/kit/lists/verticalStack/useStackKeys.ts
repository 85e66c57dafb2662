/*
 * Routes key presses to the row handlers while the stack has the focus. Keys arrive through
 * useOwnKeys, Back through a capture of its own, and presses on the stack through onPress; each
 * path looks up the focused row afresh and calls no handler without one. Vertical keys first ask
 * the handler whether the focus should stay, then move it by one visible row. Two kinds of index
 * are in play: the focus counts visible rows, whereas the handlers get the place among all rows.
 */
import {useRef} from 'react';
import {useOwnKeys} from '@/components/kit/swimlanes/standalone/useOwnKeys';
import {Log} from '@/foundation/core/log';
import {
  useBackPressCapture,
  useFunction,
  useSynchronizedState,
  useVerticalScrollStale,
} from '@/foundation/hooks';
import {useInteractionHandle} from '@/foundation/hooks/interactions';
import {
  defaultNavigationKeyState,
  KeyState,
  NativeActions,
  type NativeActionPayload,
} from '@/foundation/nativeActions';
import {isATV, isTVOS} from '@/foundation/platform';
import type {VisibleRow} from './useStackRows';
import type {RowKeyHandlers} from './VerticalStackProps';

const TAG = 'AnimatedVerticalStack';

interface Options extends RowKeyHandlers {
  visibleRows: readonly VisibleRow[];
  getFocusedIndex: () => number;
  focusRow: (visibleIndex: number) => void;
}

/** The remote control of a stack: Up and Down change the row, the other keys go to the focused one. */
export const useStackKeys = ({visibleRows, getFocusedIndex, focusRow, ...handlers}: Options) => {
  const [{state: hasFocus, getStateSync: getHasFocus}, setHasFocus] = useSynchronizedState(false);
  // The arrow that brings the focus is still on its way to the listeners; the very next one counts.
  const isArriving = useRef(false);
  const {shouldIgnoreVerticalScroll} = useVerticalScrollStale();
  const hold = useInteractionHandle();
  const getRow = () => visibleRows[getFocusedIndex()];

  // `index` is the place among all rows, for the handler; the move itself counts visible ones. If
  // row 1 of three is hidden, Down from row 0 asks with 0 and then goes to visible index 1, which
  // is row 2.
  const moveVertically = (step: -1 | 1, index: number, {sourceEvent}: NativeActionPayload) => {
    if (shouldIgnoreVerticalScroll()) return;
    const askRow = step < 0 ? handlers.onNavigateUp : handlers.onNavigateDown;
    // A wheel step changes the row without asking, so onNavigateUp and onNavigateDown are not
    // called for it.
    if (sourceEvent?.type !== 'wheel' && askRow(index).shouldStay) return;
    const from = getFocusedIndex();
    // Past either end there is no row, and the focus stays.
    if (!visibleRows[from + step]) return;
    hold.createTemporary();
    Log.debug(
      TAG,
      `handleKeyPress: ${step < 0 ? 'up' : 'down'} pressed focused row: ${from}, next row: ${from + step}`,
    );
    focusRow(from + step);
  };

  const handleKey = (event: NativeActionPayload) => {
    const {action, keyState = defaultNavigationKeyState} = event;
    const row = getRow();
    // A long press counts only where isATV holds; elsewhere the default key state alone gets
    // through.
    if (!row || !(keyState === defaultNavigationKeyState || (isATV && keyState === KeyState.KeyLongPress)))
      return;
    switch (action) {
      case NativeActions.Ok:
        // Elsewhere Ok comes in through onPress, which in turn does nothing on tvOS, so the two
        // paths do not both answer one press.
        if (!isTVOS) return;
        Log.debug(TAG, 'handleKeyPress: ok pressed');
        return handlers.onPressOK(row.index);
      case NativeActions.Left:
        Log.debug(TAG, `handleKeyPress: left pressed focusedSwimlane: ${getFocusedIndex()}`);
        return handlers.onNavigateLeft(row.index);
      case NativeActions.Right:
        Log.debug(TAG, `handleKeyPress: right pressed focusedSwimlane: ${getFocusedIndex()}`);
        return handlers.onNavigateRight(row.index);
      case NativeActions.Up:
        return moveVertically(-1, row.index, event);
      case NativeActions.Down:
        return moveVertically(1, row.index, event);
      default:
    }
  };
  useOwnKeys(handleKey, () => getHasFocus() && !isArriving.current);

  useBackPressCapture(() => {
    Log.debug(TAG, 'backHandler: back pressed');
    const row = getRow();
    // Without a row, or without an onBack, the answer is false.
    return (row && handlers.onBack?.(row.index)) ?? false;
  }, hasFocus);

  return {
    hasFocus,
    onFocusStateChanged: useFunction((focused: boolean) => {
      setHasFocus(focused);
      isArriving.current = focused;
      queueMicrotask(() => {
        isArriving.current = false;
      });
    }),
    onPress: useFunction(() => {
      const row = getRow();
      if (!row || isTVOS) return;
      Log.debug(TAG, 'smartTvOkHandler: ok pressed');
      handlers.onPressOK(row.index);
    }),
  };
};
