/*
 * Runs the fallback of browserSecureStore against failing openers, with a memory store standing in
 * for the database so that its contents can be inspected afterwards.
 */
import {expect, it, onTestFinished, vi} from 'vitest';
import {browserSecureStore} from './index';
import {memorySecureStore} from './memorySecureStore';

it('loses nothing to one failed opening, and keeps secrets in memory after the second', async () => {
  const database = memorySecureStore();
  await database.setItem('login', 'kept');
  const open = vi.fn(async () => database);
  const failure = new DOMException('Internal error opening backing store', 'UnknownError');

  // One rejection uses up the first attempt; the second reaches the database.
  open.mockRejectedValueOnce(failure);
  expect(await browserSecureStore(open).getItem('login')).toBe('kept');

  // Two rejections exhaust both attempts, so this store settles on memory and 'for now' never
  // reaches the database.
  open.mockRejectedValueOnce(failure).mockRejectedValueOnce(failure);
  const forgetful = browserSecureStore(open);
  expect(await forgetful.getItem('login')).toBeNull();
  await forgetful.setItem('login', 'for now');
  expect(await forgetful.getItem('login')).toBe('for now');
  expect(await database.getItem('login')).toBe('kept');
});

it('keeps secrets in memory where the database never answers', async () => {
  vi.useFakeTimers();
  // Registered before anything can fail, so later tests get real timers back.
  onTestFinished(() => void vi.useRealTimers());
  const store = browserSecureStore(() => new Promise(() => {}));
  const told = vi.fn();
  void store.setItem('login', 'for now').then(async () => told(await store.getItem('login')));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(told).toHaveBeenCalledWith('for now');
});
