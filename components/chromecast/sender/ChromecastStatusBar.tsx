/*
 * Shows a one-line bar at the bottom of the screen while a connection is being made or media is
 * being sent, naming the receiver. The connection state picks the label, and a state without one
 * draws nothing.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useMenuSafeAreaPadding} from '@/components/kit/contexts';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {dimensions} from '@/foundation/ui/dimensions';

const {statusBar, floatingButton} = dimensions.chromecast;

/**
 * Only states in which the sender waits belong here; adding a state makes the bar appear in it.
 */
const labels: Partial<Record<ChromecastConnectionState, string>> = {
  [ChromecastConnectionState.Connecting]: 'chromecast.remoteControl.connecting',
  [ChromecastConnectionState.MediaConnecting]: 'chromecast.remoteControl.mediaSending',
};

/**
 * `statusBar` is spread first, so the keys written after it win over its own.
 */
const stylesUpdater = new StylesUpdater(({chromecast, popup}) =>
  createStyles({
    bar: {
      ...statusBar,
      position: 'absolute',
      width: '100%',
      paddingHorizontal: dimensions.margins.large,
      backgroundColor: chromecast.remoteController.container.background,
    },
    text: {color: popup.text, textAlign: 'center'},
    besideButton: {marginEnd: floatingButton.height},
  }),
);

interface Props {
  connectionState: ChromecastConnectionState;
  deviceName: string;
}

/** Tells what the sender is waiting for. */
export const ChromecastStatusBar = memo(function ChromecastStatusBar({connectionState, deviceName}: Props) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const bottom = useMenuSafeAreaPadding();
  const label = labels[connectionState];
  if (!label) return null;
  // The floating button is still on screen while connecting, so the text keeps a margin of the
  // button's height. While media is being sent that button is gone and the text may use the whole
  // width.
  const isConnecting = connectionState === ChromecastConnectionState.Connecting;
  return (
    <View style={[styles.bar, {bottom}]} testID="chromecast_status_bar">
      <ZelvoText
        textType={TextType.Callout}
        numberOfLines={1}
        style={[styles.text, isConnecting && styles.besideButton]}
      >
        {t(label) + deviceName}
      </ZelvoText>
    </View>
  );
});
