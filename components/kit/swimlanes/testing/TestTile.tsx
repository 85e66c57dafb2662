import {useImperativeHandle} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import type {CreateAnimatedTile, TileHandle, TileProps} from '../tiles';

export interface TestItem {
  id: string;
}

export const makeItems = (count: number): TestItem[] =>
  Array.from({length: count}, (_, index) => ({id: `item ${index}`}));

const styles = StyleSheet.create({
  tile: {position: 'absolute', top: 4, left: 4, right: 4, bottom: 4, backgroundColor: '#246', padding: 12},
  focused: {backgroundColor: '#e0a000'},
  placeholder: {backgroundColor: '#333'},
  label: {color: 'white'},
});

type Props = {
  ref?: ((handle: TileHandle | null) => void) | undefined;
  id: string;
  focused: boolean;
  onPress?: ((id: string) => void) | undefined;
};

const TestTile = ({ref, id, focused, onPress}: Props) => {
  // Without a list of dependencies the handle is made anew at each drawing, so that a press sees
  // the present `focused`, not the first one.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (focused) onPress?.(id);
    },
  }));
  return (
    <View testID={id} style={[styles.tile, focused && styles.focused]}>
      <Text style={styles.label}>{id}</Text>
    </View>
  );
};

/** A tile like those of the application: it obeys a press only while it is drawn focused. */
export const createTestTile =
  (onPress?: (id: string) => void, onDraw?: (id: string) => void): CreateAnimatedTile<TestItem> =>
  ({data}, {refHandler}) =>
  focused => {
    // Counts calls of the drawing function by the row, not renderings of the component.
    onDraw?.(data.id);
    return <TestTile ref={refHandler} id={data.id} {...{focused, onPress}} />;
  };

export const createPlainTestTile = ({data}: TileProps<TestItem>) => <TestTile id={data.id} focused={false} />;

export const renderTestPlaceholder = () => (
  <View testID="placeholder" style={[styles.tile, styles.placeholder]} />
);
