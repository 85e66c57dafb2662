export {BlurView} from './BlurView';
export {GradientFill, GradientFillDirection} from './GradientFill';
export {ListShadow, ListShadowPosition} from './ListShadow';
export {RadialGradientView, type RadialColorStop} from './RadialGradientView';
export {Separator} from './Separator';
export {default as ZelvoImage, type ZelvoImageProps} from './ZelvoImage';
