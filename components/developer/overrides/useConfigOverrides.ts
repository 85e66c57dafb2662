/*
 * Pairs each leaf of the running configuration with its stored override, and offers functions to
 * set or remove one. A change reads the stored overrides afresh, saves the changed tree, adjusts
 * the set of restored keys and then calls the updater. A failure before the updater is logged and
 * skips the remaining steps.
 */
import {useMemo, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useAsyncUpdater} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {
  describeValue,
  flatten,
  getFieldPath,
  withoutOverride,
  withOverride,
  type ConfigEntry,
} from './configEntries';

/** Outlives the screen: a removed override stays in force until the next start. */
const restoredKeys = new Set<string>();

const logFailure = (error: unknown) =>
  Log.error('SettingsZvfdOverride', 'Could not reach the overrides', error);
const readOverrides = async () => (await mw.configuration.getDevConfig()) ?? {};
/**
 * Leaves of one field share this key: 'UI.Languages[0]' and 'UI.Languages[1]' both give
 * 'UI.Languages', matching the unit in which overrides are stored and removed.
 */
const toFieldKey = ({path}: ConfigEntry) => getFieldPath(path).join('.');

// An empty list that was stored comes back as another one.
const isSame = (a: unknown, b: unknown) =>
  a === b || (typeof a === 'object' && describeValue('', a) === describeValue('', b));

/** The entries of the running configuration, each with what is stored for the next start. */
export function useConfigOverrides() {
  const [effective] = useState(() => flatten(mw.configuration.getConfig()));
  const {state: overrides, update} = useAsyncUpdater(readOverrides, logFailure);

  const entries = useMemo(() => {
    // Overrides that are still undefined flatten to an empty list, so nothing counts as stored
    // then.
    const stored = new Map(flatten(overrides).map(({key, value}) => [key, value]));
    return effective.map(entry => {
      const override = stored.get(entry.key);
      const isStored = override !== undefined;
      const overridden = isStored && isSame(override, entry.value);
      // A stored value is pending while it differs from the running one. With nothing stored, a
      // field is pending if its override was removed since the start.
      const pending = isStored ? !overridden : restoredKeys.has(toFieldKey(entry));
      return {...entry, override, isStored, overridden, pending};
    });
  }, [effective, overrides]);

  // `onStored` runs only after a successful save, so a failed one leaves the restored keys as they
  // were.
  const store = (
    change: (stored: Record<string, unknown>) => Record<string, unknown>,
    onStored: () => unknown,
  ) =>
    void readOverrides()
      .then(stored => mw.configuration.saveDevConfig(change(stored)))
      .then(onStored)
      .then(update, logFailure);

  return {
    entries,
    override: (entry: ConfigEntry, value: unknown) =>
      store(
        stored => withOverride(stored, mw.configuration.getConfig(), entry.path, value),
        () => restoredKeys.delete(toFieldKey(entry)),
      ),
    restore: (entry: ConfigEntry) =>
      store(
        stored => withoutOverride(stored, entry.path),
        () => restoredKeys.add(toFieldKey(entry)),
      ),
  };
}
