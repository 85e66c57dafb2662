/*
 * Downloads files into a folder per namespace and later recovers namespaces and entry names from
 * the folder and file names alone. Writing and reading thus depend on each other: `toFileName` and
 * the extension form a path, while `fromFileName` and `getEntryName` undo it. Failures are logged
 * and show only as absent results. On tvOS nothing is written or read.
 */
import {Log} from '@/foundation/core/log';
import {isTVOS} from '@/foundation/platform';
import {fileSystem, type DirectoryItem, type FileSystem} from '@/platform/files';
import {fromFileName, getExtension, toFileName} from './fileNames';
import type {Files, FilesSource} from './FilesSource';
import type {RemovePredicate} from './RemovePredicates';

const TAG = 'FilesStorage';

const getLocalUrl = (path: string) => `file://${path}`;

function getEntryName(fileName: string): string {
  // For `abc.png` the last piece is cut off and `abc` is decoded. A name without a dot is used
  // whole, since cutting its only piece would leave nothing.
  const pieces = fileName.split('.');
  return fromFileName((pieces.length > 1 ? pieces.slice(0, -1) : pieces).join(''));
}

/** Keeps copies of remote files in a folder of the documents directory, one folder inside it for each namespace. */
export class FilesStorage implements FilesSource {
  constructor(
    private readonly tag: string,
    private readonly system: FileSystem = fileSystem,
  ) {}

  getTagDirectoryPath(): string {
    return `${this.system.documentsDirectory}/${this.tag}`;
  }

  async downloadFiles(namespace: string, files: Files): Promise<Files> {
    // The remote addresses are handed back as if they were local ones.
    if (isTVOS) return files;
    const entries = Object.entries(files);
    if (!entries.length) {
      Log.debug(TAG, 'There are no files to download');
      return {};
    }

    const directory = `${this.getTagDirectoryPath()}/${toFileName(namespace)}`;
    try {
      if (!(await this.system.exists(directory))) {
        Log.debug(TAG, `Creating directory "${directory}" for ${namespace} namespace`);
        await this.system.mkdir(directory);
      }
    } catch (error) {
      Log.error(TAG, `Failed to create directory "${directory}" for ${namespace} namespace`, error);
      // Without a folder no download can succeed, so all files count as not fetched.
      return {};
    }

    // Downloads run side by side, and each turns its own failure into an empty list; a rejection
    // would make `Promise.all` lose the others too. With the first of two failing, `flat` turns
    // `[[], [pair]]` into `[pair]`.
    const downloads = entries.map(async ([name, url]): Promise<[string, string][]> => {
      const path = `${directory}/${toFileName(name)}${getExtension(url)}`;
      try {
        Log.debug(TAG, `Downloading file ${name} from "${url}" to "${path}"`);
        await this.system.downloadFile(url, path);
        Log.debug(TAG, `Downloaded file ${name} from "${url}" to "${path}"`);
        return [[name, getLocalUrl(path)]];
      } catch (error) {
        Log.error(TAG, `Failed to download file ${name} from "${url}" to "${path}"`, error);
        return [];
      }
    });
    return Object.fromEntries((await Promise.all(downloads)).flat());
  }

  /**
   * One folder that cannot be read empties the whole result, unlike a single failed download.
   */
  async readNamespaces(): Promise<Record<string, Files>> {
    try {
      const folders = (await this.readTagDirectory()).filter(({isDirectory}) => isDirectory);
      const namespaces = folders.map(async ({name, path}): Promise<[string, Files]> => {
        const files = (await this.system.readDir(path)).filter(({isDirectory}) => !isDirectory);
        const entries = files.map(file => [getEntryName(file.name), getLocalUrl(file.path)]);
        return [fromFileName(name), Object.fromEntries(entries)];
      });
      return Object.fromEntries(await Promise.all(namespaces));
    } catch (error) {
      Log.error(TAG, 'Failed to read namespaces - got error', error);
      return {};
    }
  }

  async removeNamespaces(predicate: RemovePredicate, names: string[] = []): Promise<string[]> {
    let items: DirectoryItem[];
    try {
      items = await this.readTagDirectory();
    } catch (error) {
      Log.error(TAG, 'Failed to read namespaces - got error', error);
      return [];
    }
    // The predicate receives the decoded name, the same form that callers use. Only names whose
    // removal succeeded are returned; a failed one is logged and does not hold up the others.
    const removals = items.map(async (item): Promise<string[]> => {
      const name = fromFileName(item.name);
      if (!predicate(names, name)) return [];
      try {
        Log.debug(TAG, `Removing namespace ${name} from "${item.path}"`);
        await this.system.unlink(item.path);
        Log.debug(TAG, `Removed namespace ${name} from "${item.path}"`);
        return [name];
      } catch (error) {
        Log.error(TAG, `Failed to remove namespace ${name} from "${item.path}"`, error);
        return [];
      }
    });
    return (await Promise.all(removals)).flat();
  }

  private async readTagDirectory(): Promise<DirectoryItem[]> {
    const directory = this.getTagDirectoryPath();
    // A folder that does not exist yet counts as empty instead of failing in `readDir`.
    return !isTVOS && (await this.system.exists(directory)) ? this.system.readDir(directory) : [];
  }
}
