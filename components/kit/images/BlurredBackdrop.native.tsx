import {View} from 'react-native';
import {hostView} from '@/platform/hostView.native';
import type {BlurredBackdropProps} from './BlurredBackdrop';

/** The host's view; where it has none, what lies behind stays sharp. */
export const BlurredBackdrop = hostView<BlurredBackdropProps>('ZelvoNativeBlurView') ?? View;
