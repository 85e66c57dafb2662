import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import type {TestProject} from 'vitest/node';

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the journeys of one run keep the builds that they share. `npm test` has put the site there. */
    buildsFolder: string;
  }
}

export default ({provide}: TestProject) => {
  const {TEST_BUILDS} = process.env;
  if (TEST_BUILDS) return provide('buildsFolder', TEST_BUILDS);
  const folder = mkdtempSync(path.join(tmpdir(), 'builds-'));
  provide('buildsFolder', folder);
  return () => rmSync(folder, {recursive: true, force: true});
};
