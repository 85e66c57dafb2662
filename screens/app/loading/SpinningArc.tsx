/*
 * Draws the arc as SVG markup that carries its own animation elements, so that no state, effect or
 * timer is needed here.
 */
import {SvgMarkup} from '@/components/kit/images/SvgMarkup';
import {spinnerConstants} from './spinnerConstants';

const {size, strokeWidth, r, cx, cy, fullAngle, startAngle, endAngle, duration} = spinnerConstants;
/**
 * Out and back in one list, which is why its animation lasts twice `duration` while the rotation
 * takes one. With a radius of 22.5, a start of π/3 and an end of 5π/3 the offsets are about 117.8,
 * 23.6 and 117.8.
 */
const offsets = [startAngle, endAngle, startAngle].map(angle => r * (fullAngle - angle));

export type ArcColors = {start: string; stop: string};

/** The picture turns by itself, however busy the script is with the start. */
export const SpinningArc = ({start, stop}: ArcColors) => (
  <SvgMarkup
    width={size}
    height={size}
    markup={`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}">
      <linearGradient id="grad" x1="0" y1="0" x2="0" y2="100%">
        <stop offset="0" stop-color="${start}"/><stop offset="1" stop-color="${stop}"/>
      </linearGradient>
      <circle cx="${cx}" cy="${cy}" r="${r}" fill="none" stroke="url(#grad)" stroke-width="${strokeWidth}"
        stroke-linecap="round" stroke-dasharray="${r * fullAngle} ${r * fullAngle}">
        <animate attributeName="stroke-dashoffset" values="${offsets.join(';')}" dur="${2 * duration}ms" repeatCount="indefinite"/>
        <animateTransform attributeName="transform" type="rotate" from="0 ${cx} ${cy}" to="360 ${cx} ${cy}" dur="${duration}ms" repeatCount="indefinite"/>
      </circle>
    </svg>`}
  />
);
