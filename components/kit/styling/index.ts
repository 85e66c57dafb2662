export type {BaseColors} from './baseColors';
export {createStyles} from './createStyles';
export {defaultStyles} from './defaultStyles';
export {paletteVersion, type ColorPalette} from './palette';
export {StylesUpdater} from './StylesUpdater';
export {transparent} from './colors';
export {useStyles} from './useStyles';
