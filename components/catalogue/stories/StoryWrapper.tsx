import type {ReactNode} from 'react';
import {View} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';

/** Stands around every story. */
export const StoryWrapper = ({children}: {children: ReactNode}) => (
  <View style={defaultStyles.flex1}>{children}</View>
);
