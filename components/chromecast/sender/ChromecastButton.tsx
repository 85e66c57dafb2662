/*
 * Draws the round floating cast button, whose icon and colour follow the connection state. The
 * press is left to the owner, which chooses between opening the device list and the disconnect
 * popup. While a connection is being made the button stays visible but disabled.
 */
import {memo} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {useMenuSafeAreaPadding} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {dimensions} from '@/foundation/ui/dimensions';

const {Disconnected, Connecting, Connected} = ChromecastConnectionState;
const {height, right, bottom} = dimensions.chromecast.floatingButton;

/**
 * A state missing from this map has no button at all. That is how it disappears once media is
 * being sent or played.
 */
const icons: Partial<Record<ChromecastConnectionState, IconType>> = {
  [Disconnected]: IconType.CastDisconnected,
  [Connecting]: IconType.CastConnecting,
  [Connected]: IconType.CastConnected,
};

/**
 * `connected` and `idle` are plain colours passed to the icon, not style objects. Width equals
 * height and the radius is half of it, which makes the circle.
 */
const stylesUpdater = new StylesUpdater(({mainMenu, chromecast, button}) =>
  createStyles({
    button: {
      position: 'absolute',
      end: right,
      width: height,
      height,
      borderRadius: height / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: mainMenu.background,
    },
    connected: chromecast.connectedIcon,
    idle: button.primary.background.focused,
  }),
);

interface Props {
  connectionState: ChromecastConnectionState;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Floats above the tab bar while nothing is being cast. */
export const ChromecastButton = memo(function ChromecastButton({connectionState, onPress, style}: Props) {
  const styles = useStyles(stylesUpdater);
  // The hook runs before the early return below, so each render calls the same hooks. The caller's
  // `style` is applied after this offset and can override it.
  const aboveTabBar = {bottom: bottom + useMenuSafeAreaPadding()};
  const icon = icons[connectionState];
  if (!icon) return null;
  return (
    <Interactive
      debugName="ChromecastButton"
      testID="button_chromecast"
      disabled={connectionState === Connecting}
      onPress={onPress}
      style={[styles.button, aboveTabBar, style]}
    >
      <Icon type={icon} size={20} color={connectionState === Connected ? styles.connected : styles.idle} />
    </Interactive>
  );
});
