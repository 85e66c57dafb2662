// The Android script bundle: Metro gathers and transforms, Hermes compiles to bytecode.
//   node scripts/bundle-android.mjs [FOLDER] [--sourcemap]
import {execFileSync} from 'node:child_process';
import {copyFileSync, mkdirSync, statSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import {parseArgs} from 'node:util';
import './packages.mjs';

/**
 * Imported with await because static imports are resolved before any module runs, and
 * `packages.mjs` may have to install these first.
 */
const {getAndroidResourceFolderName, getAndroidResourceIdentifier} =
  await import('@react-native/assets-registry/path-support.js');
const {default: Metro} = await import('metro');

// The compiler that react-native brings writes the bytecode that its engine reads.
const require = createRequire(import.meta.resolve('react-native/package.json'));
const root = path.resolve(import.meta.dirname, '..');
const {positionals, values} = parseArgs({allowPositionals: true, options: {sourcemap: {type: 'boolean'}}});
const out = path.resolve(positionals[0] ?? path.join(root, 'dist/android'));
// A variable that is not set passes, as `?.` gives undefined; one that is set but blank stops the
// build before anything is written.
if (process.env.LOCAL_CONFIGURATION?.trim() === '')
  throw new TypeError('LOCAL_CONFIGURATION is empty: was its file found?');
mkdirSync(out, {recursive: true});

const script = path.join(out, 'index.android.js');
const scriptMap = `${script}.map`;
const config = await Metro.loadConfig({config: path.join(root, 'metro.config.cjs')});
const {assets} = await Metro.runBuild(config, {
  entry: 'index.ts',
  platform: 'android',
  dev: false,
  minify: false,
  out: script,
  assets: true,
  ...(values.sourcemap && {
    sourceMap: true,
    sourceMapUrl: path.basename(scriptMap),
    sourceMapOut: scriptMap,
  }),
});

// Under these names the script asks the host's package for its pictures.
for (const asset of assets) {
  const name = `${getAndroidResourceIdentifier(asset)}.${asset.type}`;
  // Files and scales run in step. A PNG with the scales 1 and 2 goes to drawable-mdpi and
  // drawable-xhdpi, under the same name in both.
  asset.files.forEach((file, index) => {
    const drawables = path.join(out, 'res', getAndroidResourceFolderName(asset, asset.scales[index]));
    mkdirSync(drawables, {recursive: true});
    copyFileSync(file, path.join(drawables, name));
  });
}

/**
 * Any other platform gives undefined, and path.join throws on it before a compiler is started.
 */
const folder = {linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin'}[process.platform];
const hermes = path.join(
  path.dirname(require.resolve('hermes-compiler/package.json')),
  'hermesc',
  folder,
  'hermesc',
);
const bytecode = path.join(out, 'index.android.bundle');
const makeMap = values.sourcemap ? ['-output-source-map'] : [];
// Throws when the compiler fails, so neither the map nor the size is reported for a broken bundle.
execFileSync(hermes, ['-O', '-emit-binary', '-w', ...makeMap, '-out', bytecode, script], {stdio: 'inherit'});
if (values.sourcemap) {
  // From the bytecode to the script, and on to the sources.
  const compose = require.resolve('react-native/scripts/compose-source-maps.js');
  // The compiler puts its map beside the bytecode; composing reads that map and writes the result
  // over it, so one file leads from the bytecode to the sources.
  const bytecodeMap = `${bytecode}.map`;
  execFileSync('node', [compose, scriptMap, bytecodeMap, '-o', bytecodeMap], {stdio: 'inherit'});
}
console.log(`Android bundle: ${(statSync(bytecode).size / 1024).toFixed(0)} kB of bytecode`);
