import type {ComponentType} from 'react';
import {requireNativeComponent, UIManager, View} from 'react-native';
import type {BlurredBackdropProps} from './BlurredBackdrop';

const name = 'ZelvoNativeBlurView';

/** The host's view; where it has none, what lies behind stays sharp. */
export const BlurredBackdrop: ComponentType<BlurredBackdropProps> = UIManager.hasViewManagerConfig(name)
  ? requireNativeComponent<BlurredBackdropProps>(name)
  : View;
