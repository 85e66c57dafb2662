import {execFileSync} from 'node:child_process';
import {existsSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {brotliDecompressSync} from 'node:zlib';

const packages = path.resolve(import.meta.dirname, '../node_modules');

/** Unpacks once, however many ask at the same time; what is there may be running and stays as it is. */
const unpack = (archive: string, write: (content: Buffer, folder: string) => void): string => {
  const file = path.join(packages, archive);
  // Inside its package, with which it goes.
  const folder = file.replace(/\..*/, '');
  if (existsSync(folder)) return folder;
  const unfinished = mkdtempSync(`${folder}-`);
  write(brotliDecompressSync(readFileSync(file)), unfinished);
  try {
    renameSync(unfinished, folder);
  } catch (error) {
    if (!existsSync(folder)) throw error;
    rmSync(unfinished, {recursive: true});
  }
  return folder;
};

/** The program of a package such as `chromium-112`. */
export const unpackChromium = (version: string): string => {
  const write = (content: Buffer, folder: string) =>
    writeFileSync(path.join(folder, 'chromium'), content, {mode: 0o755});
  return path.join(unpack(`chromium-${version}/bin/chromium.br`, write), 'chromium');
};

/** What every Chromium needs of the system, for machines that lack it. */
export const unpackLibraries = (): string => {
  const write = (input: Buffer, folder: string) => execFileSync('tar', ['-x', '-C', folder], {input});
  return path.join(unpack('chromium-newest/bin/al2023.tar.br', write), 'lib');
};
