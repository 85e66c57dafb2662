import {View} from 'react-native';
import {createAnimatedComponent} from 'react-native-reanimated';

/** Styles may hold shared animated values. */
export const ZelvoReanimated = {View: createAnimatedComponent(View)};
