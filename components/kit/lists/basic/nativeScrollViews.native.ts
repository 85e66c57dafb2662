import {requireNativeComponent, type ScrollViewProps} from 'react-native';

/** Scroll views of the host that leave the focus of the remote control alone. */
export const ZelvoHorizontalScrollView = requireNativeComponent<ScrollViewProps>(
  'ZelvoNativeHorizontalScrollView',
);
export const ZelvoVerticalScrollView = requireNativeComponent<ScrollViewProps>(
  'ZelvoNativeVerticalScrollView',
);
