// Installs the packages that are missing or older than their list. Run or import it first; what needs them comes after.
import {spawnSync} from 'node:child_process';
import {existsSync, readFileSync, statSync, utimesSync} from 'node:fs';
import path from 'node:path';

const {engines} = JSON.parse(readFileSync(new URL('../package.json', import.meta.url), 'utf8'));
const oldest = engines.node.replace('>=', '');
if (process.versions.node.localeCompare(oldest, 'en', {numeric: true}) < 0) {
  console.error(`This needs Node.js ${oldest} or later, and here is ${process.versions.node}`);
  process.exit(1);
}

const root = path.resolve(import.meta.dirname, '..');
const run = (command, ...args) => spawnSync(command, args, {cwd: root, stdio: 'inherit'}).status === 0;
const changed = file => (existsSync(file) ? statSync(file).mtimeMs : 0);

const installed = path.join(root, 'node_modules/.package-lock.json');
if (changed(installed) < changed(path.join(root, 'package-lock.json'))) {
  // npm refuses some valid lock files of another npm version; a plain install reads them. It also spares the
  // packages that are in use.
  const options = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error'];
  const isFresh = !changed(installed);
  if (!(isFresh && run('npm', 'ci', ...options)) && !run('npm', 'install', ...options)) {
    console.error('npm could not install the packages');
    process.exit(1);
  }
  utimesSync(installed, new Date(), new Date());
}
