import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {restart} from '.';
import {fetchCode, keepPageWhile, noteLostCode} from './fetchCode';

const reload = vi.fn();
const page = '<div id="root"></div>';

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('location', {protocol: 'https:', href: 'https://television/', reload});
});
afterEach(() => {
  reload.mockClear();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('loads the page again once it is there, however its server failed before', async () => {
  const silence = (_address: string, {signal}: RequestInit) =>
    new Promise<Response>((_resolve, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
  const ask = vi
    .fn<(address: string, request: RequestInit) => Promise<Response>>()
    .mockImplementationOnce(silence)
    .mockRejectedValueOnce(new TypeError('Failed to fetch'))
    .mockResolvedValueOnce(new Response('', {status: 503}))
    .mockResolvedValueOnce(new Response(`${page}<script src="./assets/a.js">`))
    .mockResolvedValueOnce(new Response('', {status: 404}))
    .mockResolvedValue(new Response(page));
  vi.stubGlobal('fetch', ask);
  restart();
  await vi.advanceTimersByTimeAsync(9000);
  expect([ask.mock.calls.length, reload.mock.calls.length]).toEqual([1, 0]);
  await vi.advanceTimersByTimeAsync(90_000);
  expect([ask.mock.calls.length, reload.mock.calls.length]).toEqual([6, 1]);
});

describe('code that has not come', () => {
  class Field {
    value = 'Anna';
  }
  const film = {paused: false};
  /** Resolves to what became of it; nothing while the page is about to be loaded anew. */
  const want = async (load: () => Promise<string>) => {
    let ending: string | undefined;
    fetchCode(load).then(
      code => (ending = code),
      () => (ending = 'failed'),
    );
    await vi.advanceTimersByTimeAsync(0);
    return ending;
  };
  const fail = async () => {
    const payload = new TypeError('Failed to fetch https://television/a.js');
    noteLostCode({payload});
    throw payload;
  };

  let answer: string;
  /** Of the code. */
  let status: number;
  let videos: object[];
  let activeElement: object | undefined;
  let isActive: boolean;
  beforeEach(() => {
    const stored = new Map<string, string>();
    answer = page;
    status = 200;
    videos = [];
    activeElement = undefined;
    isActive = false;
    keepPageWhile(async () => false);
    vi.stubGlobal('HTMLInputElement', Field);
    vi.stubGlobal('fetch', async (address: string) =>
      address.endsWith('.js') ? new Response('', {status}) : new Response(answer),
    );
    vi.stubGlobal('navigator', {
      get userActivation() {
        return {isActive};
      },
    });
    vi.stubGlobal('document', {
      querySelectorAll: (selector: string) => (selector === 'video' ? videos : []),
      get activeElement() {
        return activeElement;
      },
    });
    vi.stubGlobal('sessionStorage', {
      getItem: (key: string) => stored.get(key) ?? null,
      setItem: (key: string, value: string) => void stored.set(key, value),
    });
  });

  it('is asked for once more, which is enough in the newest browsers', async () => {
    const load = vi.fn(async () => 'code').mockImplementationOnce(fail);
    expect(await want(load)).toBe('code');
    expect(reload).not.toHaveBeenCalled();
  });

  it.each<[string, () => unknown, number]>([
    ['nothing else', () => {}, 1],
    ['the login of a hotel in place of the page', () => (answer = 'Sign in'), 0],
    ['a server in trouble', () => (status = 502), 0],
    ['a newer version in its place', () => (status = 404), 1],
    ['a film that plays', () => (videos = [film]), 0],
    ['a film that plays, and a press just now', () => [(videos = [film]), (isActive = true)], 1],
    ['a text that is being written', () => (activeElement = new Field()), 0],
    [
      'a payment under way, whatever was pressed',
      () => [keepPageWhile(async () => true), (isActive = true)],
      0,
    ],
  ])('with %s loads the page anew, or not', async (_name, prepare, reloads) => {
    prepare();
    expect(await want(fail)).toBe(reloads ? undefined : 'failed');
    expect(reload).toHaveBeenCalledTimes(reloads);
  });

  it('is fetched past what the browser keeps, but for what has come: an earlier version may return', async () => {
    const renewed: string[] = [];
    vi.stubGlobal('document', {
      querySelectorAll: (selector: string) =>
        selector === 'video' ? [] : [{href: 'https://television/b.js'}],
    });
    vi.stubGlobal('fetch', async (address: string, {cache}: RequestInit) => {
      if (cache === 'reload') renewed.push(address);
      const isLost = address.endsWith('a.js') && cache === 'force-cache';
      return new Response(page, {status: isLost ? 404 : 200});
    });
    await want(fail);
    expect(renewed).toEqual(['https://television/a.js']);
  });

  it('restarts ever more rarely where that does not help', async () => {
    for (let minute = 0; minute < 60; minute++) {
      await want(fail);
      await vi.advanceTimersByTimeAsync(60_000);
    }
    expect(reload).toHaveBeenCalledTimes(5);
  });

  it('never restarts for an error of the code itself', async () => {
    expect(await want(() => Promise.reject(new TypeError('undefined is not a function')))).toBe('failed');
    expect(reload).not.toHaveBeenCalled();
  });
});
