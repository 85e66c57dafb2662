export type {DeviceFacts} from './DeviceFacts';
export {hostDeviceFacts as deviceFacts} from './hostDeviceFacts';
export {randomUuid} from './randomUuid';
