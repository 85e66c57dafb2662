/*
 * Checks that the guide bundles its questions about what sells and what records its events, and
 * which event it finds on air. The cache's `getEPG` is replaced and answers with the same two
 * events whatever the window, while the update managers run on a fake clock. That is why the tests
 * move the clock on by a second before they look at the calls.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {PPVEventState} from '@/mw/bo-proxy/bo/BOAdapter';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {EPG, EPGEvent} from './EPG';

const hour = 3_600_000;
const channel = Object.assign(new ChannelObject('c', 'C', 'C', 1), {
  isPPV: true,
  isNetworkRecordingAllowed: true,
});
/**
 * Lasts one hour, with the start in hours since the epoch. What is sold cannot be recorded and the
 * other way round, so each kind of update concerns exactly one of the two events.
 */
const createEvent = (id: string, start: number, isPPV: boolean) => {
  const event = new EventObject(id, id, undefined, new Date(start * hour), new Date((start + 1) * hour), 'c');
  return Object.assign(event, {isPPV, customProperties: {isNetworkRecordingAllowed: !isPPV}});
};
const events = [createEvent('sold', 0, true), createEvent('free', 1, false)];
const params = {channels: [channel], startTime: new Date(0), endTime: new Date(2 * hour)};

const getPPVEventsState = vi.fn<(events: EventObject[]) => Promise<PPVEventState[]>>();
const updateEventsRecordingsState = vi.fn(async () => {});
let epg: EPG;
let refreshed: string[][];

beforeEach(() => {
  vi.useFakeTimers({now: 0});
  vi.clearAllMocks();
  // The answer also names an event that nobody asked for; it must not turn up among the refreshed
  // ones.
  getPPVEventsState.mockReset().mockResolvedValue([
    {id: 'sold', products: [new ProductObject('p')]},
    {id: 'other', products: []},
  ]);
  setBoProxy(fake<BOProxy>({bo: {getPPVEventsState}}));
  installMw({
    catalog: {getChannelById: () => channel},
    configuration: {isNPVRPossible: true},
    pvr: {updateEventsRecordingsState},
  });
  epg = new EPG();
  // The spy belongs to this cache object, so it no longer applies once `initializeCache` has put
  // another in its place.
  vi.spyOn(epg.epgCache, 'getEPG').mockImplementation(async () => new Map([['c', events]]));
  refreshed = [];
  epg.on(EPGEvent.PPVEventsStateRefreshed, updated => refreshed.push(updated.map(({id}) => id)));
});
afterEach(() => {
  epg.uninitializeCache();
  vi.useRealTimers();
});

it('asks once a second for what sells the events, and again only when the answer is old', async () => {
  await Promise.all([epg.getEPG(params), epg.getEPG(params), epg.getEPG(params)]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(getPPVEventsState.mock.calls).toEqual([[[events[0]]]]);
  expect(events[0]?.products?.[0]?.id).toBe('p');
  await epg.getEPG(params);
  await vi.advanceTimersByTimeAsync(3000);
  // The request made at 1 s is still served by the first answer, yet the listeners are told a
  // second time.
  expect([getPPVEventsState.mock.calls.length, refreshed]).toEqual([1, [['sold'], ['sold']]]);
  getPPVEventsState.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await epg.getEPG(params);
  await vi.advanceTimersByTimeAsync(1000);
  // At 4 s the answer is too old. The new call fails, but `getEPG` does not, and the listeners
  // receive an empty list.
  expect([getPPVEventsState.mock.calls.length, refreshed.at(-1)]).toEqual([2, []]);
});

it('goes on telling of them after a change of the cache', async () => {
  epg.uninitializeCache();
  epg.initializeCache();
  epg.eventPPVUpdateManager.requestUpdate(events.slice(0, 1));
  await vi.advanceTimersByTimeAsync(1000);
  // Exactly one report: the subscription has outlived the change and was not made twice.
  expect(refreshed).toEqual([['sold']]);
});

it('finds out what is recorded, for events that can be recorded and callers that show it', async () => {
  await epg.getEPG(params);
  await vi.advanceTimersByTimeAsync(1000);
  expect(updateEventsRecordingsState).not.toHaveBeenCalled();
  await Promise.all([1, 2].map(() => epg.getEPG({...params, includeIsRecorded: true})));
  await vi.advanceTimersByTimeAsync(1000);
  // Two callers within the same second lead to one call that names the event once.
  expect(updateEventsRecordingsState.mock.calls).toEqual([[[events[1]]]]);
});

it('finds the event on air: at an end the next one', async () => {
  // Both events touch this moment: `sold` ends and `free` begins.
  expect(await epg.getEvent(channel, new Date(hour))).toBe(events[1]);
  await expect(epg.getEvent(channel, new Date(2 * hour))).rejects.toMatchObject({
    type: ErrorType.EPGEventNotFound,
  });
  // Whoever watches a bought programme loses it to an empty guide, not to one that cannot be read.
  vi.spyOn(epg.epgCache, 'getEPG').mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await expect(epg.getEvent(channel, new Date(hour))).rejects.toMatchObject({type: ErrorType.BOServerError});
  const virtual = Object.assign(new ChannelObject('v', 'V', 'V', 2), {isVirtual: true});
  await expect(epg.getEvent(virtual, new Date())).rejects.toMatchObject({
    type: ErrorType.InvalidParameter,
    message: 'Channel is virtual, no events available',
  });
});
