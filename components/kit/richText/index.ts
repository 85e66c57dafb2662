export {default as FocusableScrollView, defaultScrollStep} from './FocusableScrollView';
export {RichText} from './RichText';
export type {RichTextProps} from './RichTextComponent';
export {RichTextLinkStyle} from './RichTextLinkStyle';
export {RichTextPopup} from './RichTextPopup';
