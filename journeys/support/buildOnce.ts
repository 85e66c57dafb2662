import {execFile} from 'node:child_process';
import {existsSync, mkdirSync, readFileSync, renameSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {setTimeout as pause} from 'node:timers/promises';
import {promisify} from 'node:util';

const root = path.resolve(import.meta.dirname, '../..');

/** The folder of a build. The first test file that asks makes it; those that run beside it wait. */
export const buildOnce = async (builds: string, platform: string, brand: string): Promise<string> => {
  const place = path.join(builds, `${platform}-${brand}`);
  const folder = path.join(place, 'web');
  const failure = path.join(place, 'failure');
  const isFirst = mkdirSync(place, {recursive: true}) !== undefined;
  if (isFirst) {
    await promisify(execFile)(
      'node_modules/.bin/vite',
      ['build', '--bypass-lock', '--logLevel', 'error', '--outDir', `${folder}.new`],
      {
        cwd: root,
        env: {
          ...process.env,
          NODE_ENV: 'production',
          PLATFORM: platform,
          BRAND: brand,
          // A television has its operator built in; here each visit names its own.
          ...(platform === 'web' ? {} : {LOCAL_CONFIGURATION: 'globalThis.builtInConfiguration'}),
        },
      },
    ).then(
      () => renameSync(`${folder}.new`, folder),
      ({stderr}: {stderr: string}) => writeFileSync(failure, stderr),
    );
  }
  while (!existsSync(folder)) {
    if (existsSync(failure)) throw new TypeError(`The build failed:\n${readFileSync(failure, 'utf8')}`);
    await pause(100);
  }
  return folder;
};
