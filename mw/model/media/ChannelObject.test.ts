/*
 * Checks a channel's fallback name, its pay-per-view windows and its parental block. The clock is
 * frozen because the current windows are worked out from the present time, and the block tests
 * install a customer profile that the channel reads through the global middleware object.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {EntitlementState} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {ChannelObject} from './ChannelObject';
import {ProductObject} from './ProductObject';

const now = new Date('2026-07-09T12:00:00Z');
/**
 * Negative counts lie in the past, so a range from -1 to 1 is open now.
 */
const hours = (count: number) => new Date(now.getTime() + count * 3_600_000);

beforeEach(() => void vi.useFakeTimers({now}));
afterEach(() => void vi.useRealTimers());

const range = (id: string, start: number, end: number, entitlementState: EntitlementState) => ({
  start: hours(start),
  end: hours(end),
  product: Object.assign(new ProductObject(id), {entitlementState}),
});

it('is named by its number when it has no name', () => {
  expect(new ChannelObject('1', undefined, '', 7).name).toBe('7');
});

it('a pay-per-view channel plays within any entitled window, by the product whose window ends last', () => {
  const {Entitled, NotEntitled} = EntitlementState;
  const channel = new ChannelObject('1', 'One', 'One', 1);
  expect(channel.isAllowed()).toBe(true);
  channel.isPPV = true;
  // Without windows a pay-per-view channel is refused, not let through.
  expect(channel.isAllowed()).toBe(false);
  channel.ppvRanges = [
    range('over', -9, -1, Entitled),
    range('mine', -1, 1, Entitled),
    range('longest', -1, 3, NotEntitled),
    range('as long', -1, 3, Entitled),
  ];
  expect(channel.isAllowed()).toBe(true);
  // The window that ended at -1 is left out. Two end at +3, and the first of them stays because
  // only a later end replaces it, although its product is not entitled.
  expect(channel.getAllowingProduct()?.id).toBe('longest');
});

it.each([
  [undefined, false, true],
  [{isPCEnabled: true}, false, false],
  [{isPCEnabled: true}, true, true],
  [{isPCEnabled: false, protectAdultContent: false}, true, false],
])('for the profile %j a rated channel (adult: %s) is blocked: %s', (currentProfile, isAdult, blocked) => {
  installMw({customer: {currentProfile}});
  const channel = new ChannelObject('1', 'One', 'One', 1);
  channel.isAdult = isAdult;
  // The rating is there to be ignored: with parental control on, the second row expects no block
  // in spite of the minimum age of 18.
  channel.pcRatings = [{authority: 'A', value: 'R', minimumAge: 18}];
  expect(channel.isBlocked()).toBe(blocked);
});
