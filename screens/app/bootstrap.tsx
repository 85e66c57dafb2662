import type {ComponentType} from 'react';
import {AppRegistry, InteractionManager, LogBox} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import {Log, nativeConsole} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {isAndroid, isATV, isIOS, isTVOS} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import {initLastLanguage} from '@/i18n/language';
import {provideUpperLayers} from '@/i18n/upperLayers';
import '@/mw';
import {bundleReloadState, reload} from '@/mw/developer/bundleReload';
import {developerMode} from '@/mw/developer/DeveloperMode';
import {keyboardManager, screenDensity} from '@/mw/startup/hostScreen';
import {screenDensityManager} from '@/mw/startup/ScreenDensityManager';
import {brandBuildConfig} from '@/packages/brand/current';
import {appSettingsManager} from '@/platform/system';

const TAG = 'boostrap';
const postInteractionDeadline = 100;
const fill = {flex: 1};

provideUpperLayers({reload});

InteractionManager.setDeadline?.(postInteractionDeadline);
screenDensityManager.start();
if (isTVOS || isATV) LogBox.ignoreAllLogs();
keyboardManager.initialize();
screenDensity.initialize();
// Some host threads find the function only under a name of its own.
if (isAndroid) Object.assign(globalThis, {queueMicrotaskReference: globalThis.queueMicrotask});

interface BootstrapOptions {
  appName: string;
  /** What the host passed at launch; it gets this back. */
  runParameters: unknown;
}

/** Readies what every screen relies on, then runs the root component. Never rejects. */
export const bootstrap = async (
  App: ComponentType,
  {appName, runParameters}: BootstrapOptions,
): Promise<void> => {
  try {
    nativeConsole.log(`(${TAG})`, 'app version:', brandBuildConfig.version);
    await asyncStorage.initialize();
    if (isIOS) await clearStorageIfAsked();
    await developerMode.init();
    await Promise.all([initLastLanguage(), populateDeviceInfo()]);

    const Root = () => (
      <GestureHandlerRootView style={fill}>
        <App />
      </GestureHandlerRootView>
    );
    AppRegistry.registerComponent(appName, () => Root);
    AppRegistry.runApplication(appName, runParameters);
  } catch (error) {
    Log.error(TAG, 'fail:', error);
  }
};

/** A switch in the system settings; the application's own reload is no start in its sense. */
const clearStorageIfAsked = async (): Promise<void> => {
  try {
    const [shouldClear, {reloaded}] = await Promise.all([
      appSettingsManager?.shouldClearCacheOnStart(),
      bundleReloadState,
    ]);
    if (!shouldClear || reloaded) return;
    Log.warn(TAG, '"Clear cache on start" toggle selected in system settings. Clearing cache...');
    await asyncStorage.clear();
  } catch (error) {
    Log.error(TAG, 'Error initializing async storage:', error);
  }
};
