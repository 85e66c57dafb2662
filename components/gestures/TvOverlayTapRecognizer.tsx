import {
  GestureRecognizerView,
  type GestureRecognizerProps,
} from '@/components/kit/gestures/GestureRecognizerView';

/** Reports the taps that no control wants, and gives way to whoever recognises a swipe. */
export const TvOverlayTapRecognizer = (
  props: Pick<GestureRecognizerProps, 'onTap' | 'style' | 'children'>,
) => <GestureRecognizerView {...props} becomeResponderOnTouchStart terminateResponderOnRequest />;
