/*
 * Supplies a media swimlane with the function that creates its tiles and the one that draws its
 * placeholders. The row holds the focus and passes it to the tiles as a flag, so they are told to
 * look focused and not to scroll by themselves. Callbacks of the tiles are translated on the way,
 * so that the owner of the row learns the index along with the media item.
 */
import {useCallback} from 'react';
import type {CreateAnimatedTile, OnTileFocus} from '@/components/kit/swimlanes';
import {doNothing} from '@/foundation/core/functions';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import {getMediaName} from '@/foundation/media/texts';
import {StringUtils} from '@/foundation/utils';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {TileConfig} from './media/TileConfig';
import {MediaTile} from './MediaTile';
import type {MediaTileType} from './MediaTileType';
import {StaticTile} from './StaticTile';

interface MediaSwimlaneTilesOptions {
  /** `fallback` is what the tile would do by itself. */
  onPress?: ((index: number, media: MediaObject, fallback: () => void) => void) | undefined;
  /**
   * Other, when left out.
   */
  contentLocation?: ContentLocation | undefined;
  onHoverStateChanged?: ((hovered: boolean, index: number, media: MediaObject) => void) | undefined;
  contextOverlayEnabled?: boolean | undefined;
  tileType?: MediaTileType | undefined;
  /**
   * A config returned from here is used whole, and showEpisodeTitle counts only where none is
   * returned. The function is a dependency of createTile, so one made anew in each render makes
   * createTile anew as well.
   */
  createTileConfig?: ((media: MediaObject) => TileConfig | undefined) | undefined;
  showEpisodeTitle?: boolean | undefined;
  vertical?: boolean | undefined;
}

/**
 * Has no media to open, so a press does nothing, but it still reports that the focus has reached
 * it.
 */
const PlaceholderTile = (props: {focused: boolean; vertical: boolean | undefined; onFocus: () => void}) => {
  const {focused, vertical, onFocus} = props;
  // Depends on the flag alone: a new onFocus function, which the parent makes in each render, does
  // not cause another report.
  useLazyEffect(() => {
    if (focused) onFocus();
  }, [focused]);
  return <StaticTile empty vertical={vertical} staticallyFocused={focused} onPress={doNothing} />;
};

/** The tiles and placeholders of a row of media that moves the focus in their stead. */
export const useDefaultMediaSwimlaneTiles = ({
  onPress,
  contentLocation = ContentLocation.Other,
  onHoverStateChanged,
  contextOverlayEnabled,
  tileType,
  createTileConfig,
  showEpisodeTitle,
  vertical,
}: MediaSwimlaneTilesOptions = {}) => {
  // Hooks must run whether or not a handler was given, so doNothing fills the gap.
  const press = useFunction(onPress ?? doNothing);
  const hover = useFunction(onHoverStateChanged ?? doNothing);
  // Remembers what the line with doNothing conceals: without a handler the tile must get
  // undefined, so that its own reaction to a press stays in force.
  const hasPress = onPress !== undefined;

  // The row number and the wrap-around flag are taken out here to keep them from reaching
  // MediaTile with the remaining item props. The handlers are reached through `press` and `hover`,
  // which is why onPress and onHoverStateChanged are not dependencies themselves.
  const createTile = useCallback<CreateAnimatedTile<MediaObject>>(
    ({data: media, index, row: _row, wrapAroundActive: _wraps, onFocus, ...itemProps}, {refHandler}) => {
      const props = {
        ...itemProps,
        media,
        contentLocation,
        tileType,
        contextOverlayEnabled,
        vertical,
        config: createTileConfig?.(media) ?? {showEpisodeTitle},
        testID: `tile_${StringUtils.humanCaseToSnakeCase(getMediaName(media))}`,
        // The tile reports media and event, while the row wants the event alone.
        onFocus: (_media: MediaObject, event?: object) => onFocus(event),
        onHoverStateChanged: (hovered: boolean) => hover(hovered, index, media),
        onPress: hasPress
          ? (pressed: MediaObject, fallback: () => void) => press(index, pressed, fallback)
          : undefined,
      };
      // The props above are built once per item; a change of focus merely calls this function
      // again with the new flag.
      return function Tile(focused) {
        return (
          <MediaTile
            key={media.id}
            {...props}
            ref={refHandler}
            staticallyFocused={focused}
            scrollOnFocus={false}
          />
        );
      };
    },
    [
      contentLocation,
      tileType,
      contextOverlayEnabled,
      vertical,
      createTileConfig,
      showEpisodeTitle,
      hasPress,
      hover,
      press,
    ],
  );

  // The unused third parameter holds the place of the fourth. Without onTileFocus, the focus on a
  // placeholder goes unreported.
  const placeholderComponent = useCallback(
    (row: number, focused: boolean, _holder?: unknown, onTileFocus?: OnTileFocus<MediaObject>) => (
      <PlaceholderTile {...{focused, vertical}} onFocus={() => onTileFocus?.(0, row, undefined, false)} />
    ),
    [vertical],
  );

  return {createTile, placeholderComponent};
};
