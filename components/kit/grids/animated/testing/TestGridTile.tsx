import type {DataFetcherFactory} from '@/components/kit/data';
import {useImperativeHandle} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import type {GridPlaceholderProps} from '../ReanimatedGridProps';

export interface TestItem {
  id: string;
}

const styles = StyleSheet.create({
  tile: {flex: 1, backgroundColor: '#246', padding: 12},
  placeholder: {backgroundColor: '#333'},
  frame: {flex: 1, borderWidth: 4, borderColor: '#e0a000'},
  label: {color: 'white'},
});

type Props = GridPlaceholderProps & {data: TestItem; onPress: (id: string) => void};

export const TestGridTile = ({ref, data: {id}, staticallyFocused, onPress}: Props) => {
  // Without a list of dependencies the handle is renewed at each render, so a press sees the
  // present focus and id.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (staticallyFocused) onPress(id);
    },
  }));
  return (
    <View testID={id} style={styles.tile}>
      <Text style={styles.label}>{`${id}${staticallyFocused ? ' focused' : ''}`}</Text>
    </View>
  );
};

export const renderTestPlaceholder = () => <View style={[styles.tile, styles.placeholder]} />;
export const renderTestFrame = () => <View testID="frame" style={styles.frame} />;

/** Pages of tiles named by their number, each after a moment. */
export const createTestFetcherFactory =
  (total: number, pageSize = 20): DataFetcherFactory<TestItem> =>
  () => {
    // Belongs to one fetcher, so each call of the factory begins again at item 0.
    let fetched = 0;
    return {
      next: async () => {
        await new Promise(resolve => void setTimeout(resolve, 5));
        // Read after the wait, so overlapping calls get different pages. A total of 45 gives 20,
        // 20 and 5.
        const value = Array.from({length: Math.min(pageSize, total - fetched)}, (_, index) => ({
          id: `${fetched + index}`,
        }));
        fetched += value.length;
        // The last items come together with done, not in an empty page after them.
        return {value, done: fetched >= total};
      },
    };
  };
