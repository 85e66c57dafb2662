/*
 * Builds a focusable tile from a media item: poster, corner labels, focus frame and texts, with an
 * event selector beside it when one is needed. The helpers supply focus, blocking and press
 * handling. Focus and hover together drive the growth, whose value goes to the frame, poster,
 * corners and texts so that they move in step. Whether the tile can grow also decides how large a
 * picture it requests. Once a live event has finished, an empty static tile takes the place of all
 * this.
 */
import {memo, useState, type ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {TileContainer, useEffectOnceWhen} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {doNothing} from '@/foundation/core/functions';
import {isLiveSportEvent} from '@/foundation/domain';
import {useFunction, useLiveEventUpdater} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {useMediaTileHelpers} from '../behaviour/useMediaTileHelpers';
import {useMediaTileIcons} from '../behaviour/useMediaTileIcons';
import {useProgress} from '../behaviour/useProgress';
import {EventSelector} from '../events/EventSelector';
import {enlargementScale} from '../focusFrame';
import {useMediaInfoSection} from '../info/useMediaInfoSection';
import {useMediaLabels} from '../info/useMediaLabels';
import MediaTileFocusFrame from '../MediaTileFocusFrame';
import {MediaTileType} from '../MediaTileType';
import {StaticTile} from '../StaticTile';
import {
  height,
  posterSize,
  verticalHeight,
  verticalPosterSize,
  verticalWidth,
  width,
} from '../tileDimensions';
import {PosterCorners} from './PosterCorners';
import type {CommonTileProps} from './TileConfig';
import {TilePoster} from './TilePoster';
import {TileTexts} from './TileTexts';
import {usePosterSource} from './usePosterSource';
import {useTileGrowth, type TileGrowthProps} from './useTileGrowth';
import {useTileTestID} from './useTileTestID';

/**
 * The vertical size overrides the one in tile, so it has to come later in the style array.
 */
const styles = createStyles({
  tile: {...defaultStyles.noOutline, width, height, marginTop: 0, marginHorizontal: 0},
  vertical: {width: verticalWidth, height: verticalHeight},
});

export interface MediaTileBaseProps extends CommonTileProps, TileGrowthProps {
  onHoverStateChanged?: ((hovered: boolean) => void) | undefined;
  descriptionViewStyle?: StyleProp<ViewStyle>;
  /** For names that are no words of the interface's language. */
  forceLTR?: boolean | undefined;
  /** The content of a badge in the poster's bottom corner. */
  secondRowItemsRenderer?: (() => ReactNode) | undefined;
  /**
   * Lets the overlay from MediaTileOverlayContext onto this tile; without it the provider has no
   * effect here.
   */
  contextOverlayEnabled?: boolean | undefined;
  /** Also around an enlarged tile. */
  focusFrameAlwaysVisible?: boolean | undefined;
}

/** The tile of big screens. */
export const MediaTileBase = memo(function MediaTileBase(props: MediaTileBaseProps) {
  const {
    media,
    config,
    vertical = false,
    renderMediaPoster,
    checkboxVisible = false,
    contentLocation,
  } = props;
  // Filled by the helpers, which get the setter. The selector shows when the list is not empty, so
  // emptying the list is what closes it.
  const [eventsForSelection, setEventsForSelection] = useState<readonly EventObject[]>([]);
  const [hovered, setHovered] = useState(false);

  const {event} = getMediaSubtypes(media);
  const liveEvent = useLiveEventUpdater(media);
  const helpers = useMediaTileHelpers({...props, setEventsForSelection});
  const {isBlocked, focused} = helpers;
  const {progress} = useProgress(media, liveEvent.isNow);
  const {mainMediaIcons, additionalMediaIcons} = useMediaTileIcons(media, progress, {
    includeTags: props.includeTags,
    includeIcons: props.includeIcons,
    maxTags: props.maxTags,
    maxIcons: props.maxIcons,
    additionalTags: props.additionalTags,
    additionalIcons: props.additionalIcons,
    isBlocked,
    isActiveLiveEvent: liveEvent.isActive,
  });
  // A title in the config wins over the item's name; an empty one counts as none and falls back to
  // the name.
  const {mediaTitle} = useMediaLabels(media, config);
  // Computed even when the config brings its own section, since a hook cannot be skipped. It steps
  // in where that section is absent or empty.
  const mediaInfo = useMediaInfoSection({
    media,
    textType: TextType.TileInfo,
    tileType: props.tileType ?? MediaTileType.Default,
    showLiveEventStart: liveEvent.isInactive,
  });
  const testID = useTileTestID(props.testID, mediaTitle);

  // Needs isBlocked and focused, so it must follow the helpers. Focus and hover count alike: a
  // tile that loses one but keeps the other is still pointed at.
  const growth = useTileGrowth({...props, vertical, isBlocked, isPointedAt: focused || hovered});
  // A tile that can grow asks for the larger picture even at rest, because growth.value is there
  // before any enlargement starts. At a scale of 1.5 a poster 200 wide would request 300, and
  // growing needs no second request.
  const scale = growth.value ? enlargementScale : 1;
  const pictureSize = vertical ? verticalPosterSize : posterSize;
  // The last argument switches the request off when the caller draws the poster itself; source is
  // then undefined.
  const source = usePosterSource(
    media,
    Math.floor(pictureSize.width * scale),
    Math.floor(pictureSize.height * scale),
    liveEvent.pictureFilter,
    !renderMediaPoster,
  );

  const handleFocus = useFunction((focusEvent?: object) => props.onFocus?.(media, focusEvent));
  const handleHover = useFunction((isHovered: boolean) => {
    setHovered(isHovered);
    props.onHoverStateChanged?.(isHovered);
  });
  const closeSelector = useFunction(() => setEventsForSelection([]));
  // Has to stay above the return below, like the other hooks: React expects the same hooks in the
  // same order on each render, also on the one in which the event ends.
  useEffectOnceWhen(() => props.onVisibilityChangeRequest?.(false), Boolean(liveEvent.isFinished));
  // Keeps the tile's place and its focused look after the request above, whether or not the list
  // removes the tile. Pressing it does nothing.
  if (liveEvent.isFinished) {
    return <StaticTile empty vertical={vertical} staticallyFocused={focused} onPress={doNothing} />;
  }

  // The icon can be switched off by the app's configuration or by this tile's config. An item
  // without an event has no channelId and so gets no icon either way.
  const hasChannelIcon = !mw.configuration.oneChannelUIEnabled && !config?.hideChannelIcon;
  // The selector is a sibling of the container, not a child, so the tile's size and style do not
  // bind it. A progress of 0 and undefined icons make the texts leave those parts out, which is
  // how vertical tiles lose their icon row.
  return (
    <>
      <TileContainer
        ref={helpers.transformedRef}
        focusable={helpers.focusable}
        onFocus={handleFocus}
        onFocusStateChanged={helpers.onFocusStateChanged}
        onHoverStateChanged={handleHover}
        onPress={helpers.onPress}
        onMount={props.onMount}
        scrollOnFocus={props.scrollOnFocus}
        focusPriority={props.focusPriority}
        style={[styles.tile, vertical && styles.vertical, props.style]}
        testID={testID}
      >
        <MediaTileFocusFrame
          {...{focused, hovered, vertical}}
          staticallyFocused={props.staticallyFocused}
          visible={props.focusFrameAlwaysVisible || !growth.value}
          enlargement={!vertical}
          enlargementValue={growth.value}
        >
          <TilePoster
            {...{media, source, vertical, isBlocked, renderMediaPoster, checkboxVisible, contentLocation}}
            customPlaceholderIcon={config?.customPlaceholderIcon}
            posterMaskVisible={props.posterMaskVisible ?? false}
            contextOverlayEnabled={props.contextOverlayEnabled ?? false}
            checkboxChecked={props.checkboxChecked ?? false}
            enlargementValue={growth.value}
            hasPreview={growth.hasPreview}
            isPreviewPlaying={growth.isPreviewPlaying}
          />
          <PosterCorners
            enlargementValue={growth.value}
            channelId={hasChannelIcon ? event?.channelId : undefined}
            tag={additionalMediaIcons.tags[0]}
            secondRowItemsRenderer={props.secondRowItemsRenderer}
          />
        </MediaTileFocusFrame>
        <TileTexts
          title={mediaTitle}
          infoSection={config?.infoSection?.length ? config.infoSection : mediaInfo}
          infoLines={isLiveSportEvent(media) ? 2 : 1}
          progress={config?.hideProgress ? 0 : progress}
          mediaIcons={vertical ? undefined : mainMediaIcons}
          forceLTR={props.forceLTR ?? false}
          vertical={vertical}
          enlargementValue={growth.value}
          style={props.descriptionViewStyle}
        />
      </TileContainer>
      {eventsForSelection.length > 0 && (
        <EventSelector
          events={eventsForSelection}
          contentLocation={contentLocation}
          onClose={closeSelector}
        />
      )}
    </>
  );
});
MediaTileBase.displayName = 'MediaTileBase';
