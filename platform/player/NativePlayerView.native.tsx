import {requireNativeComponent, UIManager, View} from 'react-native';
import {useEffectOnce} from '@/foundation/hooks';
import type {NativePlayerViewProps} from './NativePlayerViewProps';

const name = 'NativePlayerView';

/** Ready at once, so that playing is tried and ends in the player's ordinary error. */
const EmptyView = ({style, onReady}: NativePlayerViewProps) => {
  useEffectOnce(() => onReady?.());
  return <View style={style} />;
};

export const NativePlayerView = UIManager.hasViewManagerConfig(name)
  ? requireNativeComponent<NativePlayerViewProps>(name)
  : EmptyView;
