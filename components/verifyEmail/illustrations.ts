/*
 * Builds two SVG strings as the module loads, which share frames and ornaments and differ only in
 * the sign inside the ring. Shapes are placed with x = 0 in the middle, and draw shifts and scales
 * them to the final size.
 */
import {isMobile} from '@/foundation/platform';

const [width, height] = isMobile ? [347, 125] : [907, 230];

export const illustrationRatio = width / height;

// Drawn 125 high around its middle, and scaled to the size of the device class.
const scale = height / 125;
/**
 * The outermost x of the ornaments: 173 - 8 = 165 on mobiles, and with a scale of 1.84 elsewhere
 * 246 - 8 = 238.
 */
const edge = Math.floor(width / scale / 2) - 8;

const strip = (x: number, y: number) => `<path d="M${x} ${y}h73" stroke-dasharray="5 6"/>`;
const ring = (x: number, y: number, r: number) => `<circle cx="${x}" cy="${y}" r="${r}"/>`;
const play = (x: number, y: number, size: number) =>
  `<path d="M${x} ${y}l${size * 0.85} ${size / 2}-${size * 0.85} ${size / 2}z"/>`;

/**
 * Painted from back to front, so the order matters. These stay the same for every width.
 */
const frames = [
  `<g opacity=".4"><path d="M-24 18v-6a7 7 0 0 1 7-7h74a7 7 0 0 1 7 7v60a7 7 0 0 1-7 7h-5"/>${strip(-16, 11.5)}</g>`,
  `<g opacity=".7"><path d="M-36 31v-6a7 7 0 0 1 7-7h74a7 7 0 0 1 7 7v58"/>${strip(-28, 24.5)}</g>`,
  `<path d="M20 110h-63a7 7 0 0 1-7-7v-65a7 7 0 0 1 7-7h74a7 7 0 0 1 7 7v44"/>`,
  strip(-42, 39),
  '<path d="M-42 102h56" stroke-dasharray="5 6"/>',
  play(-16, 55, 30),
  ring(38, 101, 19),
];

/**
 * Placed relative to edge, so they spread out on a wider picture.
 */
const ornaments = [
  `<path d="M${8 - edge} 66H-58M72 66H${edge}" stroke-dasharray="4 7"/>`,
  ring(-edge + 2, 66, 4),
  `<path d="M${edge - 7} 60l7 6-7 6M${edge * 0.62} 96l8 8m0-8-8 8"/>`,
  ring(-edge * 0.55, 30, 5),
  ring(edge * 0.75, 28, 3),
  play(-edge * 0.72, 92, 11),
  play(edge * 0.52, 24, 9),
];

const draw = (sign: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">` +
  `<g transform="translate(${width / 2}) scale(${scale})" fill="none" stroke="#FFFFFF" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">` +
  `<g opacity=".5">${ornaments.join('')}</g>${frames.join('')}<path d="${sign}" stroke-width="3.5"/></g></svg>`;

export const verifyEmailSuccessSvg = draw('M29 101l7 7 12-13');
/**
 * The last stroke is half a unit long and becomes a dot through the round line caps.
 */
export const verifyEmailFailureSvg = draw('M38 91v12m0 7v.5');
