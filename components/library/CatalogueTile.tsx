/*
 * Draws one media item as a tile, with a checkbox for selection and a mask for items that cannot
 * be chosen. The platform decides once, at load, which of two components is used; both take the
 * same props. The big-screen one hands nearly everything to MediaTile, while the other gathers the
 * press handling, progress and icons itself and can open an event selector beside the tile.
 */
import {memo, useState} from 'react';
import {IconType} from '@/components/kit/icons';
import {
  EventSelector,
  excludeTileIcons,
  MediaTile,
  TileIconsRow,
  useMediaTileConfig,
  useMediaTileHelpers,
  useMediaTileIcons,
  useProgress,
} from '@/components/kit/tiles';
import {doNothing} from '@/foundation/core/functions';
import {isBigScreen} from '@/foundation/platform';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {MediaTileWidePiccolo} from './MediaTileWidePiccolo';

/**
 * Built once at module level, so each tile passes on the same reference.
 */
export const defaultIncludeIcons = excludeTileIcons([IconType.Check]);

interface Props {
  media: MediaObject;
  contentLocation: ContentLocation;
  selectable: boolean;
  selected: boolean;
  /**
   * The tile is memoised with a shallow comparison, so a handler created anew on each render of
   * the parent would make every tile render again.
   */
  onSelect: (media: MediaObject, checked: boolean) => void;
  /** Dimmed, and deaf to presses. */
  isMasked?: boolean;
}

/**
 * A masked tile gets a handler that does nothing, since an undefined onPress would leave the press
 * to MediaTile.
 */
function CatalogueTileGrosso({media, contentLocation, selectable, selected, onSelect, isMasked}: Props) {
  return (
    <MediaTile
      {...{media, contentLocation}}
      config={useMediaTileConfig(media, true)}
      includeIcons={defaultIncludeIcons}
      focusFrameAlwaysVisible
      checkboxVisible={selectable}
      checkboxChecked={selected}
      onCheckboxToggle={checked => onSelect(media, checked)}
      posterMaskVisible={isMasked}
      onPress={isMasked ? doNothing : undefined}
    />
  );
}

function CatalogueTilePiccolo({media, contentLocation, selectable, selected, onSelect, isMasked}: Props) {
  const config = useMediaTileConfig(media, true);
  // Filled through the setter given to the tile helpers. The selector is shown while the list is
  // not empty, and closing it sets the list back to empty.
  const [events, setEventsForSelection] = useState<readonly EventObject[]>([]);
  const {onPress, isBlocked} = useMediaTileHelpers({media, contentLocation, setEventsForSelection});
  const {progress} = useProgress(media);
  const {mainMediaIcons} = useMediaTileIcons(media, progress, {includeIcons: defaultIncludeIcons, isBlocked});
  // Either kind is enough: no icons and one tag give 1. With neither, no renderer is passed, so
  // the tile is not given a row without content.
  const hasMarks = mainMediaIcons.icons.length + mainMediaIcons.tags.length > 0;
  return (
    <>
      <MediaTileWidePiccolo
        {...{media, config, isBlocked, selectable, selected}}
        posterMaskVisible={isMasked}
        onPress={isMasked ? undefined : onPress}
        onSelectionCheckboxPress={checked => onSelect(media, checked)}
        firstRowItemsRenderer={hasMarks ? () => <TileIconsRow mediaIcons={mainMediaIcons} /> : undefined}
      />
      {events.length > 0 && (
        <EventSelector {...{events, contentLocation}} onClose={() => setEventsForSelection([])} />
      )}
    </>
  );
}

/** An item of the watch list or of "continue watching". */
export const CatalogueTile = memo(isBigScreen ? CatalogueTileGrosso : CatalogueTilePiccolo);
