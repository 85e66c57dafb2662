import {requireNativeComponent, UIManager, View} from 'react-native';
import type {BlurredBackdropProps} from './BlurredBackdrop';

const name = 'ZelvoNativeBlurView';
const HostView = UIManager.hasViewManagerConfig(name)
  ? requireNativeComponent<BlurredBackdropProps>(name)
  : undefined;

/** The host's view; where it has none, what lies behind stays sharp. */
export const BlurredBackdrop = (props: BlurredBackdropProps) =>
  HostView ? <HostView {...props} /> : <View {...props} />;
