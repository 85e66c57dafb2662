export {
  addDirectionalUnicode,
  addForceLTRUnicode,
  reverseHorizontalDirection,
  reverseInsetsDirection,
  reverseTextAlign,
} from './direction';
export {fontManager, FontManager, FontManagerEvent, getFont} from './FontManager';
export type {FontMapping, FontMeta} from './fontMaps';
export {FontFamily, FontStyle} from './FontStyle';
