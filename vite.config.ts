import {defineConfig, type Plugin, type UserConfig} from 'vite';
import {oldest} from './bundling/browsers.mjs';
import {directImports, getFileGroups, nameFile} from './bundling/chunks.ts';
import {getAudience, isTelevision, knownFlags, type Audience} from './bundling/flags.ts';
import {isTouchDevice, needsOneScript, withSecondBuild} from './bundling/secondBuild.ts';
import {root, shared} from './bundling/shared.ts';
import {oneScript, polyfills, tizenScript} from './bundling/television.ts';

const platform = process.env.PLATFORM?.toLowerCase() || 'web';
const audienceOfAll = getAudience(platform);
const operator = process.env.OPERATOR_URL;

const builtIn = process.env.LOCAL_CONFIGURATION;
if (builtIn?.trim() === '') throw new TypeError('LOCAL_CONFIGURATION is empty: was its file found?');
if (!builtIn && isTelevision(audienceOfAll))
  console.warn('Without LOCAL_CONFIGURATION this television asks the operator that its brand names.');

/** A television finds no configuration beside its page: a developer's own one is built in. */
const localConfiguration = (layer: string): Plugin => ({
  name: 'local-configuration',
  transform: {
    filter: {id: /mw\/configuration\/localConfig\.ts$/},
    handler: () => ({code: `export const localConfig = {Enabled: true, ...${layer}};`, map: null}),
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

/** While developing, the local bank stands in for the payment providers' scripts. */
const paymentKits: Plugin = {
  name: 'payment-kits',
  apply: 'serve',
  transformIndexHtml: () => [{tag: 'script', attrs: {type: 'module', src: `${operator}/bank/kits.js`}}],
};

const configFor = (audience: Audience): UserConfig => ({
  ...shared,
  plugins: [
    directImports,
    knownFlags(audience),
    audience === 'bigScreen' &&
      withSecondBuild({name: 'touch', config: configFor('touch'), isForDevice: isTouchDevice}),
    audience === 'television' &&
      withSecondBuild({
        name: 'old',
        config: configFor('oldTelevision'),
        isForDevice: needsOneScript,
        isOneScript: true,
      }),
    audience === 'oldTelevision' && polyfills,
    platform === 'tizen' && tizenScript,
    withoutLayoutAnimations,
    ...(operator ? [paymentKits] : []),
    ...(builtIn ? [localConfiguration(builtIn)] : []),
  ],
  root: `${root}web`,
  base: './',
  build: {
    outDir: `${root}dist/web`,
    emptyOutDir: true,
    target: audience === 'oldTelevision' ? `chrome${oldest.oldTelevision}` : 'es2022',
    // For `scripts/sizes.mjs`: nobody needs it on the server.
    manifest: '.vite/manifest.json',
    license: {fileName: 'licenses.md'},
    // Pictures inside the script would be fetched with it, whether shown or not.
    assetsInlineLimit: file => (file.endsWith('.png') ? false : undefined),
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      output: {
        assetFileNames: 'assets/a-[hash][extname]',
        ...(audience === 'oldTelevision'
          ? oneScript
          : {codeSplitting: {groups: getFileGroups(audience)}, chunkFileNames: nameFile}),
      },
      checks: {
        // The library marks its modules for servers that draw pages; here none does.
        moduleLevelDirective: false,
        // A television's build is cut into few files on purpose.
        ineffectiveDynamicImport: !isTelevision(audience),
      },
      // These do not say that most of them may be left out.
      treeshake: {
        moduleSideEffects: [
          {test: /react-native-gesture-handler|@react-navigation\/core/, sideEffects: false},
        ],
      },
    },
  },
  server: {
    host: '127.0.0.1',
    fs: {allow: [root]},
    ...(operator
      ? {proxy: {'/zvfd-deploy-override.json': operator, '^/(success|error|cancel)\\b': operator}}
      : {}),
  },
});

export default defineConfig(configFor(audienceOfAll));
