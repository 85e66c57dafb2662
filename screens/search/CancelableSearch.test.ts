/*
 * Checks CancelableSearch against promises that the tests settle by hand, under fake timers. The
 * service in setUp records a run for each search that is really sent, so runs[0] and runs[1] count
 * requests and not calls. A typical test lets the delay pass, settles some promises and pauses
 * again before it looks at the state, because answers are handled asynchronously.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {SearchSource, UIEvent} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {CancelableSearch} from './CancelableSearch';

/**
 * Passes for a ChannelObject by its prototype, but the constructor has not run and set no fields.
 */
const item: MediaObject = Object.create(ChannelObject.prototype);
const request = (phrase: string) => ({phrase, sources: [SearchSource.Vod, SearchSource.Channel]});
const createRun = (phrase: string) => ({
  phrase,
  vod: createPromise<MediaObject[]>(),
  channel: createPromise<MediaObject[]>(),
});

function setUp() {
  const runs: ReturnType<typeof createRun>[] = [];
  const report = vi.fn<(event: UIEvent, payload: object) => void>();
  const search = new CancelableSearch({
    report,
    search: ({phrase}) => {
      const run = createRun(phrase);
      runs.push(run);
      // A source without a promise gets no request, so reel never turns up among the keys.
      return {vod: run.vod.promise, channel: run.channel.promise, reel: undefined};
    },
  });
  // Undefined while nothing has answered, but [] when the answers held nothing; the tests rely on
  // the difference.
  const getKeys = () =>
    search.getState().searchResultMap && [...(search.getState().searchResultMap?.keys() ?? [])];
  return {search, runs, report, getKeys, getEvents: () => report.mock.calls.map(([event]) => event)};
}

/**
 * As long as the delay in the class, so one pause sends a waiting search. The async variant also
 * lets promise callbacks run, which is why a pause follows the settling of promises too.
 */
const pause = () => vi.advanceTimersByTimeAsync(300);
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('sends the last phrase of a burst, and keeps the answers in the order of their arrival', async () => {
  const {search, runs, report, getKeys} = setUp();
  search.search(request('nigh'));
  search.search(request('night'));
  await pause();
  expect(runs.map(({phrase}) => phrase)).toEqual(['night']);
  expect(search.getState()).toMatchObject({searching: true, searchResultMap: undefined});

  // Vod stands first in the service's answer but channel resolves first, and the map follows the
  // arrival. One channel and two vod items make the 3 results reported.
  runs[0]?.channel.resolve([item]);
  runs[0]?.vod.resolve([item, item]);
  await pause();
  expect(getKeys()).toEqual(['channel', 'vod']);
  expect(search.getState().searching).toBe(false);
  expect(report).toHaveBeenLastCalledWith(UIEvent.SearchFinished, {
    searchParameters: request('night'),
    numberOfResults: 3,
  });
});

it('drops the late answers of a search that a newer one has replaced', async () => {
  const {search, runs, getKeys, getEvents} = setUp();
  for (const phrase of ['old', 'new']) {
    search.search(request(phrase));
    await pause();
  }
  runs[0]?.vod.resolve([item]);
  await pause();
  expect(getKeys()).toBeUndefined();
  expect(search.getState().searching).toBe(true);
  // A rejection is handled asynchronously, so the start of the new search is reported before the
  // end of the old one. Two cancelled requests give a single report, since Promise.all rejects
  // once.
  expect(getEvents()).toEqual([UIEvent.SearchStarted, UIEvent.SearchStarted, UIEvent.SearchCanceled]);
});

it('keeps waiting for the newer request of a key when the older one answers', async () => {
  const {search, runs} = setUp();
  for (const phrase of ['old', 'new']) {
    // Without clearing, both searches go on running, but the pending entry belongs to the newer
    // one.
    search.search(request(phrase), false);
    await pause();
  }
  runs[0]?.vod.resolve([item]);
  await pause();
  expect(search.getState().searchPendingPromises).toHaveProperty('vod');
});

it('offers another try when one source fails and the other finds nothing', async () => {
  const {search, runs, report, getKeys} = setUp();
  search.search(request('night'));
  await pause();
  runs[0]?.vod.reject(new Error(ErrorType.ParsingError));
  runs[0]?.channel.resolve([]);
  await pause();
  // The failure leaves the map undefined and the empty answer then creates it, hence [] and not
  // undefined.
  expect([getKeys(), search.getState().searching]).toEqual([[], false]);
  expect(report).toHaveBeenLastCalledWith(UIEvent.SearchFailed, {
    searchParameters: request('night'),
    errorType: ErrorType.ParsingError,
  });

  // A retry skips the delay, so the state changes at once and runs[1] exists without a pause.
  search.getState().retry?.();
  expect(search.getState()).toMatchObject({searching: true, retry: undefined});
  runs[1]?.vod.reject(new Error(ErrorType.ParsingError));
  runs[1]?.channel.resolve([item]);
  await pause();
  expect(getKeys()).toEqual(['channel']);
  // One source has failed again, but the map now has a size of 1, which rules out retry.
  expect(search.getState().retry).toBeUndefined();
});

it('offers no other try once a repeated search has found nothing', async () => {
  const {search, runs} = setUp();
  search.search(request('night'), false);
  await pause();
  runs[0]?.vod.reject(new Error(ErrorType.ParsingError));
  runs[0]?.channel.resolve([]);
  await pause();
  // The new attempt forgets the earlier failure, so two empty answers leave nothing to ask again.
  search.getState().retry?.();
  runs[1]?.vod.resolve([]);
  runs[1]?.channel.resolve([]);
  await pause();
  expect(search.getState()).toMatchObject({searching: false, retry: undefined});
});

it('keeps what the others have found while it asks a failed source again', async () => {
  const {search, runs, getKeys} = setUp();
  search.search(request('night'));
  await pause();
  runs[0]?.channel.resolve([item]);
  runs[0]?.vod.reject(new Error(ErrorType.BOServerError));
  await pause();
  expect(search.getState().retry).toBeUndefined();

  search.getState().repeat?.();
  // A passing failure brings no list, so the channel found in the first run stays under its key.
  runs[1]?.channel.reject(new Error(ErrorType.BOServerError));
  await pause();
  expect(getKeys()).toEqual(['channel']);
  runs[1]?.vod.resolve([item]);
  await pause();
  expect(getKeys()).toEqual(['channel', 'vod']);

  // Who shows the lists has nothing to draw anew.
  const {repeat, searchResultMap} = search.getState();
  repeat?.();
  runs[2]?.channel.resolve([item]);
  runs[2]?.vod.resolve([item]);
  await pause();
  expect(search.getState()).toMatchObject({searching: false, repeat: undefined});
  // Compares by identity: answers with the same ids must not produce a new map.
  expect(search.getState().searchResultMap).toBe(searchResultMap);
});

it('takes a refusal for an answer', async () => {
  const {search, runs, getKeys} = setUp();
  search.search(request('night'));
  await pause();
  runs[0]?.channel.resolve([]);
  // This error does not count as passing, so it acts like an empty list and no retry is offered.
  runs[0]?.vod.reject(new Error(ErrorType.HttpNotFound));
  await pause();
  expect([getKeys(), search.getState().retry]).toEqual([[], undefined]);
});

it('never sends a search that was cleared while it waited', async () => {
  const {search, runs} = setUp();
  search.search(request('night'));
  // Stops the timer itself, so the service is not called at all.
  search.clearSearch();
  await pause();
  expect(runs).toEqual([]);
});
