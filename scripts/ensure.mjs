// What a fresh machine lacks: the packages, and for the tests a Chromium.
import {execFileSync, spawnSync} from 'node:child_process';
import {existsSync, statSync, utimesSync} from 'node:fs';
import path from 'node:path';

const root = path.resolve(import.meta.dirname, '..');
const run = (command, ...args) => spawnSync(command, args, {cwd: root, stdio: 'inherit'}).status === 0;

export function ensurePackages() {
  const changed = file => (existsSync(file) ? statSync(file).mtimeMs : 0);
  const installed = path.join(root, 'node_modules/.package-lock.json');
  if (changed(installed) >= changed(path.join(root, 'package-lock.json'))) return;
  // npm refuses some valid lock files of another npm version; a plain install reads them. It also spares the
  // packages that are in use.
  const options = ['--include=dev', '--no-audit', '--no-fund'];
  const isFresh = !changed(installed);
  if (!(isFresh && run('npm', 'ci', ...options)) && !run('npm', 'install', ...options))
    throw new Error('npm could not install the packages');
  utimesSync(installed, new Date(), new Date());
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
