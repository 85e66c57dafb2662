import type {RemovePredicate} from './RemovePredicates';

/** Entry name to address. */
export type Files = Record<string, string>;

/** Where the caches get their files from: copies on the device, or the platform's own image cache. */
export interface FilesSource {
  /** The local addresses of the files that could be fetched. */
  downloadFiles(namespace: string, files: Files): Promise<Files>;
  readNamespaces(): Promise<Record<string, Files>>;
  /** The namespaces removed. */
  removeNamespaces(predicate: RemovePredicate, names?: string[]): Promise<string[]>;
}
