/*
 * Shared geometry of the spinners; the radius leaves room for half the stroke on each side: (50 -
 * 5) / 2 = 22.5.
 */
import {isATV} from '@/foundation/platform';

const scaleCorrection = isATV ? 0.5 : 1;
const size = 50 * scaleCorrection;
const strokeWidth = 5 * scaleCorrection;
const fullAngle = 2 * Math.PI;
const startAngle = isATV ? -Math.PI : Math.PI / 3;

export const spinnerConstants = {
  scaleCorrection,
  size,
  strokeWidth,
  r: (size - strokeWidth) / 2,
  cx: size / 2,
  cy: size / 2,
  fullAngle,
  startAngle,
  endAngle: fullAngle - startAngle,
  duration: 1000,
};
