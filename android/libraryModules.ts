/*
 * Builds the native halves of the third-party libraries. Storage and keychain work on the maps of
 * a StoredData that the caller owns, so what they write outlives a device. The modules for
 * animations put their proxies among the script's globals when asked to install them, and the rest
 * give fixed answers.
 */
import {standIn} from './standIn';

/** What a device keeps from one start to the next. */
export class StoredData {
  /**
   * Kept apart from the key store, so that a test can check what lies in ordinary storage.
   */
  readonly databases = new Map<string, Map<string, string>>();
  readonly keyStore = new Map<string, {username: string; password: string}>();
}

const asyncStorage = ({databases}: StoredData) => {
  // Creates a database at its first use, even by a read, so an unknown name has no keys instead of
  // causing an error.
  const open = (name: string) => {
    const database = databases.get(name) ?? new Map<string, string>();
    databases.set(name, database);
    return database;
  };
  return {
    // One entry for each key, in the order asked; a key that isn't stored has the value undefined.
    getValues: async (name: string, keys: string[]) => keys.map(key => ({key, value: open(name).get(key)})),
    setValues: async (name: string, entries: {key: string; value: string}[]) =>
      entries.forEach(({key, value}) => open(name).set(key, value)),
    removeValues: async (name: string, keys: string[]) => keys.forEach(key => open(name).delete(key)),
    getKeys: async (name: string) => [...open(name).keys()],
  };
};

const keychain = ({keyStore}: StoredData) => ({
  setGenericPasswordForOptions: async ({service}: {service: string}, username: string, password: string) =>
    keyStore.set(service, {username, password}),
  // The library's sign for "nothing stored" is false, not null or undefined.
  getGenericPasswordForOptions: async ({service}: {service: string}) => keyStore.get(service) ?? false,
  resetGenericPasswordForOptions: async ({service}: {service: string}) => keyStore.delete(service),
  getAllGenericPasswordServices: async () => [...keyStore.keys()],
});

/** The animation libraries hand their values to a second script thread; here there is none. */
const worklets = new Proxy(
  {},
  {
    // A name that starts with "create" gives a function that wraps its value and hands back the
    // same value from getBlocking and getDirty. With 5 put in, 5 comes out, without a copy. Other
    // names give a function that does nothing.
    get: (_, name) =>
      String(name).startsWith('create')
        ? (value: unknown) => standIn({getBlocking: () => value, getDirty: () => value})
        : () => {},
  },
);

/** The native sides of the libraries that the application uses. */
export const libraryModules = (
  stored: StoredData,
  globals: Record<string, unknown>,
  getNetworkState: () => object,
): Record<string, object> => {
  // The proxy becomes a global only when the script calls installTurboModule. The assignment
  // yields the object itself, so the answer is true.
  const install = (name: string, proxy: object) => ({
    installTurboModule: () => Boolean((globals[name] = proxy)),
  });
  return {
    ReactNativeFs: standIn(
      {
        exists: async () => false,
        mkdir: async () => {},
        readDir: async () => [],
        unlink: async () => {},
        downloadFile: async () => ({statusCode: 200}),
      },
      {DocumentDirectoryPath: '/data/files'},
    ),
    ReactNativeKCKeepAwake: standIn(),
    ReanimatedModule: standIn(install('__reanimatedModuleProxy', standIn())),
    RNAsyncStorage: asyncStorage(stored),
    RNCNetInfo: standIn({getCurrentState: async () => getNetworkState()}),
    RNCSafeAreaContext: standIn(),
    RNCWebViewModule: standIn(),
    RNDeviceInfo: standIn(
      {
        getUniqueId: async () => '5f2c9a417be03d68',
        getSystemManufacturer: async () => 'Maker',
        getDeviceName: async () => 'Test device',
        getApiLevel: async () => 34,
        hasSystemFeatureSync: () => false,
      },
      {model: 'Model', systemName: 'Android', systemVersion: '14', isTablet: false},
    ),
    RNGestureHandlerModule: standIn({installUIRuntimeBindings: () => true}),
    RNKeychainManager: keychain(stored),
    RNRestart: standIn(),
    WorkletsModule: standIn(install('__workletsModuleProxy', worklets)),
  };
};
