// Firefox, for the journeys that a viewer's browser may change. All other browsers come with the packages.
import {spawnSync} from 'node:child_process';
import {existsSync} from 'node:fs';

const hasLibrary = name => spawnSync('/sbin/ldconfig', ['-p'], {encoding: 'utf8'}).stdout?.includes(name);

/** Debian's packages, and whether they are there. */
const needed = {
  'firefox-esr': () => existsSync('/usr/bin/firefox-esr'),
  // Without it Firefox plays no film.
  'libavcodec-extra': () => hasLibrary('libavcodec.so'),
};
const findMissing = () => Object.keys(needed).filter(name => !needed[name]());

/** Installs it where that needs nobody's password; else answers with what somebody has to type. */
export function ensureFirefox() {
  const missing = findMissing();
  if (missing.length === 0) return undefined;
  const install = ['install', '-y', '--no-install-recommends', ...missing];
  if (process.getuid?.() === 0) {
    console.log(`Installing ${missing.join(' and ')} for the journeys in Firefox`);
    const run = args =>
      spawnSync('apt-get', ['-o', 'DPkg::Lock::Timeout=300', ...args], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'},
      });
    run(['update']);
    run(install);
  }
  return findMissing().length > 0 ? `on Debian: sudo apt-get ${install.join(' ')}` : undefined;
}
