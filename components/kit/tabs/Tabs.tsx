import {Children, isValidElement, useState, type ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import {TabBar, type TabBarEntry, type TabBarProps} from './TabBar';
import {ViewPager} from './ViewPager';

interface TabProps extends TabBarEntry {
  children?: ReactNode;
}

/** A page of `Tabs`, which reads from it what the bar is to show. */
export const Tab = ({children}: TabProps) => children;

const styles = createStyles({tabs: {flexGrow: 1, flexShrink: 1}});

interface Props extends Pick<TabBarProps, 'ref' | 'activeUnderscore'> {
  visible?: boolean | undefined;
  initialTabIndex?: number | undefined;
  /** Also for the tab that is selected already. */
  onTabChange?: ((index: number) => void) | undefined;
  tabBarStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A bar of titles over the page of the selected one. */
export function Tabs({
  visible = true,
  initialTabIndex = 0,
  onTabChange,
  tabBarStyle,
  children,
  ...bar
}: Props) {
  const [selectedIndex, setSelectedIndex] = useState(initialTabIndex);
  if (!visible) return null;
  const pages = Children.toArray(children).filter(child => isValidElement<TabProps>(child));
  const select = (index: number) => {
    setSelectedIndex(index);
    onTabChange?.(index);
  };
  return (
    <View style={styles.tabs}>
      <TabBar
        {...bar}
        items={pages.map(page => page.props)}
        selectedItemIndex={selectedIndex}
        onItemPress={select}
        style={tabBarStyle}
      />
      <ViewPager currentPageIndex={pages[selectedIndex] ? selectedIndex : 0}>{pages}</ViewPager>
    </View>
  );
}
