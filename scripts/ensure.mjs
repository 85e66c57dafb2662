// What a fresh machine lacks: the packages, and for the tests a Chromium.
import {execFileSync, spawnSync} from 'node:child_process';
import {existsSync, readFileSync, writeFileSync} from 'node:fs';
import path from 'node:path';

const root = path.resolve(import.meta.dirname, '..');
const run = (command, ...args) => spawnSync(command, args, {cwd: root, stdio: 'inherit'}).status === 0;

export function ensurePackages() {
  const lock = path.join(root, 'package-lock.json');
  const stamp = path.join(root, 'node_modules/.installed-lock');
  const wanted = readFileSync(lock, 'utf8');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;
  // npm refuses some valid lock files of another npm version; a plain install reads them.
  const quiet = ['--no-audit', '--no-fund'];
  if (!run('npm', 'ci', ...quiet) && !run('npm', 'install', ...quiet))
    throw new Error('npm could not install the packages');
  writeFileSync(stamp, wanted);
}

const onPath = name => spawnSync('which', [name]).status === 0;

export function ensureChromium() {
  if (onPath('chromium')) return;
  if (process.getuid?.() !== 0 || !onPath('apt-get')) {
    throw new Error('Chromium is missing: install it as root with "apt-get install chromium"');
  }
  execFileSync('apt-get', ['update'], {stdio: 'ignore'});
  execFileSync('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], {
    stdio: 'ignore',
    env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'},
  });
}
