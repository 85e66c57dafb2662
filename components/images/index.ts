export {GradientFill, GradientFillDirection} from './GradientFill';
export {RadialGradientView, type RadialColorStop} from './RadialGradientView';
export {Separator} from './Separator';
export {default as ZelvoImage, type ZelvoImageProps} from './ZelvoImage';
