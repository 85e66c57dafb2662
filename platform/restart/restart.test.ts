import {afterEach, expect, it, vi} from 'vitest';
import {restart} from '.';

const reload = vi.fn();

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('loads the page again once it is there, however its server failed before', async () => {
  vi.useFakeTimers();
  const silence = (_address: string, {signal}: RequestInit) =>
    new Promise<Response>((_resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
  const ask = vi
    .fn<(address: string, request: RequestInit) => Promise<Response>>()
    .mockImplementationOnce(silence)
    .mockRejectedValueOnce(new TypeError('Failed to fetch'))
    .mockResolvedValueOnce(new Response('', {status: 503}))
    .mockResolvedValue(new Response('page'));
  vi.stubGlobal('fetch', ask);
  vi.stubGlobal('location', {protocol: 'https:', href: 'https://television/', reload});
  restart();
  await vi.advanceTimersByTimeAsync(9000);
  expect([ask.mock.calls.length, reload.mock.calls.length]).toEqual([1, 0]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect([ask.mock.calls.length, reload.mock.calls.length]).toEqual([4, 1]);
});
