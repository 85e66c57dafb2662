/*
 * Answers requests for files from copies already known and has a source fetch the rest. Entries
 * live in memory by namespace and name; storage holds only the revision, and `initialize` rebuilds
 * the entries from what the source finds. It therefore has to finish before lookups can benefit
 * from earlier copies. Additions and removals save the revision again.
 */
import {Log} from '@/foundation/core/log';
import {Storage} from '@/foundation/storage';
import type {Files, FilesSource} from './FilesSource';
import {RemovePredicates, type RemovePredicate} from './RemovePredicates';

const TAG = 'FilesCache';

interface Revision {
  majorRevision: number;
  minorRevision: number;
}

/**
 * Together with the owner's minor revision it decides whether old copies are kept: with 1.1
 * current, a stored 1.0 has them removed.
 */
const majorRevision = 1;

/** Which remote file has which local copy. Copies of another revision are thrown away at the start. */
export class FilesCache {
  private namespaces = new Map<string, Files>();
  private readonly metadata: Storage<Revision>;

  constructor(
    tag: string,
    private readonly minorRevision: number,
    private readonly source: FilesSource,
  ) {
    this.metadata = new Storage<Revision>(tag);
  }

  /**
   * Does not reject: a failure is logged and the cache goes on with the entries it has.
   */
  async initialize(): Promise<void> {
    try {
      const stored = await this.metadata.get();
      if (!stored) {
        Log.debug(TAG, 'There is no saved metadata');
        return;
      }
      const namespaces = await this.source.readNamespaces();
      const revision = `${stored.majorRevision}.${stored.minorRevision}`;
      const names = Object.keys(namespaces);
      if (stored.majorRevision === majorRevision && stored.minorRevision === this.minorRevision) {
        Log.info(TAG, `Loaded entries with revision ${revision} with ${names.length} namespaces`);
        this.namespaces = new Map(Object.entries(namespaces));
        return;
      }
      const current = `${majorRevision}.${this.minorRevision}`;
      Log.warn(
        TAG,
        `Found entries with mismatching revision ${revision} (current revision is ${current}) - removing them`,
      );
      this.namespaces.clear();
      // When this save fails, control passes to `catch` and the removal below is not attempted.
      await this.saveMetadata();
      await this.source.removeNamespaces(RemovePredicates.Matching, names);
    } catch (error) {
      Log.error(TAG, 'Failed to load the entries', error);
    }
  }

  /** Forgets the entries; the copies stay for the next start. */
  async uninitialize(): Promise<void> {
    this.namespaces.clear();
  }

  /** Rejects when what was fetched cannot be noted down. */
  async getFiles(namespace: string, files: Files): Promise<Files> {
    const {foundFiles, missingFiles} = await this.findFiles(namespace, files);
    // If `a` is known and `b` is not, only `b` goes to the source; should it fail to arrive, the
    // result holds `a` alone.
    const downloadedFiles = await this.source.downloadFiles(namespace, missingFiles);
    await this.addEntriesForFiles(namespace, downloadedFiles);
    return {...foundFiles, ...downloadedFiles};
  }

  /**
   * Matches by name only, so a known name returns its old copy even when the remote address
   * differs. Names have to change with the content.
   */
  async findFiles(namespace: string, files: Files): Promise<{foundFiles: Files; missingFiles: Files}> {
    // A map, unlike a plain object, does not answer inherited names such as `constructor`.
    const entries = new Map(Object.entries(this.namespaces.get(namespace) ?? {}));
    const found: [string, string][] = [];
    const missing: [string, string][] = [];
    for (const [name, remoteUrl] of Object.entries(files)) {
      const localUrl = entries.get(name);
      Log.debug(TAG, `${localUrl ? 'Found' : 'Missing'} entry ${name} in ${namespace} namespace`);
      if (localUrl) found.push([name, localUrl]);
      else missing.push([name, remoteUrl]);
    }
    return {foundFiles: Object.fromEntries(found), missingFiles: Object.fromEntries(missing)};
  }

  async addEntriesForFiles(namespace: string, localUrls: Files): Promise<void> {
    const names = Object.keys(localUrls);
    if (!names.length) return;
    for (const name of names) Log.debug(TAG, `Adding entry ${name} to ${namespace} namespace`);
    // New addresses replace those of the same name, and the other entries of the namespace stay.
    // They remain in memory even if the save then rejects.
    this.namespaces.set(namespace, {...this.namespaces.get(namespace), ...localUrls});
    await this.saveMetadata();
  }

  /**
   * Returns what the source reports as removed, which may differ from the entries dropped here.
   */
  async removeNamespaces(predicate: RemovePredicate, names: string[] = []): Promise<string[]> {
    for (const namespace of this.namespaces.keys()) {
      if (predicate(names, namespace)) this.namespaces.delete(namespace);
    }
    await this.saveMetadata();
    return this.source.removeNamespaces(predicate, names);
  }

  private async saveMetadata(): Promise<void> {
    try {
      await this.metadata.save({majorRevision, minorRevision: this.minorRevision});
      Log.debug(TAG, 'Saved metadata');
    } catch (error) {
      Log.error(TAG, 'Failed to save metadata - got error', error);
      throw error;
    }
  }
}
