import {DataFetcherState} from '@/components/kit/data';
import {useContainerStyle} from '@/components/kit/lists/basic';
import {doNothing} from '@/foundation/core/functions';
import {SwimlanePiccolo} from '../SwimlanePiccolo';
import type {TileHolder, TileProps} from '../tiles';
import type {StandaloneSwimlaneProps} from './StandaloneSwimlaneProps';

/** Under the finger tiles are pressed directly. */
const holder: TileHolder = {refHandler: doNothing};

const toAnimatedProps = <Item,>(props: TileProps<Item>) => ({
  ...props,
  onEnlargementChange: doNothing,
  previewPlaybackSupported: undefined,
  previewPlaybackEnabled: undefined,
});

/** A row that stands by itself, under the finger. */
export const StandaloneSwimlanePiccolo = <Item,>({
  ref: _ref,
  itemWidth,
  itemHeight,
  itemsSpacing = 0,
  style,
  selectedTileIndex,
  placeholderComponent: _placeholderComponent,
  createTile,
  createHeaderTile,
  onSwimlaneEmpty,
  onDataFetcherStateChanged,
  ...props
}: StandaloneSwimlaneProps<Item>) => (
  <SwimlanePiccolo
    {...props}
    row={0}
    itemWidth={itemWidth + itemsSpacing}
    itemHeight={itemHeight}
    swimlaneHeight={itemHeight}
    style={useContainerStyle({itemHeight, style})}
    createTile={tileProps =>
      createTile(toAnimatedProps(tileProps), holder)(false, tileProps.index === selectedTileIndex)
    }
    createHeaderTile={tileProps => createHeaderTile?.(toAnimatedProps(tileProps), holder)(false, false)}
    onDataFetcherStateChanged={(state, row) => {
      if (state === DataFetcherState.NoData) onSwimlaneEmpty?.();
      onDataFetcherStateChanged?.(state, row);
    }}
  />
);
StandaloneSwimlanePiccolo.displayName = 'StandaloneSwimlanePiccolo';
