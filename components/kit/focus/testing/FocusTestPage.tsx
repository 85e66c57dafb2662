/*
 * Builds a page for focus tests: a grid of controls in one layer and, on demand, a dialog in a
 * second layer with a modal priority. Pressing a grid control or calling open on the handle mounts
 * the dialog; either of its controls, or close, removes it. The controls marked as preferred are
 * 0.0 on the page and "no" in the dialog.
 */
import {useImperativeHandle, useState, type Ref} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {
  FocusLayer,
  FocusLayerManager,
  FocusLayerPriority,
  FocusParent,
  Interactive,
  ZelvoInteractiveController,
} from '..';

/**
 * A control takes 62 in a row, 56 of width and 6 of margin, so the shift of 124 is exactly two
 * controls. A transform leaves the layout as it is and changes only where the row appears on
 * screen. Tests count on these numbers.
 */
const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1900, height: 1000},
  row: {flexDirection: 'row', marginBottom: 4},
  control: {width: 56, height: 24, marginEnd: 6, backgroundColor: '#333'},
  focused: {backgroundColor: '#e0a000'},
  moved: {transform: [{translateX: 124}]},
  layer: {position: 'absolute', top: 100, left: 200, width: 400, height: 200, flexDirection: 'row'},
});

type ControlProps = {name: string; onPress?: () => void; isPreferred?: boolean};

/**
 * The name is both the visible text and the testID, by which tests recognise the focused control.
 */
export const Control = ({name, onPress, isPreferred}: ControlProps) => (
  <Interactive
    testID={name}
    style={styles.control}
    styleFocused={styles.focused}
    onPress={onPress}
    hasTVPreferredFocus={isPreferred}
  >
    <Text>{name}</Text>
  </Interactive>
);

export type FocusTestPageHandle = {open: () => void; close: () => void};

type Props = {ref?: Ref<FocusTestPageHandle>; count?: number; columns?: number; movedRow?: number};

/** Rows of controls, one of them shifted by a transform, and a second layer to open over them. */
export const FocusTestPage = ({ref, count = 200, columns = 20, movedRow}: Props) => {
  const [isOpen, setOpen] = useState(false);
  useImperativeHandle(ref, () => ({open: () => setOpen(true), close: () => setOpen(false)}), []);
  // Rounded up so that a remainder gets its own shorter row: 45 controls in 20 columns make three
  // rows, the last with 45 - 40 = 5.
  const rows = Array.from({length: Math.ceil(count / columns)}, (_, row) => row);
  return (
    <FocusLayerManager>
      <ZelvoInteractiveController omitGeometryCaching>
        <FocusLayer style={styles.page} debugName="page">
          {rows.map(row => (
            <FocusParent key={row}>
              <View style={[styles.row, row === movedRow && styles.moved]}>
                {Array.from({length: Math.min(columns, count - row * columns)}, (_, column) => (
                  <Control
                    key={column}
                    name={`${row}.${column}`}
                    isPreferred={row === 0 && column === 0}
                    onPress={() => setOpen(true)}
                  />
                ))}
              </View>
            </FocusParent>
          ))}
        </FocusLayer>
        {isOpen && (
          <FocusLayer priority={FocusLayerPriority.ModalRegular} style={styles.layer} debugName="dialog">
            <Control name="yes" onPress={() => setOpen(false)} />
            <View style={styles.control} />
            <Control name="no" isPreferred onPress={() => setOpen(false)} />
          </FocusLayer>
        )}
      </ZelvoInteractiveController>
    </FocusLayerManager>
  );
};
