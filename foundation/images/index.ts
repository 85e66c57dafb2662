export {DynamicImageService} from './DynamicImageService';
export {ImageFormats} from './ImageFormats';
export {imageFormatsSupported, isAvifSupported, isWebpSupported} from './imageFormatSupport';
export {type PictureFilter, PictureFilterName} from './PictureFilter';
