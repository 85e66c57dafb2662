/*
 * Layers the native picture, an opaque cover and a spinner in one view. The cover follows the main
 * player's VideoHidden event, while the spinner shows as long as the player state tells of tuning,
 * buffering or a lost connection. Both are independent, so a covered picture can still have a
 * spinner.
 */
import {memo, useState} from 'react';
import {ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useEventListener, useFunction, useUniqueId} from '@/foundation/hooks';
import {isNonMobileWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {NativePlayerView} from '@/platform/player/NativePlayerView';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {usePlayerState} from './playerState';

const TAG = 'Video';
const spinnerSize = isNonMobileWeb ? dimensions.icon.large : 'large';

const stylesUpdater = new StylesUpdater(({playerScreen, defaultColors}) =>
  createStyles({
    background: {backgroundColor: playerScreen.background},
    spinner: defaultColors.spinner.default,
  }),
);

interface Props {
  viewId: PlayerViews;
  onReady?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
  debugName?: string | undefined;
}

/** The picture, covered while parental control hides it, with a spinner while it is awaited. */
export const Video = memo(function Video({viewId, onReady, style, debugName = ''}: Props) {
  const styles = useStyles(stylesUpdater);
  // Tells apart in the log several instances with the same viewId.
  const id = useUniqueId(TAG);
  const {main} = mw.players;
  const {buffering, disconnected, tuning} = usePlayerState();
  // The event reports only later changes, so a view mounted during a block has to take its first
  // value from the player.
  const [isHidden, setHidden] = useState(main.isPCBlocked);
  // The event's payload goes straight into the state: true covers the picture, false uncovers it.
  useEventListener(PlayerEvent.VideoHidden, setHidden, main);

  useEffectOnce(() => {
    Log.debug(TAG, debugName, 'mounted video instance:', id, 'viewId:', viewId);
    return () => Log.debug(TAG, debugName, 'unmounted video instance:', id, 'viewId:', viewId);
  });

  const handleReady = useFunction(() => {
    Log.debug(TAG, debugName, 'onReady, video instance:', id, 'viewId:', viewId);
    onReady?.();
  });

  // The cover comes after the native view and before the spinner, so it hides the picture but not
  // the spinner. The native view stays mounted underneath.
  return (
    <View style={[styles.background, style]}>
      <NativePlayerView viewId={viewId} onReady={handleReady} style={StyleSheet.absoluteFill} />
      {isHidden && <View style={[StyleSheet.absoluteFill, styles.background]} testID="video_cover" />}
      {(tuning || buffering || disconnected) && (
        <ActivityIndicator
          size={spinnerSize}
          color={styles.spinner}
          style={StyleSheet.absoluteFill}
          testID="video_spinner"
        />
      )}
    </View>
  );
});
Video.displayName = 'Video';
