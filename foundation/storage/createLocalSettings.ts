import {asyncStorage} from './AsyncStorage';

export type LocalSettings = {
  get: (key: string) => Promise<string | null>;
  set: (key: string, value: string) => Promise<void>;
  remove: (key: string) => Promise<void>;
};

/** Texts whose keys carry the prefix that the function answers at each access. */
export const createLocalSettings = (prefix: () => string): LocalSettings => ({
  get: key => asyncStorage.getVolatileItem(prefix() + key),
  set: (key, value) => asyncStorage.setVolatileItem(prefix() + key, value),
  remove: key => asyncStorage.removeVolatileItem(prefix() + key),
});
