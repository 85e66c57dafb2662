export {AspectRatio} from './AspectRatio';
export {MiniProgressBar, progressBarHeight} from './MiniProgressBar';
export {ProgressBar} from './ProgressBar';
export {Ratio} from './Ratio';
