/*
 * Lays out the popup for a connected receiver: a volume slider, the device's name, and an action
 * that disconnects. It holds no state of its own. The volume comes in from the owner and slider
 * changes go straight back to it, while the popup's positive action reports the wish to
 * disconnect.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {CastDevice} from '@/platform/chromecast/NativeChromecastModule';
import {ChromecastVolumeSlider} from './ChromecastVolumeSlider';

const {margins, icon} = dimensions;

/**
 * `flexShrink` lets a long device name give way to the icon beside it, and the one-line limit then
 * cuts the name off.
 */
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    content: {width: '100%', maxWidth: 500, alignSelf: 'center', gap: margins.large},
    device: {flexDirection: 'row', alignItems: 'center', gap: margins.large},
    text: {color: popup.text, flexShrink: 1},
  }),
);

interface Props {
  visible: boolean;
  device: CastDevice;
  /**
   * From 0 to 1, the range of the slider it is passed to.
   */
  currentVolume: number;
  /**
   * Called repeatedly during a drag, at a throttled rate, and once more on release, so it should
   * be cheap and accept the same value twice.
   */
  onVolumeChanged: (volume: number) => void;
  onDeviceDisconnected: () => void;
  onClose: () => void;
}

/** The receiver's volume and name, and the way to disconnect from it. */
export const ChromecastMoreActionsPopup = memo(function ChromecastMoreActionsPopup(props: Props) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  // Takes only the last part of a translation key: `volumeTitle` becomes
  // `chromecast.moreActionPopup.volumeTitle`. A search for the full key will not find its use
  // here.
  const renderTitle = (key: string) => (
    <ZelvoText textType={TextType.Headline} style={styles.text}>
      {t(`chromecast.moreActionPopup.${key}`)}
    </ZelvoText>
  );

  // Disconnecting is the positive action, in the set `popupReversedActions`. The negative one has
  // a label but no handler here, and dismissal is reported through `onClose`.
  return (
    <Popup
      visible={props.visible}
      actions={popupReversedActions}
      positiveLabel={t('chromecast.moreActionPopup.disconnect')}
      negativeLabel={t('chromecast.moreActionPopup.close')}
      onPositive={props.onDeviceDisconnected}
      onClose={props.onClose}
    >
      <View style={styles.content}>
        {renderTitle('volumeTitle')}
        <ChromecastVolumeSlider currentVolume={props.currentVolume} onVolumeChange={props.onVolumeChanged} />
        {renderTitle('deviceTitle')}
        <View style={styles.device}>
          <Icon type={IconType.Screen} size={icon.xsmall} />
          <ZelvoText textType={TextType.Body} numberOfLines={1} style={styles.text}>
            {props.device.name}
          </ZelvoText>
        </View>
      </View>
    </Popup>
  );
});
