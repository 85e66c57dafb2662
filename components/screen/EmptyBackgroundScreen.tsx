import type {ReactNode} from 'react';
import {View} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';

/** Fills its parent and lets the root's background show through. */
export const EmptyBackgroundScreen = ({children}: {children?: ReactNode}) => (
  <View style={defaultStyles.view}>{children}</View>
);
