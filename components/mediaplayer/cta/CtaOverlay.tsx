/*
 * Lays the tile of a call to action over the video and decides who gets the keys. Where there is
 * no close button and the tile may be focused, the overlay takes the focus, keeps it inside and
 * closes the tile on Back. Elsewhere the tile's own close button does that, and phones and tablets
 * may get a shade behind the tile that takes presses.
 */
import {memo, useEffect} from 'react';
import {StyleSheet} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {GradientFill, GradientFillDirection} from '@/components/kit/images/GradientFill';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {focusFrameHeight, focusFrameThickness} from '@/components/kit/tiles/focusFrame';
import {controlsPaddingHorizontal, mediaDetailsTop} from '@/components/player/controls/controlsLayout';
import {FullScreenTouchableView} from '@/components/player/controls/FullScreenTouchableView';
import {useFocusParent} from '@/foundation/focus';
import {useBackPressCapture} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {closeIconPosition, hasCloseButton} from './ctaGeometry';
import {CtaTile, type CtaTileProps} from './CtaTile';

const stylesUpdater = new StylesUpdater(({ctaOverlay: {shade}}) => ({
  shading: [transparent(shade, 0), transparent(shade, 1)],
}));

/**
 * With `box-none` presses beside the tile reach what lies below. On phones and tablets `top` at
 * half and a margin of minus half the frame's height centre the tile.
 */
const styles = createStyles({
  overlay: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  tile: isMobile
    ? {
        position: 'absolute',
        end: dimensions.margins.xxxxLarge - focusFrameThickness,
        top: '50%',
        marginTop: -focusFrameHeight / 2,
      }
    : {
        position: 'absolute',
        end: controlsPaddingHorizontal,
        top: mediaDetailsTop,
        marginTop: closeIconPosition,
      },
});

interface Props extends Pick<CtaTileProps, 'cta' | 'onPress' | 'onClose' | 'showActivityIndicator'> {
  focusable: boolean;
  /** On phones and tablets: a shade behind the tile. */
  backgroundVisible: boolean;
  /**
   * Used only by the shade, so it is not called where the shade is not drawn.
   */
  onOverlayPress: () => void;
}

/** The call to action, on the trailing side of the picture. */
export const CtaOverlay = memo(function CtaOverlay({backgroundVisible, onOverlayPress, ...tile}: Props) {
  const {shading} = useStyles(stylesUpdater);
  const [onReady, focus] = useFocusParent();
  // True only for a remote control; focus, the trap and Back all hang on this one flag.
  const hasKeys = !hasCloseButton && tile.focusable;

  // Runs again whenever the flag turns true, so the tile takes the focus back after the player's
  // overlay has gone.
  useEffect(() => {
    if (hasKeys) focus();
  }, [hasKeys, focus]);
  // Returning true marks the press as used, so that Back closes the tile and does not go on to the
  // player.
  useBackPressCapture(() => {
    tile.onClose(tile.cta);
    return true;
  }, hasKeys);

  return (
    <FocusParent
      debugName="CtaOverlay"
      active={tile.focusable}
      trapFocus={hasKeys}
      onReady={onReady}
      style={styles.overlay}
    >
      {isMobile && backgroundVisible && (
        <FullScreenTouchableView onPress={onOverlayPress} style={StyleSheet.absoluteFill}>
          <GradientFill colors={shading} direction={GradientFillDirection.Horizontal} />
        </FullScreenTouchableView>
      )}
      <CtaTile {...tile} style={styles.tile} />
    </FocusParent>
  );
});
CtaOverlay.displayName = 'CtaOverlay';
