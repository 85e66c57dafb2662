import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import type {Wish} from '@/mw/playback/Wish';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {lookForNewLimits} from './newLimits';
import type {Profile} from './Profile';

const second = DateUtils.msInSec;
const minute = DateUtils.msInMin;
const main: {wish: Wish | undefined} = {wish: undefined};
const customer = {currentProfile: fake<Profile>({}), isAnonymous: false, readSettings: vi.fn()};
let day = 0;

beforeEach(() => {
  // What the test before has asked is long ago.
  vi.useFakeTimers({now: ++day * 24 * 60 * minute});
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(Log, 'warn').mockReturnValue();
  customer.readSettings.mockReset().mockResolvedValue(undefined);
  customer.isAnonymous = false;
  main.wish = undefined;
  installMw({customer, players: {main}});
});

const countIn = async (milliseconds: number): Promise<number> => {
  const before = customer.readSettings.mock.calls.length;
  await vi.advanceTimersByTimeAsync(milliseconds);
  return customer.readSettings.mock.calls.length - before;
};

it('looks at once, and once more after fast zaps', async () => {
  for (let zap = 0; zap < 5; zap++) {
    main.wish = fake<Wish>({});
    lookForNewLimits();
    await countIn(second / 2);
  }
  expect(customer.readSettings).toHaveBeenCalledOnce();
  expect(await countIn(5 * second)).toBe(1);
});

it('asks four times in an hour of one channel, and never while nothing plays', async () => {
  main.wish = fake<Wish>({});
  lookForNewLimits();
  expect(await countIn(60 * minute)).toBe(4);
  main.wish = undefined;
  expect(await countIn(600 * minute)).toBe(0);
});

it('asks again when the network is back', async () => {
  customer.readSettings.mockRejectedValueOnce(new Error(ErrorType.NetworkNoConnection));
  lookForNewLimits();
  expect(await countIn(5 * second)).toBe(1);
});

it('asks nobody for the limits of a guest', () => {
  customer.isAnonymous = true;
  lookForNewLimits();
  expect(customer.readSettings).not.toHaveBeenCalled();
});
