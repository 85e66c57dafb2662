/*
 * Puts content into a portal above the screen, on a blurred background and in a focus layer of its
 * own. The portal and the layer share one priority, so drawing and focus rank alike. While the
 * screen itself is not focused nothing is rendered, so the children unmount and lose their local
 * state, then mount afresh when the screen returns.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusLayer, PortalLayerPriority} from '@/components/kit/focus';
import {BlurView} from '@/components/kit/images';
import {ZelvoDynamicPortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useIsScreenFocused} from '@/foundation/hooks';

/**
 * Left free on each side of the content: a layer 1920 wide leaves 1720. The caller's `style` comes
 * later in the style array and can override it.
 */
export const blurOverlayContainerMargin = 100;

const stylesUpdater = new StylesUpdater(({fullScreenOverlay}) =>
  createStyles({
    blur: {...StyleSheet.absoluteFill, backgroundColor: fullScreenOverlay.background},
    content: {flex: 1, margin: blurOverlayContainerMargin},
  }),
);

interface Props {
  testID: string;
  /** Of the box that holds the content. */
  style?: StyleProp<ViewStyle>;
  /** The Back key. */
  onClose: () => void;
  children?: ReactNode;
}

/** Content over the blurred screen, with the focus and the Back key to itself. */
export function BlurOverlay({testID, style, onClose, children}: Props) {
  const styles = useStyles(stylesUpdater);
  const {isScreenBlurred} = useIsScreenFocused();
  // Returning true is React Native's usual sign that a Back press has been dealt with, which keeps
  // the screen beneath from reacting to it as well.
  const takeBackKey = () => {
    onClose();
    return true;
  };
  // Has to stay below the hooks, which must run in the same order on each render.
  if (isScreenBlurred) return null;
  return (
    <ZelvoDynamicPortal priority={PortalLayerPriority.ModalRegular} onBackPressCapture={takeBackKey}>
      <FocusLayer
        priority={PortalLayerPriority.ModalRegular}
        enterStrategy="byPriority"
        debugName={testID}
        testID={testID}
        style={StyleSheet.absoluteFill}
      >
        <BlurView style={styles.blur} />
        <View style={[styles.content, style]}>{children}</View>
      </FocusLayer>
    </ZelvoDynamicPortal>
  );
}
