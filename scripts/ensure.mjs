// What a fresh machine lacks: the packages, and for the tests the browsers.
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
const hasLibrary = name => spawnSync('/sbin/ldconfig', ['-p'], {encoding: 'utf8'}).stdout?.includes(name);

/** Packages of the system, and whether they are there. */
const packages = {
  chromium: () => onPath('chromium'),
  'firefox-esr': () => onPath('firefox-esr'),
  // Without it Firefox plays no film.
  'libavcodec-extra': () => hasLibrary('libavcodec.so'),
};

/** Nobody's machine is changed unasked, but that of CI. */
export function ensureBrowsers(names = Object.keys(packages)) {
  const missing = names.filter(name => !packages[name]());
  if (missing.length === 0) return;
  const install = ['install', '-y', '--no-install-recommends', ...missing];
  if (!process.env.CI) {
    console.error(`The tests need ${missing.join(', ')}. As root: apt-get ${install.join(' ')}`);
    process.exit(1);
  }
  console.log(`Installing ${missing.join(', ')}`);
  const options = {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'},
  };
  execFileSync('apt-get', ['update'], options);
  execFileSync('apt-get', install, options);
}
