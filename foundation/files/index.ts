export {FilesCache} from './FilesCache';
export type {Files, FilesSource} from './FilesSource';
export {FilesStorage} from './FilesStorage';
export {generateImageRequest, type ImageRequest, ImagesCache} from './ImagesCache';
export {PrefetchImages} from './PrefetchImages';
export {type RemovePredicate, RemovePredicates} from './RemovePredicates';
