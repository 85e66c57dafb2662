import {useMemo} from 'react';
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

interface Options {
  itemHeight: number;
  style?: StyleProp<ViewStyle>;
}

/** The box of a list of one row. */
export const useContainerStyle = ({itemHeight, style}: Options): ViewStyle =>
  useMemo(() => ({width: '100%', height: itemHeight, ...StyleSheet.flatten(style)}), [itemHeight, style]);
