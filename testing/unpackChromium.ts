import {execFileSync} from 'node:child_process';
import {existsSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {brotliDecompressSync} from 'node:zlib';

const packages = path.resolve(import.meta.dirname, '../node_modules');

/** Unpacks once, however many ask at the same time; what is there may be running and stays as it is. */
const unpack = (archive: string, write: (content: Buffer, folder: string) => void): string => {
  const file = path.join(packages, archive);
  // Inside its package, with which it goes.
  const folder = file.replace(/(\.tar)?\.br$/, '');
  if (existsSync(folder)) return folder;
  const unfinished = mkdtempSync(`${folder}-`);
  try {
    write(brotliDecompressSync(readFileSync(file)), unfinished);
    renameSync(unfinished, folder);
  } catch (error) {
    rmSync(unfinished, {recursive: true});
    if (!existsSync(folder)) throw error;
  }
  return folder;
};

/** The program of a package such as `chromium-112`. */
export const unpackChromium = (version: string): string => {
  const write = (content: Buffer, folder: string) =>
    writeFileSync(path.join(folder, 'chromium'), content, {mode: 0o755});
  return path.join(unpack(`chromium-${version}/bin/chromium.br`, write), 'chromium');
};

const unpackFiles =
  (...names: string[]) =>
  (input: Buffer, folder: string) =>
    execFileSync('tar', ['-x', '-C', folder, ...names], {input});

/** What the Chromiums need of the system, for machines that lack it: all of them the first, the oldest SQLite, too. */
export const unpackLibraries = (): string =>
  [
    unpack('chromium-newest/bin/al2023.tar.br', unpackFiles()),
    unpack('chromium-112/bin/aws.tar.br', unpackFiles('lib/libsqlite3.so.0')),
  ]
    .map(folder => path.join(folder, 'lib'))
    .join(path.delimiter);

/** The same for fonts: without a single one the old Chromiums end at once. Answers with their list. */
export const unpackFonts = (): string => {
  const fonts = path.join(packages, 'chromium-newest/bin/fonts');
  const list = `<fontconfig><dir>${fonts}</dir><cachedir prefix="xdg">fontconfig</cachedir></fontconfig>`;
  unpack('chromium-newest/bin/fonts.tar.br', (input, folder) => {
    unpackFiles()(input, folder);
    // The one in the archive names places of its maker's.
    writeFileSync(path.join(folder, 'fonts.conf'), list);
  });
  return path.join(fonts, 'fonts.conf');
};
