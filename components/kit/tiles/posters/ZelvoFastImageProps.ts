/*
 * Declares the props shared by the native and the browser image views, so that MediaPicture can
 * render either one with the same code.
 */
import type {ImageProps, StyleProp, ViewStyle} from 'react-native';
import type {ImageSource} from './imageSource';

export interface ZelvoFastImageProps extends Pick<
  ImageProps,
  'resizeMode' | 'testID' | 'onLoadStart' | 'onLoadEnd'
> {
  source: ImageSource;
  style?: StyleProp<ViewStyle> & ImageProps['style'];
  /** Told the size of the picture itself. */
  onLoad?: ((size: {width: number; height: number}) => void) | undefined;
  onError?: (() => void) | undefined;
}
