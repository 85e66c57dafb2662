// The Android script bundle: Metro gathers and transforms, Hermes compiles to bytecode.
import {execFileSync} from 'node:child_process';
import {mkdirSync, statSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import Metro from 'metro';

// The compiler that react-native brings writes the bytecode that its engine reads.
const require = createRequire(import.meta.resolve('react-native/package.json'));
const root = path.resolve(import.meta.dirname, '..');
const out = path.join(root, 'dist/android');
mkdirSync(out, {recursive: true});

const script = path.join(out, 'index.android.js');
const config = await Metro.loadConfig({config: path.join(root, 'metro.config.cjs')});
await Metro.runBuild(config, {
  entry: 'index.ts',
  platform: 'android',
  dev: false,
  minify: false,
  out: script,
});

const folder = {linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin'}[process.platform];
const hermes = path.join(
  path.dirname(require.resolve('hermes-compiler/package.json')),
  'hermesc',
  folder,
  'hermesc',
);
const bytecode = path.join(out, 'index.android.bundle');
execFileSync(hermes, ['-O', '-emit-binary', '-w', '-out', bytecode, script], {stdio: 'inherit'});
console.log(`Android bundle: ${(statSync(bytecode).size / 1024).toFixed(0)} kB of bytecode`);
