import {Animated} from 'react-native';
import Reanimated from 'react-native-reanimated';

/** Styles may hold animated values of the toolkit's own animation API. */
export const ZelvoAnimated = {View: Animated.View};

/** Styles may hold shared animated values. */
export const ZelvoReanimated = {View: Reanimated.View};
