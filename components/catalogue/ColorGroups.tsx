/*
 * Shows the base colours as named groups of swatches. The colours are read from StylesUpdater on
 * render, and getColors flattens a group, however deeply nested, into the list that is drawn.
 */
import {View} from 'react-native';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {lookStyles} from './lookStyles';

/**
 * Walks nested objects and arrays depth first: {a: '#111', b: {c: '#222', d: 3}} gives ['#111',
 * '#222'], as the number adds nothing.
 */
const getColors = (value: unknown): string[] => {
  if (typeof value === 'string') return [value];
  // typeof null is 'object' too, and Object.values(null) would throw, hence the second test.
  return typeof value === 'object' && value ? Object.values(value).flatMap(getColors) : [];
};

/** Each group of base colours, in the order of its entries. */
export function ColorGroups() {
  const styles = useStyles(lookStyles);
  return (
    <View style={styles.wrapped}>
      {Object.entries(StylesUpdater.baseColors).map(([name, group]) => (
        <View key={name} style={styles.group}>
          <ZelvoText numberOfLines={1} textType={TextType.CalloutSmall} style={styles.faded}>
            {name}
          </ZelvoText>
          <View style={styles.swatches}>
            {getColors(group).map((color, index) => (
              // oxlint-disable-next-line react/no-array-index-key -- a group repeats its colours
              <View key={index} style={[styles.swatch, {backgroundColor: color}]} />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}
