/*
 * Chooses what covers the application while it loads: nothing until the lookup of the picture has
 * ended, then the picture or a plain spinner. The lookup is made once for the whole run, and its
 * picture is dropped after a bundle reload.
 */
import {useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import type {AppState} from '@/components/app/AppState';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useLazyValue} from '@/foundation/hooks';
import {bundleReloadState} from '@/mw/developer/bundleReload';
import {mw} from '@/mw/mw';
import {LoadingScreen} from '@/screens/login/LoadingScreen';
import {singleUse} from '../singleUse';
import {FirstLoadingScreen} from './FirstLoadingScreen';

const TAG = 'useFirstLoadingImage';

/**
 * The second function answers later calls with undefined, so a hook that is mounted again falls
 * back to the spinner.
 */
const lookUpImage = singleUse(
  () => mw.cms.getFirstLoadingImage(),
  async () => {
    Log.debug(TAG, 'First loading image was already fetched.');
    return undefined;
  },
);

/** `ready`: the lookup has ended, however. */
function useFirstLoadingImage() {
  const [image, setImage] = useState<{ready: boolean; uri?: string | undefined}>({ready: false});
  const getElapsed = useLazyValue(() => {
    const start = Date.now();
    return () => Date.now() - start;
  });
  useEffectOnce(() => {
    // The rejection sets `ready` too; without that a failed lookup would leave the screen blank.
    Promise.all([lookUpImage(), bundleReloadState]).then(
      ([uri, {reloaded}]) => {
        Log.info(TAG, 'First loading image', uri, `after ${getElapsed()}ms`, {reloaded});
        setImage({ready: true, uri: reloaded ? undefined : uri});
      },
      () => setImage({ready: true}),
    );
  });
  return {...image, getElapsed};
}

/** The operator's picture until the state first changes, a plain spinner ever after. */
export function useAppLoadingScreen(state: AppState): ReactNode {
  const {ready, uri, getElapsed} = useFirstLoadingImage();
  const [firstState, setFirstState] = useState<AppState | undefined>(state);
  // Set while rendering, so React renders again before it draws the children. Once cleared it
  // stays so: returning to the first state doesn't bring the picture back.
  if (firstState && firstState !== state) setFirstState(undefined);
  if (!ready) return null;
  if (firstState && uri) return <FirstLoadingScreen {...{uri, getElapsed}} />;
  return (
    <View style={StyleSheet.absoluteFill} testID="screen_loading">
      <LoadingScreen />
    </View>
  );
}
