import {memo, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';
import {opacityChangeDuration} from '../sections/sectionLayout';
import {areMipmapsEqual, type Mipmap} from './mipmaps';

/** Fades in once its picture has come, or has failed to. */
function Layer({mipmap, onShown}: {mipmap: Mipmap; onShown: (() => void) | undefined}) {
  const [isLoaded, setLoaded] = useState(false);
  // The image view loads again for every new handler.
  const markLoaded = useFunction(() => setLoaded(true));
  const {setTimer} = useTimer();
  useLazyEffect(() => {
    if (isLoaded && onShown) setTimer(onShown, opacityChangeDuration);
  }, [isLoaded]);
  return (
    <FadingView opacity={isLoaded ? 1 : 0} duration={opacityChangeDuration} style={StyleSheet.absoluteFill}>
      <Image
        source={mipmap.source}
        resizeMode="cover"
        onLoadEnd={markLoaded}
        style={StyleSheet.absoluteFill}
      />
    </FadingView>
  );
}

/** The picture behind the screen: a small one at once, then sharper ones over it, two at a time at most. */
export const BackgroundPoster = memo(function BackgroundPoster({mipmaps}: {mipmaps: readonly Mipmap[]}) {
  const [{queue, shownCount}, setProgress] = useState({queue: mipmaps, shownCount: 0});
  // Without a new picture the old one stays.
  if (mipmaps.length > 0 && !areMipmapsEqual(mipmaps.at(-1), queue.at(-1)))
    setProgress({queue: mipmaps, shownCount: 0});
  const advance = () => setProgress({queue, shownCount: shownCount + 1});
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none" testID="background_poster">
      {queue.map(
        (mipmap, index) =>
          (index === shownCount || index === shownCount - 1) && (
            <Layer
              key={`${mipmap.width} ${mipmap.source?.uri}`}
              mipmap={mipmap}
              onShown={index === shownCount ? advance : undefined}
            />
          ),
      )}
    </View>
  );
});
