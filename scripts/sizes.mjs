// Holds the browser build against the budgets in sizes.json (kB, compressed).
import {readFileSync, readdirSync} from 'node:fs';
import path from 'node:path';
import {gzipSync} from 'node:zlib';

const root = path.resolve(import.meta.dirname, '..');
const budgets = JSON.parse(readFileSync(path.join(root, 'sizes.json'), 'utf8'));
const manifest = JSON.parse(readFileSync(path.join(root, 'dist/web/manifest.json'), 'utf8'));
const size = file => gzipSync(readFileSync(path.join(root, 'dist/web', file))).length / 1024;

const firstLoad = new Set();
const follow = key => {
  const chunk = manifest[key];
  if (!chunk || firstLoad.has(chunk.file)) return;
  firstLoad.add(chunk.file);
  chunk.imports?.forEach(follow);
};
Object.keys(manifest)
  .filter(key => manifest[key].isEntry)
  .forEach(follow);

const assets = readdirSync(path.join(root, 'dist/web/assets'));
const scripts = assets.filter(file => file.endsWith('.js')).map(file => `assets/${file}`);
const later = scripts.filter(file => !firstLoad.has(file)).map(file => [file, size(file)]);
const largest = later.sort((a, b) => b[1] - a[1])[0] ?? ['none', 0];
const measured = {
  firstLoad: [...firstLoad].reduce((sum, file) => sum + size(file), 0),
  largestLaterFile: largest[1],
};

for (const [name, kilobytes] of Object.entries(measured)) {
  const over = kilobytes > budgets[name];
  if (over) process.exitCode = 1;
  const file = name === 'largestLaterFile' ? ` (${largest[0]})` : '';
  console.log(`${over ? 'OVER ' : 'fits '} ${name}${file}: ${kilobytes.toFixed(1)} of ${budgets[name]} kB`);
}
