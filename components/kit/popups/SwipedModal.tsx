import {useState, type ReactNode} from 'react';
import type {Animated, GestureResponderHandlers} from 'react-native';
import {useAnimationInterpolation} from '@/components/kit/animation';
// Loaded with the dialog: another wait would show.
import SwipeTrackView from '@/components/kit/gestures/SwipeTrackView';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Direction} from '@/foundation/ui/constants';
import {Modal, type ModalProps} from './Modal';

export interface SheetTrack {
  /** How far the sheet has come down. */
  positionDelta: Animated.Value;
  /** For the part by which the finger takes hold of it. */
  panResponder: GestureResponderHandlers;
}

interface Props extends Omit<ModalProps, 'children' | 'visible' | 'overlayKey'> {
  /** Once it has been measured. */
  height: number | undefined;
  flyAwayDistance: number | undefined;
  closeGestureThreshold: number | undefined;
  onClose: () => void;
  closeOnAnchorTap: boolean;
  /** Neither a swipe nor a tap moves it. */
  disabled?: boolean;
  children: (track: SheetTrack) => ReactNode;
}

const stylesUpdater = new StylesUpdater(({popup: {overlay}}) =>
  createStyles({shade: overlay.background, noShade: overlay.backgroundTransparent}),
);

type ShadedModalProps = Omit<ModalProps, 'children'> & {
  track: SheetTrack;
  height: number | undefined;
  children: (track: SheetTrack) => ReactNode;
};

/** The shade goes with the sheet. */
function ShadedModal({track, height, style, children, ...modalProps}: ShadedModalProps) {
  const {shade, noShade} = useStyles(stylesUpdater);
  const backgroundColor = useAnimationInterpolation([0, height || 1], track.positionDelta, [shade, noShade]);
  return (
    <Modal {...modalProps} visible overlayKey="sheet" style={[height ? {backgroundColor} : undefined, style]}>
      {children(track)}
    </Modal>
  );
}

/** A dialog that the finger swipes down to close. */
export function SwipedModal({
  height,
  flyAwayDistance,
  closeGestureThreshold,
  onClose,
  closeOnAnchorTap,
  disabled = false,
  children,
  ...modalProps
}: Props) {
  // Whoever does not let it close must not be left with an invisible dialog, nor lose what it holds.
  const [closed, setClosed] = useState(false);
  return (
    <SwipeTrackView
      swipeOrigin={Direction.Up}
      flyAwayDistance={flyAwayDistance}
      closeGestureThreshold={closeGestureThreshold}
      disabled={disabled}
      closed={closed}
      closeOnAnchorTap={false}
      onSwipeAnchorTap={closeOnAnchorTap ? onClose : undefined}
      onCloseChange={setClosed}
      onCloseAnimationEnd={() => {
        onClose();
        setClosed(false);
      }}
    >
      {track => (
        <ShadedModal {...modalProps} track={track} height={height} onClose={onClose}>
          {children}
        </ShadedModal>
      )}
    </SwipeTrackView>
  );
}
