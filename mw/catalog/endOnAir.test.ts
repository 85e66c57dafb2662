/*
 * Checks which programme counts as being on when the guide has holes, above all around midnight,
 * where two separately requested parts meet. Each test describes a small guide in seconds from
 * midnight, and a fake back office serves it while noting the windows it was asked for. Clock and
 * catalogue are set up afresh before each test.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {Catalog} from './Catalog';
import {isOnAir} from './endOnAir';
import {epgSettings} from './testing/epgSettings';

/** Where two parts of the guide meet. */
const midnight = new Date(2027, 0, 16).getTime();
const at = (seconds: number) => new Date(midnight + seconds * 1000);
const hour = 3600;

let catalog: Catalog;
let channel: ChannelObject;
let guide: EventObject[];
let requests: string[];

beforeEach(() => {
  vi.useFakeTimers({now: midnight});
  requests = [];
  channel = new ChannelObject('c', 'C', 'C', 1);
  // Every id leads to the one channel, so no lineup has to be loaded.
  catalog = Object.assign(new Catalog(), {getChannelById: () => channel});
  installMw({
    catalog,
    configuration: {
      ...epgSettings,
      isNPVRPossible: false,
    },
  });
  const getEPG = async ({startTime, endTime}: EPGRequest) => {
    // Notes the window by its local hours, so a request from midnight to six reads 0-6.
    requests.push(`${startTime.getHours()}-${endTime.getHours()}`);
    // Answers like a real guide: whatever overlaps the window, including programmes that cross its
    // edge.
    return new Map([['c', guide.filter(({start, end}) => end > startTime && start < endTime)]]);
  };
  setBoProxy(fake<BOProxy>({bo: {getEPG}}));
  return () => vi.useRealTimers();
});

/** By their letters: from and to in seconds from midnight. */
const broadcast = (programmes: Record<string, [from: number, to: number]>) => {
  guide = Object.entries(programmes).map(
    ([id, [from, to]]) => new EventObject(id, id, undefined, at(from), at(to), 'c'),
  );
};
/**
 * Turns a failure into the name of its error type, so that answers and errors can be compared in
 * one list.
 */
const nameOf = (answer: Promise<EventObject>) =>
  answer.then(
    ({id}) => id,
    (error: {type: ErrorType}) => ErrorType[error.type] ?? String(error),
  );

const getEvent = (seconds: number) => nameOf(catalog.getEvent(channel, at(seconds)));

it.each([
  [1, ['a', 'b', 'a']],
  [299, ['a', 'b', 'a']],
  [300, ['EPGEventNotFound', 'EPGEventNotFound', 'EPGEventNotFound']],
])('a hole of %d s: what is on, what follows, what was before', async (hole, expected) => {
  // The hole is centred on midnight: 299 seconds leave a ending at -149.5 and b starting at 149.5.
  // That is just under the limit of five minutes, which 300 seconds reach.
  broadcast({a: [-hour, -hole / 2], b: [hole / 2, hour]});
  const [a, b] = guide;
  if (!a || !b) return expect.unreachable();
  const answers = [catalog.getEvent(channel, at(0)), catalog.getNextEvent(a), catalog.getPreviousEvent(b)];
  // These answers must come before isOnAir is asked, since that looks only at the parts of the
  // guide already loaded.
  expect(await Promise.all(answers.map(nameOf))).toEqual(expected);
  expect([isOnAir(a), isOnAir(b)]).toEqual([expected[0] === 'a', false]);
  // From the start of b the hole is over, so a is off the air however short the hole was.
  vi.setSystemTime(b.start);
  expect([isOnAir(a), isOnAir(b)]).toEqual([false, true]);
});

it.each<[what: string, programmes: Parameters<typeof broadcast>[0], second: number, shown: string]>([
  ['in any order', {b: [0, hour], a: [-hour, -60]}, -30, 'a'],
  ['under one that is still on', {a: [-hour, -60], long: [-2 * hour, 30], b: [60, hour]}, -30, 'long'],
  ['after that', {a: [-hour, -60], long: [-2 * hour, 30], b: [60, hour]}, 45, 'long'],
  ['where the guide ends', {a: [-hour, -60]}, -30, 'EPGEventNotFound'],
])('a hole %s', async (_what, programmes, second, shown) => {
  broadcast(programmes);
  // In the third case long ends at 30 and b starts at 60, so the hole of 30 seconds belongs to
  // long at second 45. The earlier a gains nothing, because long was already running when it
  // ended.
  expect(await getEvent(second)).toBe(shown);
});

it('reads what lies beyond midnight only for a short hole, and once', async () => {
  broadcast({a: [-hour, -1], b: [60, hour], c: [2 * hour, 3 * hour]});
  // The hole after b lasts an hour, so the second question fails without a further request.
  expect([await getEvent(60), await getEvent(hour), requests]).toEqual(['b', 'EPGEventNotFound', ['0-6']]);
  // Second 30 lies in the short hole before b, and what came before it is beyond midnight: one
  // more part is read. Second 31 then needs no request.
  expect([await getEvent(30), await getEvent(31), requests]).toEqual(['a', 'a', ['0-6', '18-0']]);
});
