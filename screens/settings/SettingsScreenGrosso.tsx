/*
 * Lays the settings list out beside the pane of the open sub-screen. On mount it asks for the
 * initial route; from then on subRoute drives both the pane and the active row of the list. The
 * back button is handed to the pane navigator through a ref, and losing the focus sets off a check
 * of the subscriptions.
 */
import {useRef} from 'react';
import {STBMenuState} from '@/components/kit/contexts';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useEffectOnce, useScreenInfo} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {SettingsList} from './list/SettingsList';
import {ParallelNavigator, type ParallelNavigatorHandle} from './navigation/ParallelNavigator';
import {SettingsNavigationContextProvider} from './navigation/SettingsNavigationContext';
import type {SettingsLayoutProps} from './SettingsLayoutProps';

/**
 * The list's part of the screen width: at a width of 1920 it gets 576 and the pane has the rest.
 */
const listShare = 0.3;

// The screen stays mounted behind the others.
const checkSubscriptions = () => mw.subscriptions.checkIfSubscriptionStatusChanged();

/** The list, with the open sub-screen beside it. */
export function SettingsScreenGrosso(props: SettingsLayoutProps) {
  const {style, navigators, subRoute, subRouteProps, handlers, modals} = props;
  const {width} = useScreenInfo().size;
  // Null until the navigator has mounted, hence the optional call on back.
  const panes = useRef<ParallelNavigatorHandle>(null);
  useEffectOnce(() => navigators.initial());
  // Phones do it with the pictures of the profiles.
  useScreenData(() => mw.customer.readSettings());

  return (
    <ZelvoScreen
      testID="screen_settings"
      style={style}
      menuState={STBMenuState.Above}
      showLiveChat
      onBackButtonPressed={() => panes.current?.leavePane()}
      onScreenBlurred={checkSubscriptions}
    >
      <SettingsNavigationContextProvider {...{navigators, subRoute}} settingsRouteProps={subRouteProps}>
        <ParallelNavigator ref={panes} subRoute={subRoute} mainScreenWidth={width * listShare}>
          <SettingsList {...handlers} activeRoute={subRoute} />
        </ParallelNavigator>
      </SettingsNavigationContextProvider>
      {modals}
    </ZelvoScreen>
  );
}
SettingsScreenGrosso.displayName = 'SettingsScreenGrosso';
