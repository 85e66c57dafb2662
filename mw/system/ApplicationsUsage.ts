import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import type {NativeApplication} from '@/foundation/device';
import {asyncStorage, AsyncStorageType} from '@/foundation/storage';

const TAG = 'System';
const storageKey = 'AppsLastUsageData';

/** Stand before all others until the user has opened an application. */
const wellKnownPackages: ReadonlyMap<string, number> = new Map([
  ['com.android.vending', 5],
  ['com.google.android.videos', 4],
  ['com.google.android.youtube.tv', 3],
  ['com.google.android.youtube.tvmusic', 2],
  ['com.google.android.play.games', 1],
]);

/** An unreadable text counts as none: it must not keep the application from starting. */
function parseUsage(text: string): [string, number][] {
  try {
    const usage: unknown = JSON.parse(text);
    if (typeof usage !== 'object' || usage === null) return [];
    return Object.entries(usage).filter((entry): entry is [string, number] => typeof entry[1] === 'number');
  } catch (error) {
    Log.warn(TAG, 'Apps last usage data is unreadable', error);
    return [];
  }
}

/** When the device's applications were last opened from here, in seconds since the epoch. */
export class ApplicationsUsage {
  private lastUsage = new Map<string, number>();

  async load(): Promise<void> {
    const stored = (await asyncStorage.getVolatileItem(storageKey)) ?? (await this.migrate());
    this.lastUsage = new Map(stored ? parseUsage(stored) : []);
  }

  record(packageName: string): void {
    this.lastUsage.set(packageName, Math.floor(DateUtils.getSeconds(new Date())));
    const save = asyncStorage.setVolatileItem(storageKey, JSON.stringify(Object.fromEntries(this.lastUsage)));
    save.catch((error: unknown) => Log.warn(TAG, 'Apps last usage data could not be saved', error));
  }

  /** The most recently used first. */
  sort(applications: readonly NativeApplication[]): NativeApplication[] {
    return [...applications].sort((a, b) => this.getWeight(b) - this.getWeight(a));
  }

  private getWeight({packageName}: NativeApplication): number {
    return this.lastUsage.get(packageName) ?? wellKnownPackages.get(packageName) ?? 0;
  }

  /** Earlier versions kept it in the secure tier. */
  private async migrate(): Promise<string | null> {
    try {
      const from = AsyncStorageType.Secure;
      const migration = await asyncStorage.migrate(storageKey, {from, to: AsyncStorageType.Volatile});
      const data = migration?.data ?? null;
      if (data) Log.info(TAG, 'Got apps last usage data from migration', data);
      return data;
    } catch (error) {
      Log.error(TAG, 'Apps last usage data migration failed', error);
      return null;
    }
  }
}
