/** The shapes of vector pictures: a browser draws them by itself. */
export const Svg = 'svg';
export const Defs = 'defs';
export const Stop = 'stop';
export const Rect = 'rect';
export const Circle = 'circle';
export const RadialGradient = 'radialGradient';
