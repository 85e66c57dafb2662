/*
 * Imitates a file system with a set of folder paths and a map from file path to source address.
 * Listing and removal compare path texts, so a path needs `/` between its parts and none at its
 * end. A download needs its folder to be there, so `mkdir` comes first.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {DirectoryItem, FileSystem} from '../FileSystem';

/** Keeps for each path the address that its content came from. */
export class MemoryFileSystem implements FileSystem {
  documentsDirectory = '/documents';
  bundleDirectory = '/bundle';
  readonly files = new Map<string, string>();
  private readonly folders = new Set<string>([this.documentsDirectory]);

  /** `isServed`: whether a server answers that address with a file. */
  constructor(private readonly isServed: (url: string) => boolean = () => true) {}

  async exists(path: string): Promise<boolean> {
    return this.folders.has(path) || this.files.has(path);
  }

  async mkdir(path: string): Promise<void> {
    const parent = path.slice(0, path.lastIndexOf('/'));
    // For /documents/a/b this makes /documents/a first; the recursion stops at a known folder or
    // at the empty parent of a top-level path.
    if (parent && !this.folders.has(parent)) await this.mkdir(parent);
    this.folders.add(path);
  }

  async readDir(path: string): Promise<DirectoryItem[]> {
    // Direct children only: in /documents, the item /documents/a counts, but /documents/a/b does
    // not, because its rest `a/b` holds a slash.
    const inside = (item: string) =>
      item.startsWith(`${path}/`) && !item.slice(path.length + 1).includes('/');
    const list = (items: Iterable<string>, isDirectory: boolean) =>
      [...items].filter(inside).map(item => ({name: item.slice(path.length + 1), path: item, isDirectory}));
    return [...list(this.folders, true), ...list(this.files.keys(), false)];
  }

  async downloadFile(url: string, path: string): Promise<void> {
    const folder = path.slice(0, path.lastIndexOf('/'));
    if (!this.folders.has(folder)) throw new Error(ErrorType.UnknownError, `No folder ${folder}`);
    if (!this.isServed(url)) throw new Error(ErrorType.HttpNotFound, url);
    this.files.set(path, url);
  }

  async unlink(path: string): Promise<void> {
    // The added slash spares siblings: removing /documents/a leaves /documents/ab.
    const below = (item: string) => item === path || item.startsWith(`${path}/`);
    // A Map or Set may lose entries while it is being iterated; the remaining ones are still
    // visited.
    for (const file of this.files.keys()) if (below(file)) this.files.delete(file);
    for (const folder of this.folders) if (below(folder)) this.folders.delete(folder);
  }
}
