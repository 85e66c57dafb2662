/*
 * Draws a row of titles that scrolls sideways, with one of them marked as selected. The bar does
 * not keep the selection: a press only reports its index, and the mark moves when the parent
 * passes that index back. Each item keeps just its own focus, which changes its look on big
 * screens. An index without an item is logged, and the first item is marked in its place.
 */
import {useEffect, useState, type Ref} from 'react';
import {ScrollView, View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus/Interactive';
import type {InteractiveHandle} from '@/components/kit/focus/interactiveProps';
import {createStyles} from '@/components/kit/styling/createStyles';
import {defaultStyles} from '@/components/kit/styling/defaultStyles';
import {StylesUpdater} from '@/components/kit/styling/StylesUpdater';
import {useStyles} from '@/components/kit/styling/useStyles';
import {TextType} from '@/components/kit/text/TextType';
import {ZelvoText} from '@/components/kit/text/ZelvoText';
import {Log} from '@/foundation/core/log';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const {margins, opacity} = dimensions;

/**
 * Title and underscore start out dim and invisible; `selected` and `focused` only raise the
 * opacity, so the underscore holds its room of 3 even while it is not seen.
 */
const stylesUpdater = new StylesUpdater(({tabBarSelector: {bar: tabBar}}) =>
  createStyles({
    bar: {flexGrow: 0, flexShrink: 0},
    item: {
      marginBottom: margins.xsmall,
      marginEnd: isPhone ? margins.large : margins.xxLarge,
      ...(isMobile && {alignItems: 'flex-start'}),
    },
    title: {color: tabBar.title, opacity: opacity.medium},
    underscore: {height: 3, borderRadius: 2, opacity: 0, backgroundColor: tabBar.underscore},
    selected: {opacity: 1},
    focused: {opacity: opacity.xxxhigh},
  }),
);

export interface TabBarEntry {
  /**
   * Also the key of the item and the source of its test id, so titles must differ within a bar.
   */
  title: string;
  tabContainerStyle?: StyleProp<ViewStyle>;
  titleContainerStyle?: StyleProp<ViewStyle>;
  titleTextStyle?: StyleProp<TextStyle>;
}

export interface TabBarProps {
  /** Of the first item. */
  ref?: Ref<InteractiveHandle | null> | undefined;
  items: readonly TabBarEntry[];
  selectedItemIndex?: number | undefined;
  /**
   * Called for the selected item too; whoever wants only changes has to compare.
   */
  onItemPress?: ((index: number) => void) | undefined;
  activeUnderscore?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

interface ItemProps extends Pick<TabBarProps, 'ref' | 'activeUnderscore'> {
  entry: TabBarEntry;
  selected: boolean;
  onPress: () => void;
}

function TabBarItem({ref, entry, selected, activeUnderscore, onPress}: ItemProps) {
  const styles = useStyles(stylesUpdater);
  // The selected item counts as focused until the first report of its focus state.
  const [focused, setFocused] = useState(selected);
  // The order matters: on a big screen the opacity of the focus comes last and wins over that of
  // the selection.
  const look = [selected && styles.selected, isBigScreen && focused && styles.focused];
  return (
    <View style={[styles.item, entry.tabContainerStyle]}>
      <Interactive
        ref={ref}
        role="tab"
        aria-selected={selected}
        onPress={onPress}
        onFocusStateChanged={setFocused}
        style={[defaultStyles.noOutline, entry.titleContainerStyle]}
        testID={`tab_bar_${StringUtils.humanCaseToSnakeCase(entry.title)}`}
      >
        <ZelvoText textType={TextType.Headline} style={[styles.title, look, entry.titleTextStyle]}>
          {entry.title}
        </ZelvoText>
        {activeUnderscore && <View style={[styles.underscore, look]} />}
      </Interactive>
    </View>
  );
}

export function TabBar({
  ref,
  items,
  selectedItemIndex = 0,
  onItemPress,
  activeUnderscore,
  style,
}: TabBarProps) {
  const styles = useStyles(stylesUpdater);
  // With three items, -1 and 3 are outside. An empty list, as before its entries have come, lets
  // any index from 0 up pass without a warning.
  const isOutside = selectedItemIndex < 0 || (items.length > 0 && selectedItemIndex >= items.length);
  // In an effect, so that a wrong index is logged when it appears or changes, not at every
  // drawing.
  useEffect(() => {
    if (isOutside) Log.warn('TabBar', `No item with index ${selectedItemIndex}`);
  }, [isOutside, selectedItemIndex]);
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={[styles.bar, style]}>
      {items.map((entry, index) => (
        <TabBarItem
          key={entry.title}
          ref={index === 0 ? ref : undefined}
          entry={entry}
          selected={index === (isOutside ? 0 : selectedItemIndex)}
          activeUnderscore={activeUnderscore}
          onPress={() => onItemPress?.(index)}
        />
      ))}
    </ScrollView>
  );
}
