/*
 * Opens native applications and keeps the list of them current. The list is fetched at mount, when
 * the application becomes active again, and when the focused screen is asked to reload; all three
 * go through update.
 */
import {useState} from 'react';
import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {
  useAppState,
  useAwaitLeadingPromise,
  useChangeEffect,
  useEffectOnce,
  useIsScreenFocused,
  useLazyEffect,
  useNavigation,
  useRouteParams,
} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {NativeApplication} from '@/platform/system';

const TAG = 'AppsGamesScreen';

export function openApplication({packageName}: NativeApplication): void {
  mw.system.openNativeApplication(packageName).then(
    () => Log.debug(TAG, 'Opening native application:', packageName),
    (error: unknown) => Log.error(TAG, 'Error opening native application:', error),
  );
}

/** The last used first; none until the device has answered. */
export function useNativeApplications(): readonly NativeApplication[] | undefined {
  const navigation = useNavigation();
  const {reloadScreen} = useRouteParams<{reloadScreen: boolean}>();
  const {isScreenFocused} = useIsScreenFocused();
  const {awaitLeadingPromise} = useAwaitLeadingPromise();
  const [applications, setApplications] = useState<readonly NativeApplication[] | undefined>(undefined);

  async function update(): Promise<void> {
    Log.debug(TAG, 'Updating native applications');
    try {
      setApplications(await awaitLeadingPromise(mw.system.getNativeApplications()));
      Log.debug(TAG, 'Native applications updated');
    } catch (error) {
      // A cancelled request leaves the list as it is.
      if (isCancelResponse(error)) return;
      Log.error(TAG, 'Error updating native applications:', error);
      // An empty list, unlike undefined, says that the wait is over. It also replaces a list
      // fetched earlier.
      setApplications([]);
    }
  }

  useEffectOnce(() => {
    // With the reload flag set, the effect below does the fetching, so the list is not asked for
    // twice.
    if (!reloadScreen) void update();
  });
  useLazyEffect(() => {
    if (!reloadScreen || !isScreenFocused) return;
    // The flag is lowered so that the next focus does not fetch again. The change runs the effect
    // once more, which then stops at the guard above.
    navigation?.setParams({reloadScreen: false});
    void update();
  }, [reloadScreen, isScreenFocused]);
  const isActive = useAppState() === 'active';
  // Going to the background and back changes isActive twice, but only the return fetches.
  useChangeEffect(() => {
    if (isActive) void update();
  }, [isActive]);
  return applications;
}
