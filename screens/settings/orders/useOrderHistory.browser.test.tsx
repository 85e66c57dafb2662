/*
 * Runs the hook against a stubbed catalog whose three answers are a slow page, a quick one and a
 * failure. Their order matters, as each change of the query uses up the next answer.
 */
import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {useOrderHistory} from './useOrderHistory';

const pageOf = (name: string) => ({content: [{name}], totalElements: 25});

it('loads once measured, shows only the latest page, and keeps it after a failure', async () => {
  const slow = createPromise<unknown>();
  const getOrderList = vi
    .fn()
    .mockReturnValueOnce(slow.promise)
    .mockResolvedValueOnce(pageOf('second'))
    .mockRejectedValueOnce(new Error('Offline'));
  installMw({catalog: {getOrderList, getMediaByIds: async () => []}});
  const hook = renderHook(() => useOrderHistory(), undefined);
  onTestFinished(hook.unmount);
  // The size is still 0, so nothing may be requested.
  expect(getOrderList).not.toHaveBeenCalled();

  await act(async () => hook.current.setSize(10));
  // The second request overtakes the first, whose late answer must be ignored.
  await act(async () => hook.current.setPage(2));
  await act(async () => slow.resolve(pageOf('first')));
  // 25 orders at 10 a page make 3 pages.
  expect(hook.current).toMatchObject({loading: false, totalPages: 3, list: pageOf('second')});

  await act(async () => hook.current.setPage(3));
  expect(hook.current).toMatchObject({loading: false, list: pageOf('second')});
});
