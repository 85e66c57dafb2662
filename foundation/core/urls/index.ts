export * from './addresses';
export {escapedPathSegment, pathSegment} from './pathSegments';
export {getMediaUrl, getReelUrl} from './shareUrls';
