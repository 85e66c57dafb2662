/*
 * Lays a pressable cast icon over the whole player while the context reports a receiver. A press
 * calls onPress in the state Connected alone; while media is loading or playing there, the overlay
 * still takes the press but does nothing with it.
 */
import {useContext} from 'react';
import {StyleSheet} from 'react-native';
import {ChromecastContext} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {dimensions} from '@/foundation/ui/dimensions';

const {Connected, MediaConnected, MediaConnecting} = ChromecastConnectionState;

const stylesUpdater = new StylesUpdater(({chromecast}) =>
  createStyles({
    overlay: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    icon: chromecast.playbackOverlay.connected,
  }),
);

/** Covers the player while there is a receiver; a press sends to one that plays nothing. */
export function ChromecastPlaybackOverlay({onPress}: {onPress: () => void}) {
  const styles = useStyles(stylesUpdater);
  const {current} = useContext(ChromecastContext).connectionState;
  // Disconnected and Connecting leave the player uncovered, so it stays usable until the
  // connection stands.
  if (![Connected, MediaConnected, MediaConnecting].includes(current)) return null;
  return (
    <Interactive
      onPress={() => current === Connected && onPress()}
      style={styles.overlay}
      testID="chromecast_playback_overlay"
    >
      <Icon type={IconType.CastConnected} size={dimensions.icon.large} color={styles.icon} />
    </Interactive>
  );
}
