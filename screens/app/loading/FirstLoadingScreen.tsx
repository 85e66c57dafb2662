/*
 * Covers the start with a picture from a given address and a spinning arc near the lower edge,
 * coloured by the gradient of the current styling. The events of the image are logged with the
 * time elapsed; a debug feature also keeps these times in state and draws them over the picture.
 */
import {useState} from 'react';
import {Image, StyleSheet, Text, View} from 'react-native';
import {
  defaultRemoteDebuggingFallbackStyle,
  RemoteDebuggingGuard,
} from '@/components/debug/RemoteDebuggingGuard';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {debugFeatures} from '@/foundation/environment';
import {useForceUpdate, useInterval, useUnmountEffect} from '@/foundation/hooks';
import {SpinningArc} from './SpinningArc';

const TAG = 'useFirstLoadingImage';
/**
 * One colour for each of the four debug lines, matched by index. The colours also serve as keys,
 * so they must differ.
 */
const bands = ['red', 'blue', 'green', 'purple'];

/**
 * The result is spread into the arc as its props, so it has to carry `start` and `stop`.
 */
const gradientUpdater = new StylesUpdater(({firstLoadingScreen}) => firstLoadingScreen.spinner.gradient);
const styles = createStyles({
  screen: {...StyleSheet.absoluteFill, alignItems: 'center'},
  picture: {...StyleSheet.absoluteFill, width: '100%', height: '100%'},
  spinner: {position: 'absolute', bottom: '12%'},
  hiddenSpinner: {...defaultRemoteDebuggingFallbackStyle, width: 50, height: 50},
  debug: {...StyleSheet.absoluteFill, justifyContent: 'space-evenly'},
});

/**
 * Milliseconds on the clock of `getElapsed`, undefined until the event has come. Both count from
 * the same zero: 200 and 900 mean that the loading itself took 700.
 */
type Times = {started?: number; loaded?: number};

function DebugOverlay({uri, started, loaded, getElapsed}: Times & {uri: string; getElapsed: () => number}) {
  // The elapsed time is read while rendering and no state changes with it, so the overlay has to
  // be redrawn by a timer.
  useInterval(useForceUpdate().forceUpdate, 100);
  const lines = [
    `source: ${uri}`,
    `image loading time: ${loaded}ms`,
    `image loading start time: ${started}ms`,
    `current elapsed: ${getElapsed()}ms`,
  ];
  return (
    <View style={styles.debug}>
      {bands.map((backgroundColor, place) => (
        <Text key={backgroundColor} style={{color: 'white', backgroundColor}}>
          {lines[place]}
        </Text>
      ))}
    </View>
  );
}

/** The operator's own picture over the start. */
export function FirstLoadingScreen({uri, getElapsed}: {uri: string; getElapsed: () => number}) {
  const colors = useStyles(gradientUpdater);
  const [times, setTimes] = useState<Times>({});
  const note = (moment: keyof Times, line: string) => {
    Log.debug(TAG, line);
    // Without the debug feature no state is set, so the image events cause no render. The updater
    // form keeps the other moment.
    if (debugFeatures.loadingImage) setTimes(others => ({...others, [moment]: getElapsed()}));
  };
  useUnmountEffect(() => Log.debug(TAG, `Unmounting after ${getElapsed()}ms`));
  return (
    <View style={styles.screen} testID="first_loading_screen">
      <Image
        source={{uri}}
        resizeMethod="scale"
        style={styles.picture}
        onLoadStart={() => note('started', `Image loading started after ${getElapsed()}ms`)}
        onLoad={() =>
          note(
            'loaded',
            `Image fully loaded after ${getElapsed()}ms. Note: this is not called during progressive loading process.`,
          )
        }
      />
      <View style={styles.spinner}>
        <RemoteDebuggingGuard
          remoteDebuggingDebugName="useAppLoadingScreen.Spinner"
          renderRemoteDebuggingFallback={() => <View style={styles.hiddenSpinner} />}
        >
          <SpinningArc {...colors} />
        </RemoteDebuggingGuard>
      </View>
      {debugFeatures.loadingImage && <DebugOverlay {...times} {...{uri, getElapsed}} />}
    </View>
  );
}
