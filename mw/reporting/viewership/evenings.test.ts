import {afterEach, beforeAll, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {dice} from '@/operator/catalogue/dice';
import {ReportedEvening} from '../testing/ReportedEvening';

// Operators pay for rights by these reports. Random evenings of a household are held against them: each second that
// played is reported once, under its programme, channel and profile, and nothing else is. HISTORIES says how many are
// played, SEED which ones.
const count = Number(process.env['HISTORIES'] ?? 200);
const firstSeed = process.env['SEED'] ?? '1';

// They are loaded when first needed, and no fake clock waits for that.
beforeAll(() =>
  Promise.all([
    import('@/mw/playback/players/VODPlayer'),
    import('@/mw/playback/players/LivePlayer'),
    import('@/mw/playback/players/NPVRPlayer'),
    import('@/mw/playback/players/RollingBufferTSTVPlayer'),
  ]),
);
beforeEach(() => {
  vi.useFakeTimers({now: Date.UTC(2030, 0, 1, 20)});
  for (const level of ['debug', 'info', 'warn', 'error', 'ta'] as const)
    vi.spyOn(Log, level).mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

let secondsPlayed = 0;

async function spend(seed: string): Promise<string | undefined> {
  vi.setSystemTime(Date.UTC(2030, 0, 1, 20));
  const chance = dice(seed);
  const evening = new ReportedEvening();
  for (let step = 0; step < 20; step++) await evening.step(chance);
  const faults = await evening.findFaults();
  secondsPlayed += evening.secondsPlayed;
  vi.clearAllTimers();
  // They remember every call.
  vi.clearAllMocks();
  return faults.length > 0 ? [seed, ...evening.events, ...faults].join('\n') : undefined;
}

it(`agrees with what was watched, on ${count} evenings`, {timeout: 3_600_000}, async () => {
  const failed: string[] = [];
  for (let index = 0; index < count && failed.length < 3; index++) {
    const failure = await spend(`${firstSeed}-${index}`);
    if (failure) failed.push(failure);
  }
  expect(failed.join('\n\n')).toBe('');
  // Else there was nothing to compare.
  expect(secondsPlayed).toBeGreaterThan(count * 500);
});

it('tells nothing of a film that was left before its stream was there', async () => {
  const evening = new ReportedEvening();
  evening.play(evening.film, 200);
  await evening.pass(0.03);
  evening.play(evening.sport);
  await evening.pass(20);
  expect(await evening.findFaults()).toEqual([]);
});
