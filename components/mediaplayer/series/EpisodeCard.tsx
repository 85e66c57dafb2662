/*
 * Lays one episode over the player in a row: the back arrow, a column with the details and the
 * caller's buttons, and the picture where there is room for it. The caller decides through its
 * children what can be done with the episode, and through onClose how the card goes away.
 */
import {useMemo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AspectRatio, Ratio} from '@/components/kit/media';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles} from '@/components/kit/styling';
import {MediaPicture} from '@/components/kit/tiles/posters/MediaPicture';
import {DetailsSeparator} from '@/components/mediaplayer/details/DetailsSeparator';
import {MediaShortDetails} from '@/components/mediaplayer/details/MediaShortDetails';
import {returnTrue} from '@/foundation/core/functions/values';
import {pictureFilters, PictureMode, PictureType} from '@/foundation/domain/pictures';
import {useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {CloseButton} from './CloseButton';

const {margins, pictures, tile} = dimensions;

/**
 * The column takes the width that the arrow and the picture leave over; without a picture it grows
 * to the edge padding.
 */
const styles = createStyles({
  card: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: margins.xLarge,
    paddingHorizontal: margins.xxLarge,
    paddingVertical: isTablet ? margins.huge : margins.large,
  },
  column: {flex: 1},
  picture: {width: isTablet ? '31%' : '29%', borderRadius: tile.borderRadius},
});

interface Props {
  media: MediaObject;
  onClose: () => void;
  /** The buttons. */
  children: ReactNode;
}

/** One episode over the whole player of a phone or tablet: its details, its picture and what can be done with it. */
export function EpisodeCard({media, onClose, children}: Props) {
  const {isLocked} = useLock();
  const {isLandscape} = useScreenInfo().orientation;
  // The memo keeps the same source object until the media or the orientation changes, so other
  // renders do not hand the picture a new one.
  const source = useMemo(() => {
    // A tablet in landscape asks for its own binge size, while phones and upright tablets ask for
    // the poster size.
    const {width, height} =
      isTablet && isLandscape ? pictures.standardTile.tabletLandscapeBinge_16_9 : tile.poster;
    return {
      uri: mw.catalog.getPictureUrl(media, PictureType.Tile, width, height, PictureMode.FIT, [
        pictureFilters.fillBlur,
      ]),
    };
  }, [media, isLandscape]);

  // The card claims touches that its buttons do not take, so they do not reach the player beneath.
  // An upright phone gets no picture, because the column needs the width.
  return (
    <View style={styles.card} onStartShouldSetResponder={returnTrue} testID="episode_card">
      <CloseButton onPress={onClose} />
      <View style={styles.column}>
        <MediaShortDetails media={media} completeDetails focusable={false} />
        <DetailsSeparator />
        {children}
      </View>
      {(isLandscape || isTablet) && (
        <AspectRatio ratio={Ratio.RATIO_16_9} style={styles.picture}>
          <MediaPicture source={source} mediaType={media.getType()} isBlocked={isLocked(media)} />
        </AspectRatio>
      )}
    </View>
  );
}
