import {useEffect, useEffectEvent, useLayoutEffect, useRef, type ReactElement} from 'react';
import {StyleSheet, View} from 'react-native';
import type {NativePlayerViewProps} from './NativePlayerViewProps';
import {addPlayerView} from './pictureBoxes';

/** A place for the picture. The player moves its element in, and out again before the place goes. */
export const NativePlayerView = ({viewId, onReady, style}: NativePlayerViewProps): ReactElement => {
  const box = useRef<View>(null);
  const tellReady = useEffectEvent(() => onReady?.());

  useLayoutEffect(() => {
    const element: unknown = box.current;
    return element instanceof HTMLElement ? addPlayerView(viewId, element) : undefined;
  }, [viewId]);

  useEffect(() => tellReady(), [viewId]);

  return <View ref={box} style={[StyleSheet.absoluteFill, style]} />;
};
