export {getFontSize, getFontStyle, getTextStyle, type TextStyleRecord} from './getTextStyle';
export {useFont, useInlineText, useTextStyle} from './hooks';
export {TextType} from './TextType';
export {ZelvoBaseText, type ZelvoTextProps} from './ZelvoBaseText';
export {ZelvoEllipsizedText} from './ZelvoEllipsizedText';
export {ZelvoText} from './ZelvoText';
