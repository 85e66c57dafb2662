export {GlyphIcon, hasIcon} from './GlyphIcon';
export {Icon, type IconProps} from './Icon';
export {IconType} from './IconType';
