import {expect, it, vi} from 'vitest';
import {browserSecureStore} from './index';
import {memorySecureStore} from './memorySecureStore';

it('loses nothing to one failed opening, and keeps secrets in memory after the second', async () => {
  const database = memorySecureStore();
  await database.setItem('login', 'kept');
  const open = vi.fn(async () => database);
  const failure = new DOMException('Internal error opening backing store', 'UnknownError');

  open.mockRejectedValueOnce(failure);
  expect(await browserSecureStore(open).getItem('login')).toBe('kept');

  open.mockRejectedValueOnce(failure).mockRejectedValueOnce(failure);
  const forgetful = browserSecureStore(open);
  expect(await forgetful.getItem('login')).toBeNull();
  await forgetful.setItem('login', 'for now');
  expect(await forgetful.getItem('login')).toBe('for now');
  expect(await database.getItem('login')).toBe('kept');
});
