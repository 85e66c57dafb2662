/*
 * Wraps one row of the stack in a fading holder and hands it its place and its reporting
 * functions. Layout and reports are memoized and the component itself is too, so a moved focus
 * redraws only the rows whose props change.
 */
import {memo, useMemo, type ReactNode} from 'react';
import {FadingView} from '@/components/kit/animation/FadingView';
import {fadingLayer} from '@/components/kit/animation/layers';
import {createStyles} from '@/components/kit/styling';
import {opacityAnimationDuration} from '@/foundation/ui/constants';
import type {RowLayout, StackRowProps} from './VerticalStackProps';

const styles = createStyles({holder: {position: 'absolute', top: 0, left: 0, right: 0}});

/** What rows tell their stack, each with its own index first. */
export interface StackRowEvents<Item> {
  onLoaded: (index: number, empty: boolean, height?: number) => void;
  onDataAvailable: (index: number, item: Item) => void;
  onElementFocus: (index: number, elementIndex: number, mayLeaveUpwards: boolean, item?: Item) => void;
  /**
   * Here the index comes second, so this one is passed on unbound and the row gives its index
   * itself.
   */
  onHover: (hovered: boolean, index: number) => void;
}

interface Props<Item> {
  index: number;
  top: number;
  height: number;
  focused: boolean;
  visible: boolean;
  fadesItself: boolean;
  events: StackRowEvents<Item>;
  renderRow: (props: StackRowProps<Item>) => ReactNode;
}

const Row = <Item,>({index, top, height, focused, visible, fadesItself, events, renderRow}: Props<Item>) => {
  // The same object is kept while place and height stay, so a row can compare it by identity.
  const layout = useMemo<RowLayout>(
    () => ({position: 'absolute', left: 0, right: 0, top, height}),
    [top, height],
  );
  const reports = useMemo(
    () => ({
      onLoaded: events.onLoaded.bind(null, index),
      onDataAvailable: events.onDataAvailable.bind(null, index),
      onElementFocus: events.onElementFocus.bind(null, index),
      onHover: events.onHover,
    }),
    [events, index],
  );
  // A row that fades itself stays at opacity 1 here even when not visible, or it would fade twice.
  // Other rows go to 0.
  return (
    <FadingView
      opacity={Number(visible || fadesItself)}
      duration={opacityAnimationDuration}
      style={[styles.holder, !fadesItself && fadingLayer]}
    >
      {renderRow({index, focused, visible, layout, ...reports})}
    </FadingView>
  );
};

// The type parameter would get lost.
export const StackRow = memo(Row) as typeof Row;
