import {afterEach, describe, expect, it, vi} from 'vitest';
import {restart} from '.';
import {restartIfReplaced} from './restartIfReplaced';

const reload = vi.fn();

afterEach(() => {
  reload.mockClear();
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

describe.each([
  ['file', {getAttribute: () => './assets/a-1.js', textContent: ''}, 'a-1.js'],
  ['text', {getAttribute: () => null, textContent: "import('./assets/a-1.js')"}, 'a-1.js'],
])('with the first script as a %s', (_kind, script, name) => {
  const page = `<div id="root"></div>${script.getAttribute() ?? script.textContent}`;
  it.each([
    [page, 0],
    [page.replace(name, 'a-2.js'), 1],
    ['Sign in to the hotel network', 0],
  ])('%s means %i restarts', async (answer, restarts) => {
    vi.stubGlobal('document', {querySelector: () => script});
    vi.stubGlobal('location', {protocol: 'https:', href: 'https://television/', reload});
    vi.stubGlobal('fetch', async () => new Response(answer));
    await restartIfReplaced();
    expect(reload).toHaveBeenCalledTimes(restarts);
  });
});
