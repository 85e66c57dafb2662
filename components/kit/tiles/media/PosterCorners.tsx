/*
 * Lays a channel icon, a tag and a free badge over the corners of a poster, in one common layer
 * that fades out while the tile grows. Positions derive from the shared dimensions, so that icon
 * and tag line up along the top. With none of the three given, nothing is drawn.
 */
import {memo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import type {EnlargementValue} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChannelIcon} from '../channels/ChannelIcon';
import {ChannelIconSizeType, ChannelIconType} from '../channels/channelIconSizes';
import {TagPosition, type Tag} from '../tags/Tags';
import {getTagHeight} from '../tags/tagSizes';
import {ZelvoTag} from '../tags/ZelvoTag';
import {borderPadding, borderRadius, frameThickness} from '../tileDimensions';
import {TileLayer} from './TileLayer';

const {margins, tile} = dimensions;
const tagHeight = getTagHeight(undefined, TagPosition.Poster);

/**
 * Centres the tag on the height of the channel icon: beside an icon 40 high, a tag 24 high starts
 * 8 below the icon's top. The tag's start keeps room for the icon even when there is none, so it
 * does not shift between tiles with and without a channel.
 */
const stylesUpdater = new StylesUpdater(({backgroundGradient}) =>
  createStyles({
    layer: StyleSheet.absoluteFill,
    tag: {
      position: 'absolute',
      top: frameThickness + Math.floor((tile.channelIcon.height - tagHeight) / 2),
      start: tile.channelIcon.width + margins.small,
    },
    channelIcon: {position: 'absolute', top: frameThickness, start: frameThickness},
    badge: {
      position: 'absolute',
      bottom: borderPadding,
      end: borderPadding,
      paddingHorizontal: margins.small,
      borderRadius: RADIUS,
      borderBottomEndRadius: borderRadius,
      backgroundColor: backgroundGradient.end,
    },
  }),
);

interface Props {
  enlargementValue: EnlargementValue | undefined;
  channelId: string | undefined;
  tag: Tag | undefined;
  secondRowItemsRenderer?: (() => ReactNode) | undefined;
}

/** The labels in the corners of a poster. */
export const PosterCorners = memo(function PosterCorners({
  enlargementValue,
  channelId,
  tag,
  secondRowItemsRenderer,
}: Props) {
  const styles = useStyles(stylesUpdater);
  // Comes after useStyles because a hook may not be skipped. An empty channelId counts as none.
  if (!channelId && !tag && !secondRowItemsRenderer) return null;
  // Without an enlargement value the labels simply stay visible. The layer covers its whole
  // parent, so it is kept from being a pointer target.
  return (
    <TileLayer kind="hiddenWhenEnlarged" value={enlargementValue} pointerEvents="none" style={styles.layer}>
      {tag && <ZelvoTag tag={tag} position={TagPosition.Poster} style={styles.tag} />}
      {channelId && (
        <ChannelIcon
          isSelected
          channelId={channelId}
          type={ChannelIconType.Primary}
          size={ChannelIconSizeType.S}
          style={styles.channelIcon}
        />
      )}
      {secondRowItemsRenderer && <View style={styles.badge}>{secondRowItemsRenderer()}</View>}
    </TileLayer>
  );
});
