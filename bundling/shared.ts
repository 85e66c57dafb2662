import {fileURLToPath} from 'node:url';
import type {Plugin, UserConfig} from 'vite';
import {brandFiles} from '../packages/brand/brandFiles.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));

// The browser's variants first; the optimiser does not inherit this list and needs it told again.
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.jsx', '.js', '.json'];

const alias = [
  ...Object.entries(brandFiles).map(([name, replacement]) => ({
    find: new RegExp(`^${name.replace(/\W/g, '\\$&')}$`),
    replacement,
  })),
  {find: /^@\//, replacement: root},
  {find: /^react-native$/, replacement: `${root}web/react-native.ts`},
  // The animation library reads three style helpers from the CommonJS copy; one copy is enough.
  {find: /^react-native-web\/dist\/cjs\//, replacement: 'react-native-web/dist/'},
];

const define = {
  // Which variant is built: "web" by default, or "stbbrowser", "tizen", "tabletbrowser" and their like.
  __PLATFORM__: JSON.stringify(process.env.PLATFORM || 'web'),
  __DEV__: JSON.stringify(process.env.NODE_ENV !== 'production'),
  global: 'globalThis',
  'process.env.JEST_WORKER_ID': 'undefined',
};

// The optimiser bundles libraries by itself, so what they import is redirected there as well.
const reactNative: Plugin = {
  name: 'react-native-for-the-browser',
  enforce: 'pre',
  resolveId(source) {
    return source === 'react-native' ? `${root}web/react-native.ts` : null;
  },
};

export const shared = {
  resolve: {alias, extensions},
  define,
  optimizeDeps: {
    rolldownOptions: {resolve: {extensions}, plugins: [reactNative], transform: {define}},
  },
} satisfies UserConfig;
