import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {useRegistrationExits} from './useRegistrationExits';

const [passing, no] = [new Error(ErrorType.HttpTimeout), new Error(ErrorType.HttpForbidden)];
const unnamed = new Error(ErrorType.UnknownError);

function open(finishRegistration = vi.fn()) {
  const logout = vi.fn(async () => {});
  installMw({bo: {isLoggedIn: true, logout, finishRegistration}});
  const hook = renderHook(() => useRegistrationExits(), undefined);
  onTestFinished(hook.unmount);
  const pressOk = () => act(async () => hook.current.closeError());
  return {hook, logout, pressOk};
}

it.each([
  ['answers', [], 1, 0],
  ['fails once', [passing], 2, 0],
  ['fails twice', [passing, passing], 2, 1],
  ['fails, then says no', [passing, no], 2, 1],
  ['says no', [no], 1, 1],
])(
  'what there is no form without is read once more, then left: a server that %s',
  async (_, failures, reads, exits) => {
    const {hook, logout, pressOk} = open();
    const read = vi.fn(async () => 'account');
    for (const failure of failures) read.mockRejectedValueOnce(failure);
    const onRead = vi.fn();
    await act(async () => void hook.current.readOrLeave('', read).then(onRead));
    for (const _failure of failures) await pressOk();
    expect([read, onRead, logout].map(({mock}) => mock.calls.length)).toEqual([reads, 1 - exits, exits]);
    expect(hook.current.error).toBeUndefined();
  },
);

it.each([
  ['stays', passing, 0],
  ['leaves', no, 1],
  ['leaves', unnamed, 1],
])('"OK" %s when who has paid could not finish: %o', async (_, failure, exits) => {
  const {hook, logout, pressOk} = open(vi.fn(() => Promise.reject(failure)));
  await act(() => hook.current.finishRegistration().catch(() => {}));
  expect(hook.current.error?.title).toBeUndefined();
  await pressOk();
  expect(logout).toHaveBeenCalledTimes(exits);
});
