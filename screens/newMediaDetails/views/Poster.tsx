/*
 * Shows the picture of a media item at a given size inside a container that is told whether
 * loading is still going on. The address of the picture is worked out on each render, and the
 * picture reports back when loading has ended, well or badly. Loading is not stored: it follows
 * from comparing the two addresses.
 */
import {useMemo, useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {MediaPicture} from '@/components/kit/tiles';
import {useFunction} from '@/foundation/hooks';
import {getPictureUrl} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SectionNotifier} from '../sections/SectionNotifier';
import {ActivityIndicatorContainer} from './ActivityIndicatorContainer';

const styles = createStyles({poster: {borderRadius: dimensions.tile.borderRadius, overflow: 'hidden'}});

interface Props {
  media: MediaObject;
  size: Size;
  style?: StyleProp<ViewStyle>;
  transitionStateChangeNotifier?: SectionNotifier | undefined;
}

/** Nothing for an item without a picture of that shape. */
export function Poster({media, size, style, transitionStateChangeNotifier}: Props) {
  const uri = getPictureUrl(media, size)?.uri;
  // The same object is handed on as long as the address stays the same, so a render for another
  // reason gives the picture no new source.
  const source = useMemo(() => ({uri}), [uri]);
  // Holds an address and not a flag, so that a change of picture needs no reset: once "a" has
  // settled, a switch to "b" counts as loading in that very render.
  const [settledUri, setSettledUri] = useState<string | undefined>(undefined);
  const settle = useFunction(() => setSettledUri(uri));
  // The return stands below the hooks because React needs the same hooks in the same order on
  // every render.
  if (!uri) return null;
  return (
    <ActivityIndicatorContainer
      loading={settledUri !== uri}
      transitionStateChangeNotifier={transitionStateChangeNotifier}
      style={[size, styles.poster, style]}
    >
      <MediaPicture
        source={source}
        mediaType={media.getType()}
        customPlaceholderIcon={IconType.Placeholder}
        onLoadEnd={settle}
        onError={settle}
        testID="poster"
      />
    </ActivityIndicatorContainer>
  );
}
