import {useLayoutEffect, type CSSProperties} from 'react';
import {View} from 'react-native';
import {useFunction} from '@/foundation/hooks';
import {getAddress} from './imageSource';
import type {ZelvoFastImageProps} from './ZelvoFastImageProps';

const fill: CSSProperties = {
  position: 'absolute',
  width: '100%',
  height: '100%',
  // It clips itself.
  borderRadius: 'inherit',
  pointerEvents: 'none',
};
const fits: Record<string, CSSProperties> = {
  cover: {...fill, objectFit: 'cover'},
  contain: {...fill, objectFit: 'contain'},
  center: {...fill, objectFit: 'scale-down'},
};

/** The browser's own picture element: the toolkit's is drawn three times and measured, for each of a row's tiles. */
export function ZelvoFastImage({
  source,
  resizeMode = 'cover',
  style,
  testID,
  ...events
}: ZelvoFastImageProps) {
  const address = typeof source === 'string' ? source : getAddress(source);
  const start = useFunction(() => events.onLoadStart?.());
  useLayoutEffect(() => {
    if (address) start();
  }, [address, start]);

  return (
    <View testID={testID} style={style}>
      {address ? (
        <img
          // The same element would show the old picture until the new one has come.
          key={address}
          src={address}
          alt=""
          decoding="async"
          style={fits[resizeMode] ?? fill}
          // With a handler here, React does not hold back the screen until the picture has come.
          onLoad={({currentTarget: {naturalWidth: width, naturalHeight: height}}) => {
            events.onLoad?.({width, height});
            events.onLoadEnd?.();
          }}
          onError={({currentTarget}) => {
            // The browser would draw its sign of a broken picture.
            currentTarget.style.visibility = 'hidden';
            events.onError?.();
            events.onLoadEnd?.();
          }}
        />
      ) : null}
    </View>
  );
}
