import {memo, useMemo, type Ref} from 'react';
import {View} from 'react-native';
import {assets} from '@/components/brand/assets';
import {useLogo} from '@/components/brand/LogoContext';
import {ZelvoLogo} from '@/components/brand/ZelvoLogo';
import type {STBMenuState} from '@/components/kit/contexts/stbMenu';
import {
  FocusLayer,
  FocusLayerPriority,
  ZelvoInteractiveController,
  type InteractiveHandle,
} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import type {STBMenuEntry} from '@/components/navigation/NavigationScreen';
import {useFilteredRoutes} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import type {NotificationsIndicatorData} from '../notifications/LauncherNotification';
import {arrangeEntries, getFocusPriority, type BarEntry} from './arrangeEntries';
import {iconButtonMargin, menuIconPadding, textButtonMargin} from './barLayout';
import {MenuElement} from './MenuElement';
import {STBMenuBackground} from './STBMenuBackground';

const {mainMenu, margins, logo, icon} = dimensions;
const exitEdges = [Direction.Down];
const epgTab: string = AppRoutes.Epg;
const group = {flexDirection: 'row', alignItems: 'center'} as const;

const styles = createStyles({
  layer: {position: 'absolute', width: '100%', height: mainMenu.height},
  row: {...group, flex: 1, justifyContent: 'space-between', marginHorizontal: mainMenu.marginHorizontal},
  logo: {...logo.default, marginEnd: margins.xxxxLarge},
  textButtons: {...group, flex: 1, overflow: 'hidden', marginHorizontal: -textButtonMargin},
  icons: {...group, flexShrink: 0, marginHorizontal: margins.xxxxLarge - iconButtonMargin - menuIconPadding},
  rightIcon: {...group, width: icon.large},
});

const Logo = () => (
  <View style={styles.logo} testID="logo">
    <ZelvoLogo pictureUrl={useLogo() || assets.common.stbMainMenuLogo} style={logo.default} />
  </View>
);

interface Props extends NotificationsIndicatorData {
  menuProps: Record<string, STBMenuEntry>;
  currentTab: string | undefined;
  displayState: STBMenuState;
  notificationPanelVisible: boolean;
  epgButtonRef: Ref<InteractiveHandle | null>;
  onMenuButtonPress: (tab: string) => void;
  onFocusEnter: () => void;
  onFocusEscape: () => void;
}

/** The row at the top of big screens: the logo, the main screens, the icons, the profile. */
export const STBMenu = memo(function STBMenu({
  menuProps,
  currentTab,
  displayState,
  notificationPanelVisible,
  epgButtonRef,
  onFocusEnter,
  onFocusEscape,
  ...elementProps
}: Props) {
  const entries = useMemo(
    () => Object.entries(menuProps).map(([name, entry]) => ({...entry, name})),
    [menuProps],
  );
  const {textButtons, icons, rightIcons} = arrangeEntries(useFilteredRoutes(entries));
  const renderEntry = (entry: BarEntry) => (
    <MenuElement
      key={entry.name}
      {...elementProps}
      entry={entry}
      isSelected={entry.name === currentTab}
      focusPriority={getFocusPriority(entry, entry.name === currentTab, notificationPanelVisible)}
      textButtonRef={entry.name === epgTab ? epgButtonRef : undefined}
    />
  );
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <FocusLayer
        priority={FocusLayerPriority.Static}
        allowStaticLayerFocus
        enterStrategy="byPriority"
        trapExitEdges={exitEdges}
        {...{onFocusEnter, onFocusEscape}}
        style={styles.layer}
        debugName="STBMenuLayer"
        testID="menubar"
      >
        <STBMenuBackground menuState={displayState} />
        <View style={styles.row}>
          <Logo />
          <View style={styles.textButtons}>{textButtons.map(renderEntry)}</View>
          <View style={styles.icons}>{icons.map(renderEntry)}</View>
          <View style={styles.rightIcon}>{rightIcons.map(renderEntry)}</View>
        </View>
      </FocusLayer>
    </ZelvoInteractiveController>
  );
});
