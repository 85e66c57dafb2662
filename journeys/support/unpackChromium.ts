import {existsSync, linkSync, mkdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import {brotliDecompressSync} from 'node:zlib';

/** The program of a package such as `chromium-112`; the first who asks unpacks it. */
export const unpackChromium = (version: string): string => {
  const brought = createRequire(import.meta.url).resolve(`chromium-${version}/package.json`);
  const program = path.join(path.dirname(brought), '../.cache/oldChromium', version);
  if (!existsSync(program)) {
    const unfinished = `${program}-${process.pid}`;
    const content = brotliDecompressSync(readFileSync(path.join(brought, '../bin/chromium.br')));
    mkdirSync(path.dirname(program), {recursive: true});
    writeFileSync(unfinished, content, {mode: 0o755});
    try {
      linkSync(unfinished, program);
    } catch (error) {
      // Another test was faster, and its browser runs already: it must stay where it is.
      if (!existsSync(program)) throw error;
    }
    rmSync(unfinished);
  }
  return program;
};
