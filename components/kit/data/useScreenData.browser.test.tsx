/*
 * Checks when useScreenData reads, what it shows meanwhile and which answers it drops. Most tests
 * set what the server says, move a fake clock or a fake screen, and then look at the hook's result
 * and the number of reads. The later ones pass an extra function to the read, for parts that may
 * come late or not at all while the main answer is shown. Several end by unmounting and counting
 * timers, so that no repeated request outlives the hook.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {createPromise, delay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useScreenData} from './useScreenData';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Takes seconds, while the options maxAge and delay count in milliseconds. Promises settle along
 * the way, and act applies the renders.
 */
const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
const refused = new Error(ErrorType.BOServerError, 'refused');
const nothing = {data: undefined, error: undefined};

/** Each read answers what the server says at that moment. */
const open = (options: Parameters<typeof useScreenData<string>>[2] = {}) => {
  const server = {says: async (id: string) => id};
  const read = vi.fn((id: string) => server.says(id));
  const screen = makeScreen();
  const hook = renderHook((id: string) => useScreenData(() => read(id), [id], options), 'first', screen);
  return {server, read, screen, hook};
};

it('asks again for what could not be read until it is there, and keeps it through later failures', async () => {
  const {server, read, hook, screen} = open();
  server.says = () => Promise.reject(refused);
  hook.rerender('film');
  expect(hook.current).toMatchObject({...nothing, isLoading: true});
  await wait(15);
  // The error is shown once attempts have failed for a while, but isMissing stays false because a
  // server error says nothing about whether the film exists.
  expect(hook.current).toMatchObject({data: undefined, error: refused, isMissing: false, isLoading: false});
  // Bounds how often a failing server is asked; the read for the first id counts too.
  expect(read.mock.calls.length).toBeLessThan(8);
  server.says = async id => `${id} 1`;
  await wait(40);
  expect(hook.current).toMatchObject({data: 'film 1', error: undefined, isLoading: false});

  server.says = () => Promise.reject(refused);
  // Leaving and coming back makes the hook read again. That read fails, yet the data stays and no
  // error is shown.
  screen.blur();
  screen.focus();
  await wait(5);
  expect(hook.current).toMatchObject({data: 'film 1', error: undefined, isLoading: false});
  server.says = async id => `${id} 2`;
  await wait(20);
  expect(hook.current.data).toBe('film 2');
  hook.unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('asks for nothing while the viewer is elsewhere, and on the return for what is due', async () => {
  const {server, read, hook, screen} = open();
  await wait(0);
  server.says = () => Promise.reject(refused);
  // Fails while the viewer is there, so a further attempt is due when the screen goes away.
  await act(() => hook.current.reload());
  screen.blur();
  read.mockClear();
  // A reload while away is merely noted; the read follows on the return.
  await act(() => hook.current.reload());
  await wait(600);
  expect(read).not.toHaveBeenCalled();
  server.says = async id => `new ${id}`;
  screen.focus();
  await wait(0);
  expect(hook.current.data).toBe('new first');
  await wait(600);
  // The failed read and the reload are both settled by the one read on the return, and ten more
  // minutes bring no other.
  expect(read).toHaveBeenCalledOnce();
});

it('drops answers that were overtaken, and never shows what belongs to other inputs', async () => {
  const {server, hook} = open();
  const slow = createPromise<string>();
  server.says = () => slow.promise;
  hook.rerender('slow');
  expect(hook.current).toMatchObject({...nothing, isLoading: true});
  server.says = async () => 'reloaded';
  await act(() => hook.current.reload());
  // The older request answers last. Its text must not replace that of the reload, which was asked
  // for later.
  slow.resolve('overtaken');
  await wait(0);
  expect(hook.current.data).toBe('reloaded');
  hook.rerender('other');
  // The data is gone in the same render in which the id changes, before a new answer could have
  // come.
  expect(hook.current.data).toBeUndefined();
});

it('takes the no of a server for its answer until the next visit', async () => {
  const {server, read, hook, screen} = open();
  // Unlike the server error above, this one is a final answer, so no attempt follows by itself.
  server.says = () => Promise.reject(new Error(ErrorType.HttpNotFound));
  hook.rerender('gone');
  // The rerender has already made its read, which is taken off the count here.
  read.mockClear();
  await wait(600);
  expect(read).not.toHaveBeenCalled();
  expect(hook.current).toMatchObject({isMissing: true, isLoading: false});
  screen.focus();
  expect(read).toHaveBeenCalledOnce();
});

it('reads what is good for a while only when that is over, also under a viewer who stays', async () => {
  // With isSame answering yes to everything, a repeated read counts as no news and must not cause
  // a render.
  const {read, hook, screen} = open({maxAge: 60_000, isSame: () => true});
  await wait(50);
  screen.focus();
  // After 50 of the 60 seconds the answer is still good, so the return reads nothing.
  expect(read).toHaveBeenCalledOnce();
  const {renders} = hook;
  await wait(15);
  // At 65 seconds the age has passed 60, and the read came without a return to the screen.
  expect(read).toHaveBeenCalledTimes(2);
  expect(hook.renders).toBe(renders);
  // A clock that was put back makes nothing new again.
  vi.setSystemTime(Date.now() - 3_600_000);
  // By the clock the last read now lies in the future. Its negative age must not count as fresh,
  // hence a third read.
  screen.focus();
  await wait(0);
  expect(read).toHaveBeenCalledTimes(3);
  hook.unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('may wait until the inputs rest, and show the last answer meanwhile', async () => {
  const {read, hook} = open({delay: 250, keepsLast: true});
  await wait(1);
  read.mockClear();
  // Both ids come within the 250 ms, so the first of them is not read at all.
  for (const id of ['skipped', 'wanted']) hook.rerender(id);
  // With keepsLast the old data stays beside isLoading, where it would otherwise be undefined.
  expect(hook.current).toMatchObject({data: 'first', isLoading: true});
  await wait(1);
  expect([read.mock.calls, hook.current.data]).toEqual([[['wanted']], 'wanted']);
});

it('does not take for the answer after a change what was asked for before it', async () => {
  const {server, hook, screen} = open();
  await wait(0);
  const early = createPromise<string>();
  server.says = () => early.promise;
  // Starts a read that is still open when the screen goes away and the reload says that things
  // have changed.
  screen.focus();
  screen.blur();
  await act(() => hook.current.reload());
  early.resolve('before');
  await wait(0);
  // The answer was asked for before the reload, so it is dropped and the older data stays until
  // the next return.
  expect(hook.current.data).toBe('first');
  server.says = async () => 'after';
  screen.focus();
  await wait(0);
  expect(hook.current.data).toBe('after');
});

it('shows an answer without what accompanies it, and brings that in later', async () => {
  const extras = {says: async () => 'recordings'};
  const screen = makeScreen();
  // An extra that is not there comes out as undefined, which join writes as nothing: the result is
  // then "series," with the comma at its end.
  const read = vi.fn(async (extra: Extra) => ['series', await extra('recordings', extras.says())].join());
  const hook = renderHook((id: string) => useScreenData(read, [id]), 'first', screen);
  await wait(0);
  expect(hook.current.data).toBe('series,recordings');

  // This promise does not settle, so the answer can appear after 2.1 seconds only if the hook
  // stops waiting for it.
  extras.says = () => new Promise<string>(doNothing);
  hook.rerender('slow');
  await wait(2.1);
  expect(hook.current.data).toBe('series,');
  extras.says = () => Promise.reject(refused);
  await wait(10);
  expect(hook.current.data).toBe('series,');
  extras.says = async () => 'late';
  await wait(60);
  // The extra was refused at first and is asked for again later, without a new visit.
  expect(hook.current.data).toBe('series,late');
  // What has come once stays.
  extras.says = () => Promise.reject(refused);
  screen.focus();
  await wait(0);
  expect(hook.current.data).toBe('series,late');
  await wait(60);
  read.mockClear();

  // A no is an answer.
  extras.says = () => Promise.reject(new Error(ErrorType.HttpNotFound));
  hook.rerender('refused');
  await wait(600);
  // The one read is that of the new id: a refused extra is shown as lacking and not asked for
  // again.
  expect([hook.current.data, read.mock.calls.length]).toEqual(['series,', 1]);
  hook.unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('shows what comes late as soon as it is there, but asks for it no oftener', async () => {
  const price = createPromise<string>();
  const answers = [price.promise];
  // The first read gets the price promise, and later ones get promises that do not settle. So 2.99
  // can come from nowhere but the first request.
  const read = vi.fn((extra: Extra) => extra('price', answers.pop() ?? new Promise<string>(doNothing)));
  const hook = renderHook(() => useScreenData(read), undefined, makeScreen());
  await wait(100);
  expect(hook.current).toMatchObject({data: undefined, isLoading: false});
  const asked = read.mock.calls.length;
  price.resolve('2.99');
  await wait(2);
  expect(hook.current.data).toBe('2.99');
  await wait(600);
  // The late price leads to one further read that can use it, and ten minutes more bring no other.
  expect(read.mock.calls.length).toBe(asked + 1);
});

it('goes on asking while what it shows lacks something of its own', async () => {
  const price = createPromise<string>();
  const readEpisode = async (extra: Extra) => {
    await delay(100);
    return `episode ${await extra('cost', price.promise)}`;
  };
  // One extra lies within another: the episode arrives, but the cost inside it is lacking. The
  // inner wait starts 100 ms after the outer one.
  const read = (extra: Extra) => extra('episode', readEpisode(extra));
  const hook = renderHook(() => useScreenData(read), undefined, makeScreen());
  await wait(10);
  // The template writes the lacking cost as the word undefined, so the episode itself has come.
  expect(hook.current.data).toBe('episode undefined');
  price.resolve('2.99');
  // The hook must still be asking because of the inner gap, although the outer extra was answered.
  await wait(60);
  expect(hook.current.data).toBe('episode 2.99');
});

it('accompanies no answer with what belongs to the question before', async () => {
  const first = createPromise<string>();
  const read = (id: string) => async (extra: Extra) => {
    const answer = id === 'first' ? await first.promise : id;
    // Both reads use the name recordings, but just the overtaken one has something to give. If
    // extras were kept by name alone, the second answer would get those of the first.
    const accompaniment = id === 'first' ? Promise.resolve('its recordings') : Promise.reject(refused);
    return [answer, await extra('recordings', accompaniment)].join();
  };
  const hook = renderHook((id: string) => useScreenData(read(id), [id]), 'first', makeScreen());
  hook.rerender('second');
  first.resolve('first');
  await wait(60);
  expect(hook.current.data).toBe('second,');
  hook.unmount();
});

it('does not read on and on from a server that is always slow', async () => {
  // Takes 3 seconds, longer than an answer is held back for an extra, and each read starts a new
  // one.
  const slow = () => new Promise<string>(resolve => void setTimeout(() => resolve('recordings'), 3000));
  const read = vi.fn(async (extra: Extra) => ['series', await extra('recordings', slow())].join());
  const hook = renderHook(() => useScreenData(read), undefined, makeScreen());
  await wait(60);
  expect(hook.current.data).toBe('series,recordings');
  read.mockClear();
  await wait(600);
  // Each read would find its own recordings late again. What came in once must be enough, or the
  // reads would go on without end.
  expect(read).not.toHaveBeenCalled();
  hook.unmount();
});
