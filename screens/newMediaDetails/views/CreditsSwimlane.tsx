/*
 * Lays out credits as a horizontal lane of round pictures with names, and falls back to initials
 * where a picture cannot be drawn. An array of credits becomes a data fetcher, and `createTile`
 * turns each entry into a memoized tile. Sizes derive from the picture: the frame adds its
 * thickness on both sides, and the arrows are centred on the frame. In a desktop browser the lane
 * gives up room at both ends for the arrows, and the lane's margin, its width and the arrows'
 * offsets all count on the same `arrowZone`.
 */
import {memo, useCallback, useMemo} from 'react';
import {View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {ArrowButtonGrosso, ArrowButtonType, arrowSelector} from '@/components/kit/selectors';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {StandaloneSwimlane, type CreateAnimatedTile, type NavArrowProps} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {frameThickness, MediaPicture, MediaTileFocusFrame, StaticFocusFrame} from '@/components/kit/tiles';
import type {Credits} from '@/foundation/domain';
import {getCreditsFullName, getPictureUrl} from '@/foundation/media';
import {isDesktopBrowser} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {sectionHorizontalMargin} from '../sections/sectionLayout';

const {margins} = dimensions;

const pictureSize = {width: 234, height: 234};
const creditsTileHeight = 320;
/**
 * The thickness counts twice, once for each side. Tile and focus frame both use this size with
 * half of it as radius, so the ring stays a circle around the picture.
 */
const frameSize = pictureSize.width + 2 * frameThickness;
const itemWidth = pictureSize.width + margins.xxxxLarge;
/** Only a mouse needs the arrows, and room for them. */
const arrowZone = isDesktopBrowser ? arrowSelector.width + margins.xxxxLarge + margins.medium : 0;

/**
 * The arrow box is as high as the frame, not the tile, so the arrow is centred on the portrait and
 * ignores the name under it.
 */
const stylesUpdater = new StylesUpdater(({tile}) =>
  createStyles({
    lane: {marginHorizontal: sectionHorizontalMargin + arrowZone},
    clipped: {overflow: 'hidden'},
    tile: {width: frameSize, height: creditsTileHeight},
    frame: {width: frameSize, height: frameSize, borderRadius: frameSize / 2},
    picture: {
      ...pictureSize,
      borderRadius: pictureSize.width / 2,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    initials: {color: tile.contentText.unfocused},
    name: {color: tile.contentText.unfocused, textAlign: 'center', marginTop: margins.xsmall},
    arrow: {position: 'absolute', top: 0, height: frameSize, justifyContent: 'center'},
  }),
);

/**
 * "Anna Maria Smith" gives "AMS". Destructuring takes a whole code point, so a letter outside the
 * basic plane is not cut in half. An empty piece, from an empty name or a leading space, falls
 * back to an empty string instead of undefined.
 */
const getInitials = (credits: Credits): string =>
  getCreditsFullName(credits)
    .split(/\s+/)
    .map(([letter = '']) => letter)
    .join('');

const CreditsTile = memo(function CreditsTile({credits}: {credits: Credits}) {
  const styles = useStyles(stylesUpdater);
  const {toUpperCase} = useLocalized();
  // Keeps the same source between renders for as long as the credits object is the same.
  const source = useMemo(() => getPictureUrl(credits, pictureSize), [credits]);
  const renderInitials = () => (
    <ZelvoText numberOfLines={1} textType={TextType.Title} style={styles.initials}>
      {toUpperCase(getInitials(credits))}
    </ZelvoText>
  );
  return (
    <View style={styles.tile}>
      <MediaTileFocusFrame style={styles.frame}>
        <View style={styles.picture}>
          <MediaPicture
            source={source}
            mediaType="credits"
            resizeMode="cover"
            renderPlaceholder={renderInitials}
          />
        </View>
      </MediaTileFocusFrame>
      <ZelvoText numberOfLines={1} textType={TextType.Body} style={styles.name}>
        {getCreditsFullName(credits)}
      </ZelvoText>
    </View>
  );
});

/**
 * Called in two steps: the first takes the tile's data, the second renders it. The animation
 * arguments go unused, as the tile itself does not change with the focus.
 */
const createTile: CreateAnimatedTile<Credits> =
  ({data}) =>
  () => <CreditsTile credits={data} />;

/** Cast and crew as round portraits. */
export const CreditsSwimlane = memo(function CreditsSwimlane({credits}: {credits: readonly Credits[]}) {
  const styles = useStyles(stylesUpdater);
  const {width} = useScreenInfo().size;
  const dataFetcherFactory = useDataFetcherFactoryFromArray(credits);
  const renderFrame = useCallback(() => <StaticFocusFrame style={styles.frame} />, [styles]);
  // The negative offset moves the arrow out of the lane into the room that the lane's margin keeps
  // for it. Both sides use the full `arrowZone`, so a change of that constant moves the margin and
  // the arrows together.
  const renderNavArrow = ({direction, disabled, onPress}: NavArrowProps) => {
    const isLeft = direction === Direction.Left;
    return (
      <View style={[styles.arrow, isLeft ? {start: -arrowZone} : {end: -arrowZone}]}>
        <ArrowButtonGrosso
          type={isLeft ? ArrowButtonType.Left : ArrowButtonType.Right}
          {...{disabled, onPress}}
        />
      </View>
    );
  };
  // The width passed below must equal the screen less the two margins of this view. Clipping on
  // the desktop keeps tiles that scroll past the ends from showing under the arrows.
  return (
    <View style={styles.lane}>
      <StandaloneSwimlane
        debugName="CreditsSwimlane"
        testID="swimlane_credits"
        {...{dataFetcherFactory, createTile, itemWidth, renderNavArrow}}
        width={width - 2 * (sectionHorizontalMargin + arrowZone)}
        itemHeight={creditsTileHeight}
        scrollViewStyle={isDesktopBrowser && styles.clipped}
        navArrowsVisible={isDesktopBrowser}
        renderFocusedTileFrame={renderFrame}
      />
    </View>
  );
});
