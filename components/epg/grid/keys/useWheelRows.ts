import {useRef} from 'react';
import {normalizeScrollEvent} from '@/foundation/core/functions';

const turnPerRow = 50;

/** A notch of the wheel is one row; the small steps of a touchpad add up to one. */
export function useWheelRows(onStep: (rows: number) => void): (event: WheelEvent) => void {
  const turned = useRef(0);
  return event => {
    turned.current += normalizeScrollEvent(event).deltaY;
    if (Math.abs(turned.current) < turnPerRow) return;
    onStep(Math.sign(turned.current));
    turned.current = 0;
  };
}
