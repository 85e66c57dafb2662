import {Log} from '@/foundation/core/log';

const TAG = 'Profiler';
const loadTime = Date.now();

interface Profile {
  start: number;
  /** When the last entry was written. */
  modify?: number;
}

const profiles = new Map<string, Profile>();

/** Timing marks of long operations, on the logger's profiler channel. */
export const Profiler = {
  /** Starts the profile of that tag, or starts it over. */
  start(tag: string, ...values: unknown[]): void {
    const now = Date.now();
    profiles.set(tag, {start: now});
    Log.profiler(TAG, 'start', tag, values, now - loadTime);
  },

  entry(tag: string, ...values: unknown[]): void {
    const now = Date.now();
    const profile = profiles.get(tag);
    if (!profile) {
      Log.profiler(TAG, 'end: no such profile', tag, values, now - loadTime);
      return;
    }
    const sincePrevious = profile.modify === undefined ? '' : now - profile.modify;
    profile.modify = now;
    Log.profiler(TAG, tag, values, now - loadTime, now - profile.start, sincePrevious);
  },

  /** Marks out code that serves profiling alone. */
  add(register: () => void): void {
    register();
  },
};
