// What a fresh machine lacks: the packages, and for some tests Firefox.
import {spawnSync} from 'node:child_process';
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

const hasLibrary = name => spawnSync('/sbin/ldconfig', ['-p'], {encoding: 'utf8'}).stdout?.includes(name);

/** Packages of the system, and whether they are there. All other browsers come from npm. */
const firefox = {
  'firefox-esr': () => existsSync('/usr/bin/firefox-esr'),
  // Without it Firefox plays no film.
  'libavcodec-extra': () => hasLibrary('libavcodec.so'),
};

/** Installs Firefox where that needs nobody's password; else answers with what somebody has to type. */
export function ensureFirefox() {
  const missing = Object.keys(firefox).filter(name => !firefox[name]());
  if (missing.length === 0) return undefined;
  const install = ['install', '-y', '--no-install-recommends', ...missing];
  const advice = `apt-get ${install.join(' ')}`;
  if (process.getuid() !== 0) return `sudo ${advice}`;
  console.log(`Installing ${missing.join(' and ')} for the journeys in Firefox`);
  const options = {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'},
  };
  const succeeds = args => spawnSync('apt-get', args, options).status === 0;
  if (succeeds(['update']) && succeeds(install)) return undefined;
  if (process.env.CI) throw new Error('Firefox could not be installed');
  return advice;
}
