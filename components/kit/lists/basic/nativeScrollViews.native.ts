import {ScrollView, type ScrollViewProps} from 'react-native';
import {hostView} from '@/platform/hostView.native';

/** Scroll views of the host that leave the focus of the remote control alone. */
export const ZelvoHorizontalScrollView =
  hostView<ScrollViewProps>('ZelvoNativeHorizontalScrollView') ?? ScrollView;
export const ZelvoVerticalScrollView =
  hostView<ScrollViewProps>('ZelvoNativeVerticalScrollView') ?? ScrollView;
