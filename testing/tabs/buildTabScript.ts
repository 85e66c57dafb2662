import {Script} from 'node:vm';
import {build} from 'vite';
import {root, shared} from '@/bundling/shared';

/** The application in one script, as each page loads it; only the sealing of the browser's store is left out. */
export const buildTabScript = async (): Promise<Script> => {
  const store = '\0shared store';
  const result = await build({
    ...shared,
    root,
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    define: {...shared.define, __DEV__: 'false', 'process.env.NODE_ENV': '"production"'},
    plugins: [
      {
        name: 'shared-store',
        enforce: 'pre',
        resolveId: source => (source.endsWith('/encryptedStore') ? store : null),
        load(id) {
          // Nobody reads the texts.
          if (id.endsWith('/i18n/en.json')) return '{}';
          return id === store
            ? 'export const openEncryptedStore = () => globalThis.openSharedStore();'
            : null;
        },
      },
    ],
    build: {
      write: false,
      minify: false,
      target: 'es2022',
      modulePreload: false,
      rolldownOptions: {
        input: `${root}testing/tabs/tabScript.ts`,
        output: {format: 'iife', codeSplitting: false},
      },
    },
  });
  const [bundle] = [result].flat();
  const chunk = bundle && 'output' in bundle ? bundle.output[0] : undefined;
  if (!chunk) throw new TypeError('Nothing was built');
  return new Script(chunk.code, {filename: 'tab.js'});
};
