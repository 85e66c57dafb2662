import {defineConfig, type Plugin} from 'vite';
import {root, shared} from './vite.shared.ts';

const operator = process.env.OPERATOR_URL;

/** A television finds no configuration beside its page: a developer's own one is built in. */
const localConfiguration = (layer: string): Plugin => ({
  name: 'local-configuration',
  transform: {
    filter: {id: /mw\/configuration\/localConfig\.ts$/},
    handler: () => `export const localConfig = {Enabled: true, ...${layer}};`,
  },
});

/** Elements that animate as they come, move and go: nothing here does, and the library always brings the code along. */
const withoutLayoutAnimations: Plugin = {
  name: 'without-layout-animations',
  load: {
    filter: {id: /react-native-reanimated\/lib\/module\/layoutReanimation\/web\/index\.js$/},
    handler: () => `
      const doNothing = () => {};
      export {
        doNothing as configureWebLayoutAnimations,
        doNothing as getReducedMotionFromConfig,
        doNothing as saveSnapshot,
        doNothing as startWebLayoutAnimation,
        doNothing as tryActivateLayoutTransition,
      };`,
  },
};

export default defineConfig({
  ...shared,
  plugins: [
    withoutLayoutAnimations,
    ...(process.env.LOCAL_CONFIGURATION ? [localConfiguration(process.env.LOCAL_CONFIGURATION)] : []),
  ],
  root: `${root}web`,
  base: './',
  build: {
    outDir: `${root}dist/web`,
    emptyOutDir: true,
    target: 'es2022',
    manifest: 'manifest.json',
    chunkSizeWarningLimit: 2000,
    // The library does not say that most of it may be left out.
    rolldownOptions: {
      treeshake: {moduleSideEffects: [{test: /react-native-gesture-handler/, sideEffects: false}]},
    },
  },
  server: {
    host: '127.0.0.1',
    fs: {allow: [root]},
    ...(operator ? {proxy: {'/zvfd-deploy-override.json': operator}} : {}),
  },
});
