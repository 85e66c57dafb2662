/*
 * Shows a tile with up to four lines of synopsis below it and makes both one touch target, which
 * hands the media back to onPress. The synopsis is left out for locked media, for media that is no
 * title and where there is no text.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaTile} from '@/components/kit/tiles/MediaTile';
import {isTitle} from '@/foundation/domain/guards';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const {width, marginHorizontal} = dimensions.tile;

/**
 * The poster is as wide as the tile with both its side margins: a width of 100 and margins of 8
 * give 116. The tile ignores pointer events, so that a touch on it goes to the surrounding
 * Interactive.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails}) =>
  createStyles({
    poster: {alignItems: 'center', width: width + 2 * marginHorizontal},
    tile: {pointerEvents: 'none'},
    synopsis: {width, color: overlayMediaDetails.subtitle.mobile},
  }),
);

interface Props {
  media: MediaObject;
  onPress: (media: MediaObject) => void;
  contentLocation: ContentLocation | undefined;
}

/** An episode's tile with the beginning of its story. */
export const PosterTile = memo(function PosterTile({media, onPress, contentLocation}: Props) {
  const styles = useStyles(stylesUpdater);
  const {isLocked} = useLock();
  // A locked episode must not give its story away in the text.
  const metadata = isTitle(media) && !isLocked(media) ? media.metadata : undefined;
  // An empty string counts as missing too: with an empty medium synopsis the short one is used,
  // then the long one.
  const synopsis = metadata?.mediumSynopsis || metadata?.shortSynopsis || metadata?.longSynopsis;

  return (
    <Interactive onPress={() => onPress(media)} activeOpacity={1} style={styles.poster} testID="poster">
      <View style={styles.tile}>
        <MediaTile {...{media, contentLocation}} config={{showEpisodeTitle: true}} focusable={false} />
      </View>
      {!!synopsis && (
        <ZelvoText textType={TextType.Callout} numberOfLines={4} style={styles.synopsis}>
          {synopsis}
        </ZelvoText>
      )}
    </Interactive>
  );
});
PosterTile.displayName = 'PosterTile';
