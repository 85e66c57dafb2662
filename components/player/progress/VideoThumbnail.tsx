/*
 * Shows a preview for a position: the player names a cell, the sheet image that holds it is
 * measured, and the sheet is shifted behind a clipping frame. New requests start only while the
 * preview is visible and go through one queue for each player. The last result stays in state, so
 * the picture is still there while it fades out and until a newer one arrives.
 */
import {useEffect, useMemo, useState} from 'react';
import {Image, View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {isCancelResponse, queuedLatest} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {opacityAnimationDuration} from '@/foundation/ui/constants/behaviour';
import {RADIUS} from '@/foundation/ui/constants/layout';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import type {Player} from '@/mw/playback/Player';
import {placeSheet, thumbnailTileWidth} from './thumbnailGeometry';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    frame: {
      width: thumbnailTileWidth,
      overflow: 'hidden',
      borderRadius: RADIUS,
      backgroundColor: constColors.black,
      boxShadow: `0 0 ${dimensions.shadows.small}px ${defaultColors.iconShadow}`,
    },
    sheet: {position: 'absolute', left: 0, top: 0},
  }),
);

const getImageSize = (url: string) =>
  new Promise<Size>((resolve, reject) =>
    Image.getSize(url, (width, height) => resolve({width, height}), reject),
  );

/**
 * Adds the size of the whole sheet to the cell. When the player answers with no cell, that answer
 * is passed on, nothing is measured and the component draws nothing.
 */
async function fetchThumbnail(player: Player, position: number) {
  const cell = await player.updateThumbnail(position);
  return cell && {cell, sheet: await getImageSize(cell.url)};
}

interface Props {
  player: Player;
  position: number;
  visible: boolean;
}

/** The picture of the video at a position: one cell of a sheet that the player names. */
export function VideoThumbnail({player, position, visible}: Props) {
  const styles = useStyles(stylesUpdater);
  const safeAwait = useSafeAwait();
  const [thumbnail, setThumbnail] = useState<Awaited<ReturnType<typeof fetchThumbnail>>>();
  // Kept until the player changes, since a queue made on each render would know nothing of the
  // requests before it.
  const fetchLatest = useMemo(() => queuedLatest((at: number) => fetchThumbnail(player, at)), [player]);
  // The cleanup cancels the queue on unmount, and the old queue when another player brings a new
  // one.
  useEffect(() => fetchLatest.cancel, [fetchLatest]);

  useEffect(() => {
    if (!visible) return;
    // A cancelled request rejects as well and is no failure, so it is not logged. After a real
    // failure the earlier thumbnail stays.
    safeAwait(fetchLatest(position)).then(setThumbnail, (error: unknown) => {
      if (!isCancelResponse(error)) Log.warn('useVideoThumbnail', 'Could not fetch a thumbnail:', error);
    });
  }, [fetchLatest, position, safeAwait, visible]);

  if (!thumbnail) return null;
  const {cell, sheet} = thumbnail;
  // The sheet is laid out in its natural size and scaled by the transform alone, as the shifts are
  // computed for exactly that.
  const {frameHeight, transform} = placeSheet(cell, sheet);
  return (
    <FadingView opacity={visible ? 1 : 0} duration={opacityAnimationDuration}>
      <View style={[styles.frame, {height: frameHeight}]} testID="video_thumbnail">
        <Image source={{uri: cell.url}} style={[styles.sheet, sheet, {transform}]} />
      </View>
    </FadingView>
  );
}
VideoThumbnail.displayName = 'VideoThumbnail';
