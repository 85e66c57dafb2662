export {AspectRatio} from './AspectRatio';
export {MiniProgressBar, progressBarHeight} from './MiniProgressBar';
export {Ratio} from './Ratio';
