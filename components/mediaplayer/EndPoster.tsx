/*
 * Covers its parent with the item's picture, asked for at a size worked out from the screen width,
 * and has the picture blocked while the item is locked.
 */
import {useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {MediaPicture} from '@/components/kit/tiles/posters/MediaPicture';
import {useScreenInfo} from '@/foundation/hooks';
import {getPictureUrl} from '@/foundation/media/pictures';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** In place of the last frame. */
export function EndPoster({media}: {media: MediaObject}) {
  const {width} = useScreenInfo().trueSize;
  const {isLocked} = useLock();
  // A render for another reason, such as a changed lock, keeps the source it has.
  const source = useMemo(() => getPictureUrl(media, dimensions.videoSize(width)), [media, width]);
  return (
    <View style={StyleSheet.absoluteFill} testID="end_poster">
      <MediaPicture source={source} mediaType={media.getType()} isBlocked={isLocked(media)} />
    </View>
  );
}
