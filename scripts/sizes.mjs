// Holds a browser build against the budgets in sizes.json (kB, compressed).
//   node scripts/sizes.mjs [FOLDER]
import {readFileSync, readdirSync} from 'node:fs';
import path from 'node:path';
import {gzipSync} from 'node:zlib';

const root = path.resolve(import.meta.dirname, '..');
const budgets = JSON.parse(readFileSync(path.join(root, 'sizes.json'), 'utf8'));
const site = path.resolve(process.argv[2] ?? path.join(root, 'dist/web'));
const manifests = path.join(site, '.vite');
/**
 * In units of 1024 bytes after gzip; the path is relative to the site, as in the manifests.
 */
const size = file => gzipSync(readFileSync(path.join(site, file))).length / 1024;

/** The files of one build that every start needs. */
const findFirstLoad = name => {
  const manifest = JSON.parse(readFileSync(path.join(manifests, name), 'utf8'));
  const files = new Set();
  // The set counts a shared chunk once and ends circular imports. Dynamic imports are not
  // followed, so their files count as later ones.
  const follow = chunk => {
    if (files.has(chunk.file)) return;
    files.add(chunk.file);
    chunk.imports?.forEach(key => follow(manifest[key]));
  };
  Object.values(manifest)
    .filter(chunk => chunk.isEntry)
    .forEach(follow);
  return [...files];
};
/**
 * Each file in `.vite` is read as the manifest of one build.
 */
const firstLoads = readdirSync(manifests).map(findFirstLoad);

const assets = readdirSync(path.join(site, 'assets'));
const scripts = assets.filter(file => file.endsWith('.js')).map(file => `assets/${file}`);
/**
 * A script that any of the builds needs at its start is not a later one.
 */
const later = scripts.filter(file => !firstLoads.flat().includes(file)).map(file => [file, size(file)]);
const largest = later.sort((a, b) => b[1] - a[1])[0] ?? ['none', 0];
/**
 * The heaviest build counts, not the sum: first loads of 180 and 210 kB give 210.
 */
const measured = {
  firstLoad: Math.max(...firstLoads.map(files => files.reduce((sum, file) => sum + size(file), 0))),
  largestLaterFile: largest[1],
};

for (const [name, kilobytes] of Object.entries(measured)) {
  const over = kilobytes > budgets[name];
  // Sets the code without exiting, so the remaining budgets are still printed.
  if (over) process.exitCode = 1;
  const file = name === 'largestLaterFile' ? ` (${largest[0]})` : '';
  console.log(`${over ? 'OVER ' : 'fits '} ${name}${file}: ${kilobytes.toFixed(1)} of ${budgets[name]} kB`);
}
