/*
 * Lays out a catalogue for phones and tablets as a list of wide rows. Each row collects its texts,
 * icons, progress and press action from the tile hooks and hands them to a tile that only draws.
 * If a press leads to several events, they come back through setEventsForSelection and a selector
 * opens beside the row.
 */
import {memo, useState} from 'react';
import {
  EventSelector,
  TileIconsRow,
  useMediaTileConfig,
  useMediaTileHelpers,
  useMediaTileIcons,
  useProgress,
} from '@/components/kit/tiles';
import type {EventObject} from '@/mw/model/media/EventObject';
import {
  defaultIncludeIcons,
  getCatalogueTileProps,
  type CatalogueLayoutProps,
  type CatalogueTileProps,
} from '../CatalogueLayoutProps';
import {ListScreenPiccolo} from './ListScreenPiccolo';
import {MediaTileWidePiccolo} from './MediaTileWidePiccolo';
import {RowList} from './RowList';

const CatalogueTilePiccolo = memo(function CatalogueTilePiccolo(props: CatalogueTileProps) {
  const {media, contentLocation, selectable, selected, onSelect, posterMaskVisible} = props;
  const config = useMediaTileConfig(media, true);
  // An empty list means that no selector is open, and closing it restores that.
  const [events, setEventsForSelection] = useState<readonly EventObject[]>([]);
  const {onPress, isBlocked} = useMediaTileHelpers({media, contentLocation, setEventsForSelection});
  const {progress} = useProgress(media);
  // Needs the progress and the blocked state from the two hooks above, so it comes last.
  const {mainMediaIcons} = useMediaTileIcons(media, progress, {includeIcons: defaultIncludeIcons, isBlocked});
  // The tile opens a line for marks as soon as it gets a renderer, so without icons or tags it
  // must get none.
  const hasMarks = mainMediaIcons.icons.length + mainMediaIcons.tags.length > 0;
  return (
    <>
      <MediaTileWidePiccolo
        {...{media, config, isBlocked, selectable, selected, posterMaskVisible}}
        onPress={posterMaskVisible ? undefined : onPress}
        onSelectionCheckboxPress={checked => onSelect?.(media, checked)}
        firstRowItemsRenderer={hasMarks ? () => <TileIconsRow mediaIcons={mainMediaIcons} /> : undefined}
      />
      {events.length > 0 && (
        <EventSelector {...{events, contentLocation}} onClose={() => setEventsForSelection([])} />
      )}
    </>
  );
});

/**
 * A new list key mounts a new list, so another order does not inherit the old scroll position.
 */
export const CatalogueScreenPiccolo = (props: CatalogueLayoutProps) => (
  <ListScreenPiccolo {...props} keepsTitleInLandscape>
    <RowList
      key={props.listKey}
      items={props.data}
      isLoading={props.loading}
      onRetry={props.onRetry}
      onEndReached={props.requestNextPage}
      renderTile={media => <CatalogueTilePiccolo {...getCatalogueTileProps(props, media)} />}
    />
    {props.children}
  </ListScreenPiccolo>
);
