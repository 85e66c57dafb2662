/*
 * Checks the timing of repeated questions to a failing server: growing random pauses in the long
 * run, and an early new attempt once an outage is over. Fake timers move the clock, and the
 * network listener is caught by a spy so that the test can play a lost connection.
 */
import {afterEach, beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {networkInfo} from '@/foundation/device/networkInfo';
import {outages} from './outages';
import {Reattempts} from './Reattempts';

const follow = vi.spyOn(networkInfo, 'addEventListener').mockResolvedValue(() => {});

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

/** Asks until it is told to end; answers with the seconds at which it did. */
const failForever = () => {
  const started = Date.now();
  const times: number[] = [];
  const reattempts = new Reattempts();
  const ask = () => {
    times.push((Date.now() - started) / 1000);
    // Plans the next attempt from within the current one, as a client does whose request failed
    // again.
    reattempts.schedule(ask);
  };
  reattempts.schedule(ask);
  return {times, reattempts};
};

it('asks soon, then at growing pauses of up to a minute and a half, each client at times of its own', async () => {
  const clients = Array.from({length: 50}, failForever);
  await seconds(600);
  for (const {times, reattempts} of clients) {
    reattempts.end();
    expect(times[0]).toBeLessThanOrEqual(3);
    expect(times.length).toBeLessThan(25);
    // The first time has no predecessor and is measured from 0.
    expect(Math.max(...times.map((time, index) => time - (times[index - 1] ?? 0)))).toBeLessThanOrEqual(96);
  }
  // Rounded to tenths of a second, the first attempts must spread over more than 8 different
  // moments.
  expect(new Set(clients.map(({times}) => times[0]?.toFixed(1))).size).toBeGreaterThan(8);
  expect(vi.getTimerCount()).toBe(0);
});

it('asks again shortly after an outage, but a single failing service makes none', async () => {
  // A fixed middle value makes the pauses repeatable.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.5);
  onTestFinished(() => random.mockRestore());
  const {times, reattempts} = failForever();
  const picture = vi.fn();
  const pictures = new Reattempts();
  pictures.awaitServers(picture);
  await seconds(200);
  const isAskedWithin = async (count: number) => {
    const before = times.length;
    await seconds(count);
    return times.length > before;
  };

  // One second between failure and success is too short to count as an outage; the 11 seconds
  // further down are enough.
  outages.note(false);
  await seconds(1);
  outages.note(true);
  expect(await isAskedWithin(3)).toBe(false);
  expect(picture).not.toHaveBeenCalled();

  outages.note(false);
  await seconds(11);
  outages.note(true);
  expect(await isAskedWithin(3)).toBe(true);
  expect(picture).toHaveBeenCalledOnce();

  await seconds(200);
  // Has to be registered again, since the earlier call used up the first registration.
  pictures.awaitServers(picture);
  for (const isOnline of [false, true])
    follow.mock.lastCall?.[0]({isConnected: isOnline, isInternetReachable: isOnline});
  expect(await isAskedWithin(3)).toBe(true);
  expect(picture).toHaveBeenCalledTimes(2);
  reattempts.end();
  expect(vi.getTimerCount()).toBe(0);
});
