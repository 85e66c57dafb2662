import {Log} from '@/foundation/core/log';
import {asyncStorage, AsyncStorageType} from '@/foundation/storage';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';

const TAG = 'CMS';

/** The look that was last applied. */
export const cachedStylingKey = 'cachedStyling';
/** A look that was fetched, by revision. */
export const stylingKey = (revision: number): string => `styling-${revision}`;

/** A logout leaves what must outlive it in the secure tier. */
async function migrateFromSecureTier(key: string): Promise<string | null> {
  try {
    const migration = await asyncStorage.migrate(key, {
      from: AsyncStorageType.Secure,
      to: AsyncStorageType.Persistent,
    });
    if (!migration?.data) return null;
    await migration.dataMove;
    Log.info(TAG, `Got styling ${key} from migration`, migration.data);
    return migration.data;
  } catch (error) {
    Log.error(TAG, `Styling ${key} data migration failed`, error);
    return null;
  }
}

/** Fails when what is stored cannot be read. */
export async function readStyling(key: string): Promise<StylingRecord | null> {
  const text = (await asyncStorage.getPersistentItem(key)) || (await migrateFromSecureTier(key));
  return text ? (JSON.parse(text) as StylingRecord) : null;
}

export const writeStyling = (key: string, styling: StylingRecord): Promise<void> =>
  asyncStorage.setPersistentItem(key, JSON.stringify(styling));
