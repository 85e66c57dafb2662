import {memo, useEffect, useLayoutEffect, useMemo, useRef, type RefObject} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {TAFocusReporter, useMouseAwareProps, type EnlargementValue} from '@/components/kit/focus';
import {doNothing, returnFalse} from '@/foundation/core/functions';
import {useLazyValue} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import type {CreateAnimatedTile, TileHandle, TileHolder} from '../tiles';

/** The tile that a press of the row presses. */
export type PressableTile = RefObject<RefObject<TileHandle | null> | undefined>;

/** What tiles tell their row; the same for the row's whole life. */
export interface TileEvents<Item> {
  onFocus?: (index: number, data: Item) => void;
  onMount?: (data: Item) => void;
  onEnlargementChange?: (index: number, value: EnlargementValue) => void;
  onHide?: (originalIndex: number) => void;
}

interface Props<Item> {
  index: number;
  originalIndex?: number;
  row: number;
  data: Item;
  focused: boolean;
  selected: boolean;
  createTile: CreateAnimatedTile<Item>;
  events: TileEvents<Item>;
  pressableRef: PressableTile;
  /** The slot of a tile that stands in the moving part of the row. */
  start?: number;
  width?: number;
  height?: number;
  isInFront?: boolean;
  previewPlaybackSupported?: boolean | undefined;
  previewPlaybackEnabled?: boolean | undefined;
  /** With another one the same item is drawn anew. */
  revision?: number;
}

const useHoverable = (style: StyleProp<ViewStyle>) =>
  useMouseAwareProps(undefined, undefined, undefined, style);
const useTileView = isDesktopBrowser
  ? useHoverable
  : (style: StyleProp<ViewStyle>) => ({style, hovered: false});

const Tile = <Item,>({
  index,
  originalIndex = index,
  row,
  data,
  focused,
  selected,
  createTile,
  events,
  pressableRef,
  start,
  width,
  height,
  isInFront = false,
  previewPlaybackSupported,
  previewPlaybackEnabled,
}: Props<Item>) => {
  const view = useRef<View>(null);
  const handle = useRef<TileHandle>(null);
  const holder = useLazyValue<TileHolder>(() => ({
    refHandler: tile => {
      handle.current = tile;
    },
  }));
  const slot = useMemo<ViewStyle | undefined>(
    () =>
      start === undefined
        ? undefined
        : {position: 'absolute', top: 0, start, width, height, zIndex: isInFront ? 1 : 0},
    [start, width, height, isInFront],
  );
  const {hovered, ...viewProps} = useTileView(slot);
  const isShownFocused = focused || hovered;

  useLayoutEffect(() => {
    if (!isShownFocused) return undefined;
    pressableRef.current = handle;
    return () => {
      if (pressableRef.current === handle) pressableRef.current = undefined;
    };
  }, [isShownFocused, pressableRef]);
  useEffect(() => {
    if (!focused) return;
    TAFocusReporter.reportFocusByRef(view);
    events.onFocus?.(index, data);
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- new data under the focus bring no new focus
  }, [focused, index]);

  const {onMount} = events;
  const tile = createTile(
    {
      data,
      row,
      index,
      onEnlargementChange: value => events.onEnlargementChange?.(index, value),
      onFocus: doNothing,
      onMount: onMount && index === 0 ? () => onMount(data) : undefined,
      wrapAroundActive: returnFalse,
      previewPlaybackSupported,
      previewPlaybackEnabled,
      onVisibilityChangeRequest: visible => {
        if (!visible) events.onHide?.(originalIndex);
      },
    },
    holder,
  );
  return (
    <View {...viewProps} ref={view} testID={`tileparent_${index}`}>
      {tile(isShownFocused, selected)}
    </View>
  );
};

/** One tile of a row; it is drawn again only when something about it changes. */
// The type parameter would get lost.
export const AnimatedSwimlaneTile = memo(Tile) as typeof Tile;
