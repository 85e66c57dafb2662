/*
 * Shows a message when it is handed a new config object and hides it after a time, on a press if
 * allowed, or when the config is taken away. The look comes from a content component loaded for
 * the kind of screen, while this one holds the timer and the visibility. The screen keeps the
 * config: closing only calls onClose, and the same object does not show again.
 */
import {useState} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {DateUtils} from '@/foundation/core/dates';
import {useChangeEffect, useFunction, useTimer} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {ToastConfig, ToastPosition} from './ToastConfig';

/**
 * Only the module for the kind of screen at hand is loaded, so both must export a ToastContent
 * that takes the same props.
 */
const ToastContent = loadDialog(
  async () =>
    (await (isBigScreen ? import('./ToastContent.grosso') : import('./ToastContent.piccolo'))).ToastContent,
);

interface Props {
  /** Each new object shows a toast; the one given at first does not. */
  toastConfig?: ToastConfig | null | undefined;
  /** On phones and tablets, like `closeOnPress`. */
  position?: ToastPosition | undefined;
  closeOnPress?: boolean | undefined;
  duration?: number | undefined;
  onClose?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A line that confirms an action for a few seconds. */
export function Toast({
  toastConfig,
  position,
  closeOnPress = false,
  duration = 5 * DateUtils.msInSec,
  onClose,
  style,
}: Props) {
  const [isVisible, setVisible] = useState(false);
  const {setTimer, clearTimer} = useTimer();
  // Both the timer and a press end here. Stopping the timer first keeps a toast closed by a press
  // from calling onClose a second time later.
  const close = useFunction(() => {
    clearTimer();
    setVisible(false);
    onClose?.();
  });
  // Runs when the config changes, not at the first draw. Setting the timer again gives a new
  // message its full time, and a config taken away stops it without calling onClose.
  useChangeEffect(() => {
    setVisible(Boolean(toastConfig));
    if (toastConfig) setTimer(close, duration);
    else clearTimer();
  }, [toastConfig]);
  const onPress = () => {
    if (closeOnPress) close();
  };
  // The config is checked too, because when it is taken away this draw comes before the effect
  // that resets the visibility.
  return isVisible && toastConfig ? <ToastContent {...{toastConfig, position, onPress, style}} /> : null;
}
