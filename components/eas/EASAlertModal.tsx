/*
 * Shows an emergency alert in a modal on the emergency layer, inside a box sized from the screen
 * and the insets of the device type. The content is keyed by the alert's id, so a different alert
 * starts again at its first page. While the modal is visible it captures the back key.
 */
import {View} from 'react-native';
import {PortalLayerPriority} from '@/components/kit/focus';
import {Modal} from '@/components/kit/popups';
import {OutlivesPagesContext} from '@/components/kit/popups/useOnPageLeft';
import {createStyles} from '@/components/kit/styling';
import {PlayerView} from '@/components/player/views/PlayerView';
import {useBackPressCapture} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {getValue, useScreenInfo} from '@/foundation/ui/screen';
import type {EASAlert} from '@/mw/eas/EASAlert';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {EASAlertModalContent} from './EASAlertModalContent';

const insets = getValue({
  tv: {top: 167, right: 434, bottom: 151, left: 434},
  mobile: {top: 53, right: 20, bottom: 23, left: 20},
  defaultValue: {top: 30, right: 30, bottom: 30, left: 30},
});

/**
 * The overlay applies only the top inset, as the side and bottom insets are already taken off the
 * size of the box. The `audio` view is one transparent pixel outside the layout flow and lets
 * pointer events through.
 */
const styles = createStyles({
  overlay: {alignItems: 'flex-start', paddingTop: insets.top},
  audio: {position: 'absolute', width: 1, height: 1, opacity: 0, pointerEvents: 'none'},
});

interface Props {
  visible: boolean;
  easAlert: EASAlert | undefined;
  preventClosing: boolean;
  onClose: () => void;
}

/** Above every other layer. */
export const EASAlertModal = ({visible, easAlert, preventClosing, onClose}: Props) => {
  const {size} = useScreenInfo();
  // Screens that have been drawn below it since would be asked first.
  const takeBackKey = () => {
    if (!preventClosing) onClose();
    // The key counts as handled even while closing is prevented, otherwise it would go on to
    // whatever lies below.
    return true;
  };
  useBackPressCapture(takeBackKey, visible, true);
  // With the tv insets, a screen of 1920 by 1080 gives a box of 1920 - 434 - 434 = 1052 by 1080 -
  // 167 - 151 = 762.
  const box = {
    width: size.width - insets.left - insets.right,
    height: size.height - insets.top - insets.bottom,
  };
  return (
    <OutlivesPagesContext value>
      <Modal
        {...{visible, onClose}}
        layerPriority={PortalLayerPriority.Emergency}
        preventClosingOnBack={preventClosing}
        style={styles.overlay}
        contentStyle={box}
      >
        <View style={box}>
          {easAlert && <EASAlertModalContent key={easAlert.id} {...{easAlert, preventClosing, onClose}} />}
        </View>
      </Modal>
      {isWeb && <PlayerView type={PlayerViews.None} debugName="EASAlertModal" style={styles.audio} />}
    </OutlivesPagesContext>
  );
};
