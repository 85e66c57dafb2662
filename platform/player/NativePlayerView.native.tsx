import {View} from 'react-native';
import {useEffectOnce} from '@/foundation/hooks';
import {hostView} from '../hostView.native';
import type {NativePlayerViewProps} from './NativePlayerViewProps';

/** Ready at once, so that playing is tried and ends in the player's ordinary error. */
const EmptyView = ({style, onReady}: NativePlayerViewProps) => {
  useEffectOnce(() => onReady?.());
  return <View style={style} />;
};

export const NativePlayerView = hostView<NativePlayerViewProps>('NativePlayerView') ?? EmptyView;
