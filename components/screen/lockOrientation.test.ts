/*
 * Checks which orientation locks are called, and in what order, while a device turns. The native
 * calls are replaced by a recorder, and turns are simulated through device events.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {deviceEvents} from '@/platform/deviceEvents';
import {Orientation} from '@/platform/orientation';
import {lockOrientation} from './lockOrientation';

const locks = [
  'lockToPortrait',
  'lockToLandscapeLeft',
  'lockToLandscapeRight',
  'unlockAllOrientations',
] as const;
afterEach(() => void vi.restoreAllMocks());

it.each([
  ['portrait', undefined, ['lockToPortrait']],
  ['landscape', undefined, ['lockToLandscapeLeft', 'lockToLandscapeRight']],
  ['all', undefined, ['unlockAllOrientations']],
  ['all', 'portrait', ['lockToPortrait', 'unlockAllOrientations', 'unlockAllOrientations']],
] as const)(
  'holds a screen that allows %s and begins in %s while the device turns',
  (allowed, initial, expected) => {
    // Shared by the four spies, so it shows the order across different locks.
    const calls: string[] = [];
    for (const lock of locks) vi.spyOn(Orientation, lock).mockImplementation(() => void calls.push(lock));
    vi.spyOn(Orientation, 'getDeviceOrientation').mockImplementation(answer => answer('PORTRAIT'));
    const turn = (orientation: string) => deviceEvents.emit('deviceOrientationDidChange', orientation);
    const stop = lockOrientation(allowed, initial);
    // For landscape, the start gives left and this turn right, while UNKNOWN adds nothing. The
    // turn after stop must leave no trace in any row.
    turn('LANDSCAPE-RIGHT');
    turn('UNKNOWN');
    stop();
    turn('LANDSCAPE-LEFT');
    expect(calls).toEqual(expected);
  },
);
