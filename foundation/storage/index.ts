export {asyncStorage} from './AsyncStorage';
export {AsyncStorageType} from './AsyncStorageType';
export {createLocalSettings, type LocalSettings} from './createLocalSettings';
export {Storage} from './Storage';
