export * from '@/foundation/core/functions';
export * from './arrays';
export * from './numbers';
export {StringUtils} from './StringUtils';
