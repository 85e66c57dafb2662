import type {StyleProp, ViewStyle} from 'react-native';

export interface NativePlayerViewProps {
  /** Names the place to the player; see `PlayerViews`. */
  viewId: number;
  /** Called once the player can use the place. */
  onReady?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}
