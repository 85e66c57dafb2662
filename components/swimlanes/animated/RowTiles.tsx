/*
 * Draws the moving content of one row: real tiles for the items at hand and placeholders for slots
 * whose items are still to come. The scroll offset gives the first slot in view, and from it
 * follow both the items treated as in view and the slots that would otherwise stay blank.
 * Placeholders come from two sources, the range that usePlaceholdersData keeps ahead of the items
 * and the gaps found in view. Tiles and placeholders alike are placed by getSlotStart from their
 * render index, so an item takes over the very slot of its placeholder.
 */
import {useMemo} from 'react';
import {View} from 'react-native';
import {defaultNumPagesAfter, defaultNumPagesBefore} from '@/components/data';
import {useComparedMemo, usePlaceholdersData} from '@/foundation/hooks';
import type {Direction} from '@/foundation/ui/constants';
import {range} from '@/foundation/utils';
import type {AnimatedSwimlaneProps} from './AnimatedSwimlaneProps';
import {AnimatedSwimlaneTile, type PressableTile, type TileEvents} from './AnimatedSwimlaneTile';
import {useDrawnItems, type RowItem} from './drawnItems';
import {getItemsPerPage, getSlotStart, type RowGeometry} from './rowGeometry';

/**
 * Only a string id serves as a key. An item with a numeric id, or with none, is known by its place
 * in the list.
 */
const getItemKey = (item: unknown, originalIndex: number): string =>
  typeof item === 'object' && item !== null && 'id' in item && typeof item.id === 'string'
    ? item.id
    : String(originalIndex);

/** An operator may list one title twice in a row. */
const makeKeys = <Item,>(items: readonly RowItem<Item>[], getKey: (item: Item, index: number) => string) => {
  // Two equal keys among siblings would make React mix up their tiles. With the id 'a' at the
  // original indexes 0 and 3 the keys are 'a' and 'a 3': the first keeps its plain key.
  const used = new Set<string>();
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
  /**
   * Travels with the items through useDrawnItems, so that a tile gets the revision that belongs to
   * the items being drawn.
   */
  revision: number;
  /** In which the row has moved. */
  direction: Direction;
  /** These are -1 when there is none. */
  focusedTile: number;
  selectedTileIndex: number;
  enlargedIndex: number | undefined;
  events: TileEvents<Item>;
  pressableRef: PressableTile;
  isDataSourceFinished: () => boolean;
  getLastRenderIndex: () => number;
  getNumberOfPages: () => number;
};

/** What moves in a row: the tiles at hand, and beside them placeholders for those that are still to come. */
export const RowTiles = <Item,>({
  row,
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
  direction,
  focusedTile,
  selectedTileIndex,
  enlargedIndex,
  events,
  pressableRef,
  isDataSourceFinished,
  getLastRenderIndex,
  getNumberOfPages,
}: Props<Item>) => {
  const {itemWidth, insetLeft} = geometry;
  const itemsPerPage = getItemsPerPage(geometry);
  const {updatePlaceholdersData, getPlaceholdersIndexRange} = usePlaceholdersData({
    itemsData: items,
    horizontal: true,
    navigationDirection: direction,
    placeholdersSupported: placeholderComponent !== undefined,
    initialPlaceholdersCount: itemsPerPage + 1,
    additionalPlaceholdersThreshold: itemsPerPage,
    additionalPlaceholdersCount: itemsPerPage * Math.max(defaultNumPagesBefore, defaultNumPagesAfter),
    isDataSourceFinished,
    getLastRenderIndex,
    getNumberOfPages,
  });
  // The update has to run before the range is read. The end is exclusive: from 8 to 11 gives the
  // slots 8, 9 and 10, and no range gives none. The offset is not among the dependencies, so
  // scrolling alone does not move these slots.
  const ahead = useComparedMemo(() => {
    updatePlaceholdersData();
    const {beginIndex, endIndex} = getPlaceholdersIndexRange() ?? {beginIndex: 0, endIndex: 0};
    return range(endIndex - beginIndex, beginIndex);
  }, [items, direction, itemsPerPage]);

  // The slot at the left edge, even if it is partly scrolled out: offset 650 with tiles 200 wide
  // gives 3.
  const firstInView = Math.floor(offset / itemWidth);
  // The pair keeps its identity until the items or the revision change, so a draw for another
  // reason, such as a new focus, does not look like new content.
  const content = useMemo(() => ({items, revision}), [items, revision]);
  // Both ends count, which makes one slot more than a page, because a partly hidden tile on one
  // side leaves room for a part of one on the other.
  const drawn = useDrawnItems(content, index => index >= firstInView && index <= firstInView + itemsPerPage);
  const keys = useMemo(() => makeKeys(drawn.items, keyExtractor), [drawn.items, keyExtractor]);

  // After a leap neither the tiles nor their placeholders may be in view yet.
  const inView = range(itemsPerPage + 1, firstInView);
  // A slot is covered by a placeholder ahead or by a tile that is really drawn; an item that is at
  // hand but not drawn yet does not count.
  const isCovered = (index: number): boolean =>
    ahead.includes(index) || drawn.items.some(({renderIndex}) => renderIndex === index);
  // While the source still fetches, any slot may be filled. Once it has finished, slots past the
  // last index stay blank instead of promising a tile that never comes.
  const isToCome = (index: number): boolean => !isDataSourceFinished() || index <= getLastRenderIndex();
  const missing = placeholderComponent ? inView.filter(index => !isCovered(index) && isToCome(index)) : [];
  // The two lists cannot overlap, since covered slots were left out of the second, so no slot gets
  // two placeholders with the same key.
  const places = [...ahead, ...missing];

  // Stays at -1 while the focus is on a real tile, so moving from tile to tile does not build the
  // placeholders anew.
  const focusedPlaceholder = places.includes(focusedTile) ? focusedTile : -1;
  // The list of places is a new array at every draw, so its joined text is compared instead: [8,
  // 9] is '8,9' each time.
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
