/*
 * Puts together the touch tile: poster above, description below, and an event selector when a
 * press leaves several events to choose from. Hooks gather the live state, progress, picture,
 * icons and texts of the media item, and the results are shared out between PosterPiccolo and
 * DescriptionPiccolo. The live state comes first because progress, picture, icons and info line
 * all depend on it. A tile whose live event has finished asks its parent to hide it and shows an
 * empty tile from then on.
 */
import {memo, useMemo, useState} from 'react';
import {TileContainer, useEffectOnceWhen} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {doNothing} from '@/foundation/core/functions';
import {isChannel, isLiveEvent} from '@/foundation/domain';
import {useFunction, useLiveEventUpdater} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {useMediaTileHelpers} from '../behaviour/useMediaTileHelpers';
import {useMediaTileIcons} from '../behaviour/useMediaTileIcons';
import {useProgress} from '../behaviour/useProgress';
import {EventSelector} from '../events/EventSelector';
import {useMediaInfoSection} from '../info/useMediaInfoSection';
import {useMediaLabels} from '../info/useMediaLabels';
import type {CommonTileProps} from '../media/TileConfig';
import {splitTags} from '../media/splitTags';
import {usePosterSource} from '../media/usePosterSource';
import {useTileTestID} from '../media/useTileTestID';
import {MediaTileType} from '../MediaTileType';
import {StaticTile} from '../StaticTile';
import {borderRadius, borderWidth} from '../tileDimensions';
import {DescriptionPiccolo} from './DescriptionPiccolo';
import {PosterPiccolo} from './PosterPiccolo';

const sizes = dimensions.tile;
const margin = sizes.marginHorizontal;

/**
 * The frame takes its thickness out of the margin, so the content of both variants starts at the
 * same place: with a margin of 10 and a border of 2, a framed tile has a margin of 8 and its
 * content still begins at 10.
 */
const stylesUpdater = new StylesUpdater(({tile: {background}}) =>
  createStyles({
    plain: {marginTop: margin, marginStart: margin, marginEnd: 0, borderRadius},
    framed: {
      marginTop: margin - borderWidth,
      marginHorizontal: margin - borderWidth,
      borderRadius,
      borderWidth,
      borderColor: background.default,
    },
    selected: {borderColor: background.selected},
  }),
);

export interface MediaTilePiccoloProps extends CommonTileProps {
  /**
   * Left out, width and height come from the shared dimensions for the tile's orientation.
   */
  width?: number | undefined;
  height?: number | undefined;
  /** Looks selected while it is not focused. */
  selected?: boolean | undefined;
}

/** The tile of phones and tablets. */
export const MediaTilePiccolo = memo(function MediaTilePiccolo(props: MediaTilePiccoloProps) {
  const {media, config, vertical = false, tileType = MediaTileType.Default, selected = false} = props;
  const {renderMediaPoster, contentLocation} = props;
  const size = vertical ? sizes.vertical : sizes;
  const {width = size.width, height = size.height} = props;
  const styles = useStyles(stylesUpdater);
  // Handed to the tile helpers, which can fill it; a list that is not empty opens the
  // EventSelector, and closing that empties it again.
  const [eventsForSelection, setEventsForSelection] = useState<readonly EventObject[]>([]);

  // Undefined for media without an event, and then the poster gets neither a channel icon nor the
  // indent of its first tag.
  const {event} = getMediaSubtypes(media);
  const liveEvent = useLiveEventUpdater(media);
  const {progress} = useProgress(media, liveEvent.isNow);
  // The picture is requested in the standard size of the orientation, so a width or height given
  // in the props does not change the request.
  const picture = vertical ? sizes.vertical.poster : sizes.poster;
  const source = usePosterSource(media, picture.width, picture.height, liveEvent.pictureFilter);
  const helpers = useMediaTileHelpers({...props, setEventsForSelection});
  const {isBlocked, focused} = helpers;
  // The main icons are spread over the tile by splitTags. Of the additional ones just the first
  // tag is used, on the poster.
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
  // Splits the main tags between poster, title and description. While the three inputs stay the
  // same, so do the resulting arrays, which lets the memoised children skip a render.
  const placed = useMemo(
    () => splitTags(mainMediaIcons, {tileType, isLiveEvent: isLiveEvent(media)}),
    [mainMediaIcons, tileType, media],
  );
  // Made even when the config brings its own info section: that one replaces the text, but
  // hasOwnInfo is still judged by this result.
  const mediaInfo = useMediaInfoSection({
    media,
    textType: TextType.CalloutSmallExtraCondensed,
    tileType,
    showLiveEventStart: liveEvent.isInactive,
  });
  const {mediaTitle} = useMediaLabels(media, config);
  const testID = useTileTestID(props.testID, mediaTitle);

  // Puts the media item before the focus event, as callers of the tile expect it.
  const handleFocus = useFunction((focusEvent?: object) => props.onFocus?.(media, focusEvent));
  const closeSelector = useFunction(() => setEventsForSelection([]));
  // Has to stand above the return for finished events, or the parent would never be asked to hide
  // the tile.
  useEffectOnceWhen(() => props.onVisibilityChangeRequest?.(false), Boolean(liveEvent.isFinished));
  // React needs the same hooks in every render, so all of them belong above this line. The empty
  // tile keeps the focused look, and a press on it does nothing.
  if (liveEvent.isFinished) {
    return <StaticTile empty vertical={vertical} staticallyFocused={focused} onPress={doNothing} />;
  }

  // An episode has its progress bar in the description instead of on the poster. Its height also
  // grows by one border width: 200 with a border of 2 becomes 202.
  const isFramed = tileType === MediaTileType.Episode;
  // Other types than Default and Episode show no progress at all, and `hideProgress` turns it off
  // for these two as well.
  const showsTrack = tileType === MediaTileType.Default && !config?.hideProgress;
  return (
    <>
      <TileContainer
        ref={helpers.transformedRef}
        focusable={helpers.focusable}
        onFocus={handleFocus}
        onFocusStateChanged={helpers.onFocusStateChanged}
        onPress={helpers.onPress}
        onMount={props.onMount}
        scrollOnFocus={props.scrollOnFocus}
        focusPriority={props.focusPriority}
        style={[
          isFramed ? styles.framed : styles.plain,
          isFramed && selected && !focused && styles.selected,
          {width, height: isFramed ? height + borderWidth : height},
          props.style,
        ]}
        testID={testID}
      >
        <PosterPiccolo
          {...{media, source, vertical, isBlocked, focused, renderMediaPoster}}
          customPlaceholderIcon={config?.customPlaceholderIcon}
          posterMaskVisible={props.posterMaskVisible ?? false}
          checkboxVisible={props.checkboxVisible ?? false}
          checkboxChecked={props.checkboxChecked ?? false}
          progress={showsTrack ? progress : undefined}
          isEvent={event !== undefined}
          channelId={mw.configuration.oneChannelUIEnabled ? undefined : event?.channelId}
          tags={placed.poster}
          additionalTag={additionalMediaIcons.tags[0]}
        />
        <DescriptionPiccolo
          {...{vertical, focused, selected}}
          title={mediaTitle}
          hasOwnInfo={mediaInfo.length > 0}
          infoSection={config?.infoSection?.length ? config.infoSection : mediaInfo}
          titleTags={placed.title}
          mediaIcons={placed.description}
          hasIcons={mainMediaIcons.icons.length > 0}
          progress={isFramed && !config?.hideProgress ? progress : 0}
          forceLTR={isChannel(media)}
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
MediaTilePiccolo.displayName = 'MediaTilePiccolo';
