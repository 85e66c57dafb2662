/*
 * Shows a row of upright video tiles, each of which opens the reel screen. `ReelSwimlane` passes
 * its props on to `SwimlanePiccolo`, which loads the media and asks for a `ReelTile` per item. The
 * filter travels with each tile, because the reel screen is opened with both the pressed media's
 * id and the filter of its row. Tiles and placeholders share one set of styles, so that they have
 * the same size.
 */
import {memo, useMemo} from 'react';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {openReelScreen} from '@/components/kit/navigation/openPlayer';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {SwimlanePiccolo} from '@/components/kit/swimlanes/SwimlanePiccolo';
import type {SwimlaneProps} from '@/components/kit/swimlanes/SwimlaneProps';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture, useMediaInfoSection} from '@/components/kit/tiles';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useNavigation, useScreenInfo} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const {margins, opacity, reelTile, tile: tileSizes} = dimensions;
/**
 * The measures of the whole slot and of the picture in it; `poster` also sets the size that is
 * asked of the catalogue.
 */
const {width, height, poster} = reelTile.vertical;
const margin = tileSizes.marginHorizontal;

/**
 * The margin comes off the tile's height because it is added again above the tile. With a height
 * of 200 and a margin of 8, the tile is 192 high and fills its slot of 200 exactly; without the
 * subtraction it would stick out by the margin.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    tile: {width, height: height - margin, marginTop: margin, marginStart: margin},
    poster: {
      ...poster,
      borderRadius: tileSizes.borderRadius,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    placeholder: {opacity: opacity.xxlow},
    texts: {paddingVertical: margins.xsmall},
    text: {color: tile.contentText.unfocused},
  }),
);

/**
 * Memoized, so a tile renders again from above only when its media or its filter is another
 * object. Callers should keep the filter's identity stable.
 */
export const ReelTile = memo(function ReelTile({
  data: media,
  filter,
}: {
  data: MediaObject;
  filter: CMSFilter;
}) {
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const {isPortrait} = useScreenInfo().orientation;
  const info = useMediaInfoSection({media, textType: TextType.CalloutSmallExtraCondensed});
  // Kept per media object, so that other renders, such as one after a rotation, hand the picture
  // the same source object.
  const source = useMemo(() => {
    const uri = mw.catalog.getPictureUrl(
      media,
      PictureType.Tile,
      poster.width,
      poster.height,
      PictureMode.CROP,
    );
    // Without an address the source is undefined and not an object with an empty `uri`;
    // `mediaType` is still passed to the picture.
    return uri ? {uri} : undefined;
  }, [media]);
  return (
    <Interactive
      style={styles.tile}
      onPress={() => openReelScreen(navigation, media.id, filter)}
      testID={`tile_${StringUtils.humanCaseToSnakeCase(media.name)}`}
    >
      <View style={styles.poster}>
        <MediaPicture source={source} mediaType={media.getType()} resizeMode="cover" />
      </View>
      <View style={styles.texts}>
        <ZelvoText
          textType={TextType.TileTitle}
          numberOfLines={isPhone && isPortrait ? 1 : 2}
          style={styles.text}
        >
          {media.name}
        </ZelvoText>
        <ZelvoText
          textType={TextType.CalloutSmallExtraCondensed}
          numberOfLines={1}
          ellipsizeMode="tail"
          style={styles.text}
        >
          {info}
        </ZelvoText>
      </View>
    </Interactive>
  );
});
ReelTile.displayName = 'ReelTile';

/**
 * The omitted props are fixed here. They could not be overridden anyway, as they are set after the
 * spread in the row.
 */
type Props = Omit<SwimlaneProps<MediaObject>, 'createTile' | 'itemWidth' | 'itemHeight'> & {
  filter: CMSFilter;
};

/** A row of short videos. */
export const ReelSwimlane = (props: Props) => {
  // Needed here only for the placeholder, which merges the tile and poster styles into a single
  // view; on conflicts the later style wins, so it has the poster's size with the tile's margins.
  const styles = useStyles(stylesUpdater);
  return (
    <SwimlanePiccolo<MediaObject>
      {...props}
      showHeaderActions={false}
      itemWidth={width + margin}
      itemHeight={height}
      createTile={({data}) => <ReelTile data={data} filter={props.filter} />}
      loadingPlaceholderComponent={() => <View style={[styles.tile, styles.poster, styles.placeholder]} />}
    />
  );
};
ReelSwimlane.displayName = 'ReelSwimlane';
