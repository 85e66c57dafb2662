/*
 * Prefetches all images of a set at once and answers with those that succeeded, each name still
 * pointing at its remote address. Nothing is recorded between calls, so there are no namespaces to
 * read or remove.
 */
import {Image} from 'react-native';
import {Log} from '@/foundation/core/log';
import type {Files, FilesSource} from './FilesSource';

const TAG = 'FilesStorage';

/** Where files are not kept: fills the platform's image cache and keeps the remote addresses. */
export class PrefetchImages implements FilesSource {
  async downloadFiles(_namespace: string, files: Files): Promise<Files> {
    const fetches = Object.entries(files).map(async ([name, url]): Promise<[string, string][]> => {
      try {
        Log.debug(TAG, `Fetching image ${name} from "${url}"`);
        await Image.prefetch(url);
        Log.debug(TAG, `Fetched image ${name} from "${url}"`);
        return [[name, url]];
      } catch (error) {
        Log.error(TAG, `Failed to fetch image ${name} from "${url}"`, error);
        // The empty list vanishes in flat() below, so a failed image costs only its own entry.
        return [];
      }
    });
    return Object.fromEntries((await Promise.all(fetches)).flat());
  }

  async readNamespaces(): Promise<Record<string, Files>> {
    return {};
  }

  async removeNamespaces(): Promise<string[]> {
    Log.warn(TAG, 'PrefetchImages storage does not support removing namespaces.');
    return [];
  }
}
