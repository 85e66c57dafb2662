/*
 * Places one tile or placeholder at its spot in the grid and connects it with the grid's events.
 * Both kinds share Slot, which does the positioning, reports static focus and passes fixed
 * callbacks to the render function. The memoized wrappers keep slots whose props are unchanged
 * from being drawn again.
 */
import {memo, useEffect, useMemo, useRef, type ReactNode} from 'react';
import {View, type ViewStyle} from 'react-native';
import {TAFocusReporter, type EnlargementValue} from '@/components/kit/focus';
import type {TileHandle} from '@/components/kit/swimlanes';
import {useLazyValue, usePropsDependentRef} from '@/foundation/hooks';
import type {GridItemProps, GridPlaceholderProps} from './ReanimatedGridProps';

/** What tiles tell their grid; the same for the grid's whole life. */
export interface GridEvents {
  /**
   * Null means that the tile is gone and its handle must be forgotten.
   */
  setHandle: (index: number, handle: TileHandle | null) => void;
  onEnlargementChange: (index: number, value: EnlargementValue) => void;
  /**
   * Takes the item's original index, since the place where it is drawn changes once tiles before
   * it hide.
   */
  onHide: (originalIndex: number) => void;
}

interface SlotProps {
  index: number;
  top: number;
  start: number;
  width: number;
  height: number;
  isInFront: boolean;
  /** Nothing where tiles know of their focus by themselves, or need not know. */
  staticallyFocused: boolean | undefined;
  previewPlaybackSupported: boolean | undefined;
  events: GridEvents;
}

type Props = SlotProps & {
  testID: string;
  /**
   * Missing for placeholders, which have no item yet.
   */
  originalIndex?: number;
  render: (props: GridPlaceholderProps) => ReactNode;
};

const Slot = ({
  index,
  originalIndex,
  top,
  start,
  width,
  height,
  isInFront,
  staticallyFocused,
  previewPlaybackSupported,
  events,
  testID,
  render,
}: Props) => {
  const view = useRef<View>(null);
  // Lets the callbacks below, which are built once, read the current values. The original index
  // can change within a slot when tiles before it hide.
  const place = usePropsDependentRef({index, originalIndex});
  // A ref function that changed with each render would make React release the handle and set it
  // again every time.
  const callbacks = useLazyValue(() => ({
    ref: (handle: TileHandle | null) => events.setHandle(place.current.index, handle),
    onEnlargementChange: (value: EnlargementValue) => events.onEnlargementChange(place.current.index, value),
    onVisibilityChangeRequest: (visible: boolean) => {
      // Only hiding is passed on, and a placeholder has nothing to hide.
      if (!visible && place.current.originalIndex !== undefined) events.onHide(place.current.originalIndex);
    },
  }));
  // The tile in front is raised so that its enlarged edges cover the neighbours.
  const style = useMemo<ViewStyle>(
    () => ({position: 'absolute', top, start, width, height, zIndex: isInFront ? 1 : 0}),
    [top, start, width, height, isInFront],
  );
  useEffect(() => {
    // Only gaining the focus is reported, not losing it.
    if (staticallyFocused) TAFocusReporter.reportFocusByRef(view);
  }, [staticallyFocused]);
  return (
    <View ref={view} testID={testID} style={style}>
      {render({...callbacks, staticallyFocused, previewPlaybackSupported})}
    </View>
  );
};

interface ItemProps<Item> extends SlotProps {
  data: Item;
  originalIndex: number;
  renderItem: (props: GridItemProps<Item>) => ReactNode;
}

/**
 * This render function is new each time, which does no harm because memo compares the props one
 * level above, before Slot is reached.
 */
const Item = <Data,>({data, renderItem, ...slot}: ItemProps<Data>) => (
  <Slot {...slot} testID={`tileparent_${slot.index}`} render={props => renderItem({...props, data})} />
);

/** One tile of a grid; it is drawn again only when something about it changes. */
// The type parameter would get lost.
export const ReanimatedGridItem = memo(Item) as typeof Item;

interface PlaceholderProps extends SlotProps {
  renderPlaceholder: (props: GridPlaceholderProps) => ReactNode;
}

/** Holds the place of a tile that is still to come. */
export const ReanimatedGridPlaceholder = memo(function ReanimatedGridPlaceholder({
  renderPlaceholder,
  ...slot
}: PlaceholderProps) {
  return <Slot {...slot} testID={`tileplaceholder_${slot.index}`} render={renderPlaceholder} />;
});
