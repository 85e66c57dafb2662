import {useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet} from 'react-native';
import {DataFetcherState} from '@/components/kit/data';
import {FocusParent, ZelvoInteractive} from '@/components/kit/focus';
import {useContainerStyle} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {useLazyValue, useSynchronizedState, useThrottle} from '@/foundation/hooks';
import {KeyState, NativeActions} from '@/foundation/nativeActions';
import {isDesktopBrowser, isTVOS} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {AnimatedSwimlane} from '../animated/AnimatedSwimlane';
import type {AnimatedSwimlaneHandle} from '../animated/AnimatedSwimlaneProps';
import {FocusPrison} from './FocusPrison';
import type {StandaloneSwimlaneProps} from './StandaloneSwimlaneProps';
import {useOwnKeys} from './useOwnKeys';

const keyInterval = isTVOS ? 0 : 100;

// What is not among them the row uses itself, for the way between its tiles and its header.
const bothEdges: readonly Direction[] = [Direction.Up, Direction.Down];
const upwards: readonly Direction[] = [Direction.Up];
const downwards: readonly Direction[] = [Direction.Down];

const styles = createStyles({parent: {width: '100%'}, row: StyleSheet.absoluteFill});

/** A row that stands by itself: one focus target that hears the keys of the remote control. */
export const StandaloneSwimlaneGrosso = <Item,>({
  ref,
  debugName,
  itemWidth,
  itemHeight,
  itemsSpacing = 0,
  style,
  trapFocus = true,
  focusOnAppear,
  staticHeaderActions,
  onTileFocus,
  onHeaderTileFocus,
  onDataFetcherStateChanged,
  onLayout,
  ...rowProps
}: StandaloneSwimlaneProps<Item>) => {
  const row = useRef<AnimatedSwimlaneHandle>(null);
  const [{state: focused, getStateSync: isFocused}, setFocused] = useSynchronizedState(false);
  const [isEmpty, setEmpty] = useState(false);
  const [exitEdges, setExitEdges] = useState(bothEdges);
  const isActive = !isEmpty || Boolean(staticHeaderActions?.length);
  const containerStyle = useContainerStyle({itemHeight, style});

  const handle = useLazyValue<AnimatedSwimlaneHandle>(() => ({
    scrollLeft: () => row.current?.scrollLeft(),
    scrollRight: () => row.current?.scrollRight(),
    scrollToIndex: (...target) => row.current?.scrollToIndex(...target),
    navigateUp: () => row.current?.navigateUp() ?? false,
    navigateDown: () => row.current?.navigateDown() ?? false,
    onPress: () => row.current?.onPress(),
  }));
  useImperativeHandle(ref, () => handle, [handle]);

  const operations = useLazyValue(
    () =>
      new Map<NativeActions, () => unknown>([
        [NativeActions.Ok, handle.onPress],
        [NativeActions.Left, handle.scrollLeft],
        [NativeActions.Right, handle.scrollRight],
        [NativeActions.Up, handle.navigateUp],
        [NativeActions.Down, handle.navigateDown],
      ]),
  );
  const operate = useThrottle((action: NativeActions) => operations.get(action)?.(), keyInterval);
  useOwnKeys(
    ({action, keyState}) => {
      if (keyState === undefined || keyState === KeyState.KeyUp) operate(action);
    },
    // The key that brings the focus is heard before the row is drawn with it; the next one counts.
    () => !isDesktopBrowser && focused && isFocused(),
  );

  const wrapperProps = {debugName, style: containerStyle, onLayout};
  const content = (
    <AnimatedSwimlane<Item>
      {...rowProps}
      {...{ref: row, itemHeight, focused, staticHeaderActions}}
      row={0}
      itemWidth={itemWidth + itemsSpacing}
      style={styles.row}
      onTileFocus={(index, ownRow, item, areActionsShown) => {
        setExitEdges(areActionsShown ? downwards : bothEdges);
        onTileFocus?.(index, ownRow, item, areActionsShown);
      }}
      onHeaderTileFocus={(index, ownRow, action) => {
        setExitEdges(isEmpty ? bothEdges : upwards);
        onHeaderTileFocus?.(index, ownRow, action);
      }}
      onDataFetcherStateChanged={(state, ownRow) => {
        // A row that fetches anew keeps the focus that it has.
        const isWaiting = state === DataFetcherState.FetchingFirstPage && !isFocused();
        setEmpty(isWaiting || state === DataFetcherState.NoData);
        onDataFetcherStateChanged?.(state, ownRow);
      }}
    />
  );
  return (
    <FocusParent style={styles.parent} active={isActive}>
      {trapFocus ? (
        <FocusPrison {...wrapperProps} {...{exitEdges, focusOnAppear}} focusPrisonStateChanged={setFocused}>
          {content}
        </FocusPrison>
      ) : (
        <ZelvoInteractive
          {...wrapperProps}
          activeOpacity={1}
          hasTVPreferredFocus={focusOnAppear}
          disabled={!isActive}
          onFocusStateChanged={setFocused}
          scrollOnFocus={false}
        >
          {content}
        </ZelvoInteractive>
      )}
    </FocusParent>
  );
};
StandaloneSwimlaneGrosso.displayName = 'StandaloneSwimlaneGrosso';
