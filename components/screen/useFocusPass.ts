/*
 * Runs the callbacks, the mobile menu and the analytics that belong to a screen's focus. Blur is
 * reported at once, whereas appearing waits for running interactions and then calls the screen's
 * callbacks before the reporting. Both paths start from the same effect on `isFocused`.
 */
import {MobileBackButtonManager} from '@/components/header/MobileBackButtonManager';
import {useAppNavigationContext} from '@/components/navigation/AppNavigationContext';
import {UIEvent} from '@/foundation/domain';
import {useFunction, useLazyEffect, useRoute, useTimer} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {GTMEvent, sendGTMEvent} from '@/mw/reporting/tagManager';
import {ScreenVisibilityState} from './ScreenVisibilityState';
import type {ZelvoScreenProps} from './ZelvoScreenProps';

/** What follows a screen's coming and going; all that the first picture does not need waits for the transition. */
export function useFocusPass(props: ZelvoScreenProps, isFocused: boolean): void {
  const {hideMobileMenu = false, showMobileHeader = true, shouldUnblockIdleActionsOnAppear = true} = props;
  const route = useRoute()?.name;
  const {setMobileMenuVisibility} = useAppNavigationContext();
  const {setTimer} = useTimer();

  const report = useFunction(() => {
    if (shouldUnblockIdleActionsOnAppear) void mw.catalog.unblockIdleActions();
    boProxy.reportingManager?.handleUIEvent(UIEvent.Navigate, route);
    sendGTMEvent(GTMEvent.Navigation, {route});
  });
  const appear = useFunction(() => {
    props.onScreenVisibilityChange?.(ScreenVisibilityState.Active);
    props.onScreenFocused?.();
    // A timer of zero lets the callbacks above finish and puts the reporting into a later task.
    setTimer(report, 0);
  });

  // Separate from the effect below, so a change of `hideMobileMenu` does not report the focus
  // again.
  useLazyEffect(() => {
    // A blurred screen leaves the menu alone, as it would otherwise overrule the screen in front.
    if (isFocused) setMobileMenuVisibility(!hideMobileMenu);
  }, [isFocused, hideMobileMenu]);
  useLazyEffect(() => {
    if (!isFocused) {
      props.onScreenVisibilityChange?.(ScreenVisibilityState.Inactive);
      props.onScreenBlurred?.();
      return undefined;
    }
    if (!showMobileHeader) MobileBackButtonManager.hide();
    // Focus can be lost before the transition ends. The cleanup then clears this flag, and the
    // pending promise no longer calls `appear`.
    let isStillFocused = true;
    void awaitInteractions().then(() => isStillFocused && appear());
    return () => {
      isStillFocused = false;
    };
  }, [isFocused]);
}
