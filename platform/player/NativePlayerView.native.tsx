import {requireNativeComponent} from 'react-native';
import type {NativePlayerViewProps} from './NativePlayerViewProps';

export const NativePlayerView = requireNativeComponent<NativePlayerViewProps>('NativePlayerView');
