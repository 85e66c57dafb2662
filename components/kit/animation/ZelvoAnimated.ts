import {Animated} from 'react-native';

/** Styles may hold animated values of the toolkit's own animation API. */
export const ZelvoAnimated = {View: Animated.View};
