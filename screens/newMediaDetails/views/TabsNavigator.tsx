/*
 * Shows a row of buttons and the content of the tab whose index is active. The index and the
 * opacities come from one hook, and a press only sets the index. Just the active tab is mounted,
 * under its label as key, so the content of a tab that is left loses its local state. With a
 * single tab there are no buttons, only the content.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {Animated, type StyleProp, type ViewStyle} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {FocusParent} from '@/foundation/focus';
import {useChangeEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {sectionHorizontalMargin} from '../sections/sectionLayout';
import {useTabsOpacities} from '../sections/useTabsOpacities';

const {margins} = dimensions;

const styles = createStyles({
  buttons: {flexDirection: 'row', marginStart: sectionHorizontalMargin, marginBottom: margins.xxLarge},
  button: {minWidth: 280, marginEnd: margins.large},
});

export interface TabConfig {
  /** A translation key. */
  label: string;
  content: ReactNode;
}

/** Buttons, and under them the tab of the one that was pressed last. */
export function TabsNavigator({
  tabsConfigs,
  style,
}: {
  /**
   * Labels have to differ from each other, as they are the React keys of the buttons and of the
   * shown tab.
   */
  tabsConfigs: readonly TabConfig[];
  style?: StyleProp<ViewStyle>;
}) {
  const {t} = useTranslation();
  const {activeTabIndex, setActiveTabIndex, tabsOpacities} = useTabsOpacities({
    tabsCount: tabsConfigs.length,
  });
  // The labels are joined to one string so that they are compared by value: a new array with the
  // same labels, "a,b" before and after, keeps the active tab, while other labels lead back to the
  // first one.
  useChangeEffect(() => setActiveTabIndex(0), [tabsConfigs.map(({label}) => label).join()]);
  // Undefined for an empty list, or where the list has shrunk below the active index: with index 2
  // and one tab left nothing is drawn until the index is back at 0.
  const tab = tabsConfigs[activeTabIndex];
  return (
    <FocusParent debugName="TabsNavigator" enterStrategy="byPriority" focusPriority={1} style={style}>
      {tabsConfigs.length > 1 && (
        <FocusParent rememberLastFocused enterStrategy="topLeft" focusPriority={1} style={styles.buttons}>
          {tabsConfigs.map(({label}, index) => (
            <ZelvoButton
              key={label}
              text={t(label)}
              theme={ZelvoButtonTheme.Quaternary}
              size={ButtonSize.M}
              isSelected={index === activeTabIndex}
              onPress={() => setActiveTabIndex(index)}
              style={styles.button}
            />
          ))}
        </FocusParent>
      )}
      {tab && (
        <Animated.View key={tab.label} style={{opacity: tabsOpacities[activeTabIndex] ?? 1}}>
          {tab.content}
        </Animated.View>
      )}
    </FocusParent>
  );
}
