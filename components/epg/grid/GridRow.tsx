import type {ReactNode} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {epgItemHeight} from '@/foundation/ui/constants';

const styles = createStyles({row: {position: 'absolute', start: 0, end: 0, height: epgItemHeight}});

export const GridRow = ({row, children}: {row: number; children: ReactNode}) => (
  <View style={[styles.row, {top: row * epgItemHeight}]}>{children}</View>
);
