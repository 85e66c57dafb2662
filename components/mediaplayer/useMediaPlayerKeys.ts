/*
 * Decides what the keys of a remote control do in the player. Keys that usePlayerKeys hands to
 * onOtherKey bring up the overlay, unless they have a meaning of their own. Left and right bring
 * it up too and set a flag, returned to the caller, that asks for focus on the progress bar. Back
 * takes a single step per press, from ending a rewind down to leaving the screen.
 */
import {useState} from 'react';
import {useArrowsListener} from '@/components/kit/focus';
import type {PlayerControlsHandlers} from '@/components/player/controls/playerControls';
import {attempt, stopWinding} from '@/components/player/hooks/transport';
import {usePlayerKeys} from '@/components/player/hooks/usePlayerKeys';
import {Log} from '@/foundation/core/log';
import {useBackPressCapture, useChangeEffect, useNavigation} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants/directions';
import {mw} from '@/mw/mw';
import type {CtaControls} from './cta/useCtaOverlay';
import type {BingeControls} from './series/useBingeControls';

const {Left, Right, Back, EndPlayback, Ok} = NativeActions;
const sideways = [Direction.Left, Direction.Right];

interface Options {
  handlers: PlayerControlsHandlers;
  overlay: {isShown: boolean; show: () => void; hide: () => void};
  isModalVisible: boolean;
  paused: boolean;
  binge: BingeControls;
  cta: CtaControls;
}

/** The remote control in the media player. */
export function useMediaPlayerKeys({handlers, overlay, isModalVisible, paused, binge, cta}: Options) {
  const {main} = mw.players;
  const navigation = useNavigation();
  const [focusProgressBarOnAppear, setFocusProgressBar] = useState(false);

  const onOtherKey = (action: NativeActions) => {
    // Left, Right and Back are dealt with by the listeners below. Ok is left alone only while the
    // CTA overlay is visible; otherwise it brings up the player's overlay.
    const hasOwnMeaning =
      [Left, Right, Back, EndPlayback].includes(action) || (action === Ok && cta.ctaOverlayVisible);
    if (!hasOwnMeaning) overlay.show();
  };
  usePlayerKeys({active: true, handlers, showControls: overlay.show, onOtherKey});

  const onSideways = () => {
    // Only a sideways press on a hidden overlay asks for the progress bar. With the overlay
    // already up, the flag stays as it is.
    if (!overlay.isShown) setFocusProgressBar(true);
    overlay.show();
  };
  useArrowsListener(onSideways, sideways, {ignoreRtl: true, active: !isModalVisible});
  // Hiding the overlay resets the flag, so that a later opening by another key does not inherit
  // the request for the progress bar.
  useChangeEffect(() => overlay.isShown || setFocusProgressBar(false), [overlay.isShown]);

  // The order of the branches is the priority, and the first that applies uses up the press. While
  // paused, a visible overlay is not hidden: the press goes on to CTA playback, then to
  // interrupted media, and finally to goBack. False leaves the press to others, true marks it as
  // handled.
  useBackPressCapture(() => {
    // A dialog closes itself.
    if (isModalVisible) return false;
    if (main.isRewinding()) {
      void stopWinding();
    } else if (binge.bingeActive) {
      binge.onBingeBack();
    } else if (overlay.isShown && !paused) {
      overlay.hide();
    } else if (cta.ctaPlaybackRunning) {
      Log.debug('MediaPlayer', 'backHandler: stop playback');
      void attempt('stop', main.stop());
    } else if (cta.interruptedMedia) {
      cta.startInterruptedMedia();
    } else {
      navigation?.goBack();
    }
    return true;
  });

  return {focusProgressBarOnAppear};
}
