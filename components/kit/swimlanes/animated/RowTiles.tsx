/*
 * Draws the moving part of a row: a tile for each item drawn so far, and placeholders in view
 * where one is still to come. The wanted items go through `useDrawnItems`, and keys, tiles and
 * placeholders all follow what it returns, not `items` itself. Both kinds take their place from
 * `getSlotStart`, so a tile appears exactly where its placeholder stood.
 */
import {useMemo} from 'react';
import {View} from 'react-native';
import {useComparedMemo} from '@/foundation/hooks';
import type {AnimatedSwimlaneProps} from './AnimatedSwimlaneProps';
import {AnimatedSwimlaneTile, type PressableTile, type TileEvents} from './AnimatedSwimlaneTile';
import type {RowItem} from './drawnItems';
import {getIndexesInView, getSlotStart, type RowGeometry} from './rowGeometry';
import {useDrawnItems} from './useDrawnItems';

const getItemKey = (item: unknown, originalIndex: number): string =>
  typeof item === 'object' && item !== null && 'id' in item && typeof item.id === 'string'
    ? item.id
    : String(originalIndex);

/** An operator may list one title twice in a row. */
const makeKeys = <Item,>(items: readonly RowItem<Item>[], getKey: (item: Item, index: number) => string) => {
  const used = new Set<string>();
  // A repeated key gets its original index added: a second `a` at index 7 becomes `a 7`. The first
  // one keeps the plain key.
  return items.map(({data, originalIndex}) => {
    const key = getKey(data, originalIndex);
    const unique = used.has(key) ? `${key} ${originalIndex}` : key;
    used.add(unique);
    return unique;
  });
};

type Props<Item> = Pick<
  AnimatedSwimlaneProps<Item>,
  | 'row'
  | 'visible'
  | 'itemHeight'
  | 'createTile'
  | 'keyExtractor'
  | 'placeholderComponent'
  | 'onTileFocus'
  | 'previewPlaybackSupported'
  | 'previewPlaybackEnabled'
> & {
  geometry: RowGeometry;
  offset: number;
  items: readonly RowItem<Item>[];
  revision: number;
  /** These are -1 when there is none. */
  focusedTile: number;
  selectedTileIndex: number;
  enlargedIndex: number | undefined;
  events: TileEvents<Item>;
  pressableRef: PressableTile;
  isDataSourceFinished: () => boolean;
  getLastRenderIndex: () => number;
};

/** What moves in a row: the tiles at hand, and in view placeholders for those that are still to come. */
export const RowTiles = <Item,>({
  row,
  visible = true,
  itemHeight,
  createTile,
  keyExtractor = getItemKey,
  placeholderComponent,
  onTileFocus,
  previewPlaybackSupported,
  previewPlaybackEnabled,
  geometry,
  offset,
  items,
  revision,
  focusedTile,
  selectedTileIndex,
  enlargedIndex,
  events,
  pressableRef,
  isDataSourceFinished,
  getLastRenderIndex,
}: Props<Item>) => {
  const {itemWidth, insetLeft} = geometry;
  const inView = getIndexesInView(geometry, offset);
  // Keeps one object until the items or the revision change, so that a mere scroll does not look
  // like new content.
  const content = useMemo(() => ({items, revision}), [items, revision]);
  const drawn = useDrawnItems(content, index => inView.includes(index), focusedTile, visible);
  const keys = useMemo(() => makeKeys(drawn.items, keyExtractor), [drawn.items, keyExtractor]);

  // While the source is unfinished, a slot without a drawn tile counts as to come; afterwards only
  // up to the last render index, so no placeholders stand past the row's end.
  const isToCome = (index: number): boolean =>
    (!isDataSourceFinished() || index <= getLastRenderIndex()) &&
    !drawn.items.some(({renderIndex}) => renderIndex === index);
  const places = placeholderComponent && visible ? inView.filter(isToCome) : [];
  // Stays -1 while the focus is on a real tile, so moving between tiles does not rebuild the
  // placeholders.
  const focusedPlaceholder = places.includes(focusedTile) ? focusedTile : -1;
  // `places` is a new array on each render, so its joined indexes are compared instead; of the
  // geometry, the item width and left inset stand in.
  const placeholders = useComparedMemo(
    () =>
      places.map(index => (
        <View
          key={`x${index}`}
          style={{
            position: 'absolute',
            top: 0,
            start: getSlotStart(geometry, index),
            width: itemWidth,
            height: itemHeight,
          }}
        >
          {placeholderComponent?.(row, index === focusedPlaceholder, undefined, onTileFocus)}
        </View>
      )),
    [places.join(), focusedPlaceholder, placeholderComponent, itemWidth, itemHeight, insetLeft],
  );
  return (
    <>
      {placeholders}
      {drawn.items.map(({data, originalIndex, renderIndex}, index) => (
        <AnimatedSwimlaneTile
          key={keys[index]}
          {...{row, data, originalIndex, createTile, events, pressableRef}}
          {...{previewPlaybackSupported, previewPlaybackEnabled}}
          index={renderIndex}
          revision={drawn.revision}
          start={getSlotStart(geometry, renderIndex)}
          width={itemWidth}
          height={itemHeight}
          focused={renderIndex === focusedTile}
          selected={renderIndex === selectedTileIndex}
          isInFront={renderIndex === enlargedIndex}
        />
      ))}
    </>
  );
};
