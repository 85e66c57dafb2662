/*
 * Draws the tab navigator with a bar of buttons at the bottom and shares the menu through a
 * context. The tabs are built from all screens, while the bar and the context get only the visible
 * ones. A press is first offered to onNavigationPress and, if not taken there, switches tabs or
 * returns the current one to its root.
 */
import {memo, useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useShouldRenderMenu} from '@/components/kit/contexts/useShouldRenderMenu';
import {defaultStyles} from '@/components/kit/styling';
import {AppNavigationContextProvider} from '@/components/navigation/AppNavigationContext';
import {useFilteredScreens} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import type {AppNavigationProps} from '../AppNavigationProps';
import {isVisibleScreen} from '../getTabScreens';
import {ScreensContainer} from '../ScreensContainer';
import {useTabs} from '../useTabs';
import {BottomTabBar} from './BottomTabBar';
import {getTabButtons} from './getTabButtons';
import {StackBackButton} from './StackBackButton';

/**
 * Kept outside the component so that it is the same function on each render. useTabs memoizes its
 * tabs on it, and a new function would rebuild them all.
 */
const renderBackButton = (goBack: () => void) => <StackBackButton onPress={goBack} />;

/** Tabs above a bottom bar. */
export const AppNavigationPiccolo = memo(function AppNavigationPiccolo({
  menu,
  screens,
  onNavigationPress,
  registrationCompleted,
  children,
}: AppNavigationProps) {
  const {t} = useTranslation();
  // Only its button goes with the recordings: another list would draw all navigators again.
  const withoutRecordings = useFilteredScreens(screens);
  // The filter hook above runs whichever list is used, because hooks may not be called
  // conditionally; only the choice between the results depends on the configuration.
  const offered = mw.configuration.isDownloadEnabled ? screens : withoutRecordings;
  const visible = useMemo(() => offered.filter(isVisibleScreen), [offered]);
  const tabs = useTabs(screens, renderBackButton);
  const {state, descriptors, NavigationContent} = tabs;
  const [isBarWanted, setBarWanted] = useState(true);
  // The hook stands on the left on purpose: after `isBarWanted &&` it would be skipped while a
  // screen hides the bar, and React needs the same hooks on each render.
  const hasBar = useShouldRenderMenu(registrationCompleted) && isBarWanted;

  const currentTab = state.routes[state.index];
  const choose = (tab: string) => {
    // A truthy answer means the press has been dealt with, so the tabs stay as they are.
    if (onNavigationPress(tab)) return;
    // A second press leads back to the tab's first screen.
    if (currentTab?.name === tab) tabs.returnToRoot();
    else tabs.navigation.navigate(tab);
  };

  return (
    <AppNavigationContextProvider
      menu={menu}
      onNavigationPress={onNavigationPress}
      screensInformation={visible}
      setMobileMenuVisibility={setBarWanted}
    >
      <NavigationContent>
        <View style={defaultStyles.flex1}>
          <ScreensContainer {...{state, descriptors}} />
          {hasBar && (
            <BottomTabBar
              buttons={getTabButtons(visible, isPhone, t('phoneMenu.title'))}
              currentTab={currentTab?.name}
              onPress={choose}
            />
          )}
        </View>
      </NavigationContent>
      {children}
    </AppNavigationContextProvider>
  );
});
