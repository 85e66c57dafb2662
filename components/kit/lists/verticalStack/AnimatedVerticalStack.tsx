/*
 * Draws a column of rows that scrolls so that the focused one comes into place. Data flows one way
 * through the hooks: the rows that aren't hidden, then the focus among them, then offsets and the
 * window to draw, and last the keys. Two kinds of index are in use: positions among the visible
 * rows inside, and indexes in the full list towards rows and most callbacks. On a desktop browser
 * a wheel handler takes the place of the focus prison.
 */
import {useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AnimatedScrollContainer} from '@/components/kit/animation/AnimatedScrollContainer';
import {FocusParent} from '@/components/kit/focus';
import {unmarked} from '@/components/kit/focus/ZelvoInteractive';
import {createStyles} from '@/components/kit/styling';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {useFunction, useLazyValue, useViewSize} from '@/foundation/hooks';
import {isDesktopBrowser, isWeb} from '@/foundation/platform';
import {Direction, scrollAnimationDuration} from '@/foundation/ui/constants';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {StackRow, type StackRowEvents} from './StackRow';
import {StackWheel} from './StackWheel';
import {useFocusedRow} from './useFocusedRow';
import {useStackKeys} from './useStackKeys';
import {useStackReports} from './useStackReports';
import {useStackRows, type VisibleRow} from './useStackRows';
import {useStackScroll} from './useStackScroll';
import type {VerticalStackProps} from './VerticalStackProps';

const styles = createStyles({stack: {flex: 1, alignSelf: 'stretch'}, unmeasured: {opacity: 0}});

/** A column of rows for the remote control: one focus target, which glides the focused row to its top. */
export const AnimatedVerticalStack = <Item = MediaObject,>(props: VerticalStackProps<Item>) => {
  const {
    ref,
    rows,
    renderRow,
    topInset = 0,
    verticalScrollEnabled = true,
    fixedVerticalNavigationEnabled,
  } = props;
  const {visibleRows, reportLoaded} = useStackRows(rows);
  // Until the first layout the height is 0, and on the web the stack stays transparent for that
  // time.
  const [size, onLayout] = useViewSize();
  const {focusedIndex, getFocusedIndex, focusRow} = useFocusedRow(visibleRows);
  const {offsetY, offsets, renderWindow, scrollBy} = useStackScroll({
    ...props,
    visibleRows,
    focusedIndex,
    height: size.height,
  });
  const {hasFocus, onFocusStateChanged, onPress} = useStackKeys({
    ...props,
    visibleRows,
    getFocusedIndex,
    focusRow,
  });
  const reportData = useStackReports(props, visibleRows, renderWindow);
  // Turns an index of the full list into a position among the visible rows. With row 1 hidden,
  // index 2 gives 1 and index 1 gives -1.
  const findRow = (index: number) => visibleRows.findIndex(row => row.index === index);

  useImperativeHandle(ref, () => ({
    scrollToIndex: index => focusRow(findRow(index)),
    isRowLoaded: index => findRow(index) >= 0,
    resetFocus: () => focusRow(0),
  }));

  const [isAtRowStart, setAtRowStart] = useState(true);
  const [mayLeaveUpwards, setMayLeaveUpwards] = useState(true);
  const hoveredRow = useRef<number | undefined>(undefined);
  const onElementFocus = useFunction(
    (index: number, elementIndex: number, isWayUpFree: boolean, item?: Item) => {
      // The first index counts visible rows, the third counts all rows. The focused position is
      // read at the time of the call, and the row's own index stands in if there is no such row.
      props.onFocusChange?.(
        findRow(index),
        elementIndex,
        visibleRows[getFocusedIndex()]?.index ?? index,
        item,
      );
      setAtRowStart(elementIndex === 0);
      setMayLeaveUpwards(isWayUpFree);
    },
  );
  const onHover = useFunction((hovered: boolean, index: number) => {
    // Entering the next row may be told before leaving the former one. A leave therefore clears
    // the hover only if it comes from the row still noted; after entering row 2, a late leave of
    // row 1 changes nothing.
    if (hovered || hoveredRow.current === index) hoveredRow.current = hovered ? index : undefined;
    props.onHoverChange?.(hovered, index);
  });
  // Shared by the memoized rows. A new object on each render would make all of them draw again.
  const events = useLazyValue<StackRowEvents<Item>>(() => ({
    onLoaded: reportLoaded,
    onDataAvailable: reportData,
    onElementFocus,
    onHover,
  }));

  const stepSideways = (direction: Direction) => {
    // The row under the pointer goes before the focused one. Both are indexes of the full list, as
    // the handlers expect.
    const index = hoveredRow.current ?? visibleRows[focusedIndex]?.index;
    if (index !== undefined)
      (direction === Direction.Left ? props.onNavigateLeft : props.onNavigateRight)(index);
  };

  // The end of the window is included. The focused row is drawn even outside it: with a window
  // from 2 to 4 and the focus at 6, rows 2, 3, 4 and 6 are drawn. A row without height is left
  // out.
  const isDrawn = ({height}: VisibleRow, at: number) =>
    height > 0 && (at === focusedIndex || (at >= renderWindow.beginIndex && at <= renderWindow.endIndex));
  const content = (
    <AnimatedScrollContainer
      {...{size, offsetY}}
      style={[StyleSheet.absoluteFill, props.containerStyle]}
      webTransitionDuration={isDesktopBrowser ? 0 : scrollAnimationDuration}
    >
      {visibleRows.map(
        (row, at) =>
          isDrawn(row, at) && (
            <StackRow
              key={row.id}
              {...{events, renderRow}}
              index={row.index}
              top={topInset + (offsets[at] ?? 0)}
              height={row.height}
              focused={hasFocus && at === focusedIndex}
              fadesItself={rows[row.index]?.fadesItself ?? false}
              visible={!fixedVerticalNavigationEnabled || at === focusedIndex}
            />
          ),
      )}
    </AnimatedScrollContainer>
  );
  // The edges where the focus may leave the prison. Left is open only at a row's first element, Up
  // only on the first row when the row allows it, Down only on the last. With a single visible row
  // both Up and Down can be open; Right is not in the list.
  const exitEdges = [
    ...(isAtRowStart ? [Direction.Left] : []),
    ...(focusedIndex === 0 && mayLeaveUpwards ? [Direction.Up] : []),
    ...(focusedIndex === visibleRows.length - 1 ? [Direction.Down] : []),
  ];

  return (
    <FocusParent
      active={visibleRows.length > 0}
      onLayout={onLayout}
      testID={props.testID}
      style={[styles.stack, unmarked, isWeb && size.height === 0 && styles.unmeasured]}
    >
      {isDesktopBrowser ? (
        <>
          {content}
          <StackWheel onScroll={verticalScrollEnabled ? scrollBy : undefined} onStep={stepSideways} />
        </>
      ) : (
        <FocusPrison
          {...{exitEdges, onPress}}
          debugName="AnimatedVerticalStack"
          testID="vertical_stack"
          style={styles.stack}
          scrollOnFocus={false}
          focusOnAppear={props.focusOnAppear}
          focusPrisonStateChanged={onFocusStateChanged}
        >
          {content}
        </FocusPrison>
      )}
    </FocusParent>
  );
};
