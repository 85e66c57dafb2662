/*
 * Turns native key actions into navigation. One handler, registered for key-up, deals with
 * playback, the guide and the initial screen itself, and looks other actions up in a map of
 * routes. A route is then resolved to a tab through the stacks that useTabs supplies, and one that
 * no tab holds ends in a warning. Media details skip that lookup and go straight to the navigator
 * with their id and type.
 */
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import {useNativeActionHandler} from '@/foundation/hooks';
import {
  KeyState,
  NativeActionEvent,
  NativeActions,
  type NativeActionPayload,
} from '@/foundation/nativeActions';
import {AppRoutes, navigationRouteMap} from '@/foundation/ui/routes';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {Tabs} from '../useTabs';

const TAG = 'STBNavigationView';

interface Options {
  tabs: Tabs;
  /** The tab of the menu's first item. */
  initialItem: string | undefined;
  navigateToScreen: (tab: string) => void;
  focusGuide: () => void;
}

/** The keys of a remote control that lead straight to a screen. */
export function useShortcuts({
  tabs: {navigation, stacks, returnToRoot},
  initialItem,
  navigateToScreen,
  focusGuide,
}: Options): void {
  // A route's own tab comes before those that only hold it in their stack.
  const findTab = (route: string) => [route, ...stacks.keys()].find(tab => stacks.get(tab)?.includes(route));

  function openRoute(route: AppRoutes, {mediaData}: NativeActionPayload): void {
    if (route === AppRoutes.MediaDetail) {
      // An empty id counts as missing too, so the details screen is not opened without something
      // to load.
      if (!mediaData?.id || !mediaData.type)
        return Log.warn(TAG, 'OpenMediaDetails action without an id or a type');
      const contentLocation = ContentLocation.Other;
      return navigation.navigate(route, {mediaId: mediaData.id, mediaType: mediaData.type, contentLocation});
    }
    const tab = findTab(route);
    if (!tab) return Log.warn(TAG, `Screen ${route} not found among available routes`);
    // This acts on the tab that is current when it is called, so it comes before the switch. Once
    // another tab is in front, it would unwind that one's stack instead of the one being left.
    returnToRoot();
    return navigateToScreen(tab);
  }

  function startPlayback({mediaData}: NativeActionPayload): void {
    Log.info(TAG, 'handleStartPlaybackAction');
    if (!mediaData) return Log.warn(TAG, 'StartPlayback action without mediaData');
    if (mediaData.type !== MediaType.Channel) return Log.warn(TAG, 'StartPlayback not supported');
    const tab = findTab(AppRoutes.Zapper);
    if (!tab) return Log.warn(TAG, 'Zapper not found among available routes');
    const params = {channelId: mediaData.id, contentLocation: ContentLocation.Zapper};
    // Unlike openRoute, this names the screen inside the tab, because the channel has to reach the
    // Zapper even where it is not the root. StackTabRouter passes parameters that already hold a
    // `screen` on unchanged.
    return navigation.navigate(tab, {screen: AppRoutes.Zapper, params});
  }

  function handler(event: NativeActionPayload): void {
    const {action, keyState} = event;
    // The digits may be a PIN.
    if (!isDigit(action)) Log.info(TAG, `handleNativeAction - action: ${action}, keyState: ${keyState}`);
    if (action === NativeActions.StartPlayback) return startPlayback(event);
    if (action === NativeActions.FocusGuideInMenu) return focusGuide();
    if (action === NativeActions.OpenInitialScreen) {
      return initialItem
        ? navigateToScreen(initialItem)
        : Log.warn(TAG, 'Route to initial screen not found among available routes');
    }
    const route = navigationRouteMap.get(action);
    // Actions without a route are dropped without a warning, since not being in the map is no
    // error here.
    if (!route) return undefined;
    Log.info(TAG, 'handleNativeAction:', route, action);
    return openRoute(route, event);
  }

  useNativeActionHandler({actionType: NativeActionEvent, requestedKeyState: KeyState.KeyUp, handler});
}

/**
 * The pattern is tested on the enum member's name, found by its value, and takes exactly one
 * digit: Num7 matches, Num10 would not.
 */
const isDigit = (action: NativeActions): boolean => /^Num\d$/.test(NativeActions[action]);
