// Which brand is built: BRAND names its folder. Both bundlers ask here.
import {readdirSync} from 'node:fs';
import path from 'node:path';

const folder = path.join(import.meta.dirname, process.env.BRAND || 'current');

/**
 * The brand's files, by the names under which the code imports them. What is missing here is the standard brand's.
 * @type {Record<string, string>}
 */
export const brandFiles = Object.fromEntries(
  readdirSync(folder, {recursive: true, withFileTypes: true})
    .filter(entry => entry.isFile())
    .map(entry => path.join(entry.parentPath, entry.name))
    .map(file => {
      const name = path.relative(folder, file).replaceAll(path.sep, '/');
      return [`@/packages/brand/current/${name}`.replace(/(\/index)?\.ts$/, ''), file];
    }),
);
