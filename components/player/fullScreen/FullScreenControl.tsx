/*
 * Shares the browser's full-screen state and the commands to change it through a context. Player
 * screens switch the feature on while they are focused, and the commands do nothing while it is
 * off. The active flag follows the browser's change events and not the requests, so it stays right
 * when a request is refused or the user leaves with Escape.
 */
import {createContext, useContext, useEffect, useMemo, useState, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {isFullScreenModeSupported} from '@/foundation/domain/isFullScreenModeSupported';
import {useChangeEffect, useIsScreenFocused, useNativeActionHandler} from '@/foundation/hooks';
import {KeyState, NativeActions} from '@/foundation/nativeActions';
import {fullScreen} from '@/platform/fullScreen';

interface FullScreenControl {
  /** A player screen allows it now; never outside of desktop browsers. */
  enabled: boolean;
  setEnabled: (enabled: boolean) => void;
  fullScreenModeActive: boolean;
  enterFullScreenMode: () => void;
  exitFullScreenMode: () => void;
  toggleFullScreenMode: () => void;
}

/**
 * Without a provider above, the commands can be called and do nothing.
 */
const FullScreenControlContext = createContext<FullScreenControl>({
  enabled: false,
  setEnabled: doNothing,
  fullScreenModeActive: false,
  enterFullScreenMode: doNothing,
  exitFullScreenMode: doNothing,
  toggleFullScreenMode: doNothing,
});

const reportRefusal = (error: unknown) => Log.warn('FullScreenControl', 'The browser has refused:', error);
/**
 * Browsers may reject the request, for instance without a user gesture; the rejection is caught
 * and logged.
 */
const enter = () => void fullScreen.enter().catch(reportRefusal);
const exit = () => void fullScreen.exit().catch(reportRefusal);

export function FullScreenControlProvider({children}: {children?: ReactNode}) {
  const [enabled, setEnabled] = useState(false);
  const [active, setActive] = useState(false);

  useEffect(
    () =>
      isFullScreenModeSupported ? fullScreen.onChange(() => setActive(fullScreen.isActive())) : undefined,
    [],
  );

  const control = useMemo<FullScreenControl>(() => {
    const toggle = active ? exit : enter;
    // The commands are chosen for the current state, so entering while active, or leaving while
    // inactive, does nothing.
    return {
      enabled,
      setEnabled: isFullScreenModeSupported ? setEnabled : doNothing,
      fullScreenModeActive: active,
      enterFullScreenMode: enabled && !active ? enter : doNothing,
      exitFullScreenMode: enabled && active ? exit : doNothing,
      toggleFullScreenMode: enabled ? toggle : doNothing,
    };
  }, [enabled, active]);

  useNativeActionHandler({
    actionType: NativeActions.FullScreen,
    handler: control.toggleFullScreenMode,
    requestedKeyState: KeyState.KeyUp,
  });
  useChangeEffect(() => {
    // Calls exit directly, because exitFullScreenMode is already doNothing once enabled is false.
    if (!enabled && active) exit();
  }, [enabled]);

  return <FullScreenControlContext value={control}>{children}</FullScreenControlContext>;
}

export const useFullScreenControl = (): FullScreenControl => useContext(FullScreenControlContext);

/** One player screen appears before the one that it replaces has left. */
let screensInFront = 0;

export function useEnableFullScreenControlOnAppear(): void {
  const {setEnabled} = useFullScreenControl();
  const {isScreenFocused} = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return undefined;
    // With the new screen first, the count goes from 1 to 2 and back to 1, so enabled stays true
    // and full screen survives the change. A plain flag would be switched off by the screen that
    // leaves last.
    const count = (change: number) => {
      screensInFront += change;
      setEnabled(screensInFront > 0);
    };
    count(1);
    // Runs on loss of focus and on unmounting alike, so each increment is taken back once.
    return () => count(-1);
  }, [isScreenFocused, setEnabled]);
}
