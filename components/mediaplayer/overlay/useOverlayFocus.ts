import {useRef} from 'react';
import type {OnDragChange} from '@/components/player/progress/useSeekDrag';
import {Log} from '@/foundation/core/log';
import {useFocusParent, type FocusParentHandle} from '@/foundation/focus';
import {useFunction, useLazyEffect, useMouseState} from '@/foundation/hooks';
import type {MediaOverlayProps} from './MediaOverlayProps';

const byPriority = {enterStrategy: 'byPriority'} as const;

/** The focus is on the controls while they show, else on an empty holder. */
export function useOverlayFocus({
  visible,
  shouldTakeFocus,
  playbackError,
  onProgressBarHoldChange,
}: MediaOverlayProps) {
  const [onHolderReady, focusHolder] = useFocusParent();
  const [onControlsReady, focusControls] = useFocusParent();
  const {mouseEnabled} = useMouseState();
  const buttons = useRef<FocusParentHandle>(undefined);
  const hasEntered = useRef(false);

  useLazyEffect(() => {
    if (!visible) hasEntered.current = false;
    // After a dialog the focus returns by itself to where it was.
    if (!shouldTakeFocus || hasEntered.current) return;
    hasEntered.current = visible;
    Log.debug('MediaOverlay', visible ? 'Focusing playback controls.' : 'Focusing overlay holder.');
    if (visible) focusControls(byPriority);
    else focusHolder();
  }, [visible, shouldTakeFocus, playbackError]);

  // Their code may come later than the overlay.
  const onButtonsReady = useFunction((row: FocusParentHandle) => {
    buttons.current = row;
    queueMicrotask(() => visible && shouldTakeFocus && row.focus(byPriority));
  });

  const focusButtons = () => {
    if (shouldTakeFocus) buttons.current?.focus(byPriority);
    // A dialog has the focus, and what that came from is gone.
    else hasEntered.current = false;
  };

  const onDragChange: OnDragChange = useFunction((isDragging, details) => {
    onProgressBarHoldChange(isDragging);
    if (!isDragging && !mouseEnabled && details?.focused !== false) focusButtons();
  });

  return {focusButtons, onHolderReady, onControlsReady, onButtonsReady, onDragChange};
}
