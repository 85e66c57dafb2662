/*
 * Draws tabs of equal width in a rounded frame and keeps the index of the chosen one. A press on
 * another tab stores its index and then calls the `onPress` of that item. The parent can neither
 * set nor read the choice, and hears nothing when the component mounts, so it has to begin with
 * the content of the first item by itself.
 */
import {Fragment, useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Separator} from '@/components/kit/images';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

/**
 * The whole height with the border: a tab gets 50 - 2 * 2 = 46 of it.
 */
export const defaultTabSelectorHeight = 50;
const borderWidth = 2;
const radius = Math.floor(defaultTabSelectorHeight / 2);

/**
 * The corners are named by start and end, so the outer ones stay round when the row runs from
 * right to left.
 */
const stylesUpdater = new StylesUpdater(({elipseSwitch}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      borderWidth,
      borderRadius: radius,
      borderColor: elipseSwitch.border,
      backgroundColor: elipseSwitch.background,
    },
    tab: {
      flex: 1,
      height: defaultTabSelectorHeight - 2 * borderWidth,
      alignItems: 'center',
      justifyContent: 'center',
    },
    first: {borderTopStartRadius: radius, borderBottomStartRadius: radius},
    last: {borderTopEndRadius: radius, borderBottomEndRadius: radius},
    separator: {backgroundColor: elipseSwitch.separator},
    label: {color: elipseSwitch.text, opacity: dimensions.opacity.xhigh},
    selectedLabel: {color: elipseSwitch.text},
  }),
);

interface Props {
  /**
   * Labels must differ from each other: they serve as React keys and make up the test IDs.
   */
  items: readonly {label: string; onPress: () => void}[];
  containerStyle?: StyleProp<ViewStyle>;
}

/** Tabs side by side, of which it keeps the chosen one. */
export const ZelvoTabSelector = ({items, containerStyle}: Props) => {
  const styles = useStyles(stylesUpdater);
  // Holds a position, not an item. When `items` changes, whatever then stands at that index is
  // shown as chosen, and if the list has become too short, no tab is.
  const [selectedIndex, setSelectedIndex] = useState(0);
  return (
    <View style={[styles.row, containerStyle]}>
      {items.map(({label, onPress}, index) => {
        const isSelected = index === selectedIndex;
        const select = () => {
          // A second press on the chosen tab ends here, so `onPress` runs only when the choice
          // changes.
          if (isSelected) return;
          setSelectedIndex(index);
          onPress();
        };
        // The key is on the fragment because a separator and its tab come as a pair. The first tab
        // has no separator, so three tabs get two.
        return (
          <Fragment key={label}>
            {index > 0 && <Separator style={styles.separator} />}
            <Interactive
              testID={`tab_${StringUtils.humanCaseToSnakeCase(label)}`}
              style={[styles.tab, index === 0 ? styles.first : index === items.length - 1 && styles.last]}
              onPress={select}
            >
              <ZelvoText
                numberOfLines={1}
                textType={isSelected ? TextType.TabSelectorSelected : TextType.TabSelector}
                style={isSelected ? styles.selectedLabel : styles.label}
              >
                {label}
              </ZelvoText>
            </Interactive>
          </Fragment>
        );
      })}
    </View>
  );
};
ZelvoTabSelector.displayName = 'ZelvoTabSelector';
