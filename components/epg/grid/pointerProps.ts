import {hasMoved, type MouseMoveEvent} from '@/components/kit/focus/useMouseFocus';
import {isWeb} from '@/foundation/platform';

/** For a view that the mouse points at: by moving, not by what scrolls under it. */
export const pointerProps = (onPoint: (() => void) | undefined): object | undefined =>
  isWeb && onPoint
    ? {onMouseMove: (event: MouseMoveEvent) => hasMoved(event) && onPoint(), onMouseDown: onPoint}
    : undefined;
