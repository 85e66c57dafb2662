/*
 * Runs the interaction hooks against real timers in a browser, once per render mode. One hook
 * opens and closes handles while promises from `awaitInteractions` or debounced calls wait for
 * them, so the order of opening, waiting and closing is what these tests are about. Delays are
 * chosen well above the hooks' own, so a missing call means held back, not late.
 */
import {act} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {CancelResponse} from '@/foundation/core/async';
import {useDebounceByInteractions, useDebouncedRendering} from '.';
import {awaitInteractions, useInteractionHandle} from './interactions';
import {modes, renderHook} from './testing/renderHook';

const wait = (ms: number) => act(() => new Promise(resolve => setTimeout(resolve, ms)));
const useWork = () => useDebounceByInteractions(async (n: number) => n * 2);

describe.each(modes)('$mode', ({strict}) => {
  it('holds work back while its handle is open', async () => {
    const hook = renderHook(() => useInteractionHandle(50), null, {strict});
    hook.current.create();
    // The temporary handle would close after 50 ms, but the second `create` comes after about 10
    // ms and aborts that. The 120 ms wait then proves that no stale clear closes the new handle.
    const done = vi.fn();
    void awaitInteractions().then(done);
    hook.current.createTemporary();
    await wait(10);
    hook.current.create();
    await wait(120);
    expect(done).not.toHaveBeenCalled();
    const atOnce = vi.fn();
    // With `true` the scheduler is bypassed, so this ends although the handle is still open.
    await awaitInteractions(true).then(atOnce);
    expect(atOnce).toHaveBeenCalled();
    hook.current.scheduleClear();
    await vi.waitFor(() => expect(done).toHaveBeenCalled());

    hook.current.create();
    const afterUnmount = vi.fn();
    void awaitInteractions().then(afterUnmount);
    hook.unmount();
    await vi.waitFor(() => expect(afterUnmount).toHaveBeenCalled());
  });

  it('runs the last of a burst once interactions are over', async () => {
    const handle = renderHook(() => useInteractionHandle(), null);
    handle.current.create();
    const hook = renderHook(useWork, null, {strict});
    // Calls 1 and 2 are superseded and reject with `CancelResponse`; the third gives 3 * 2 = 6
    // after the clear.
    const [first, second, third] = [hook.current(1), hook.current(2), hook.current(3)];
    await expect(first).rejects.toBeInstanceOf(CancelResponse);
    await expect(second).rejects.toBeInstanceOf(CancelResponse);
    handle.current.clear();
    expect(await third).toBe(6);
  });

  it('renders at once for some inputs and later for others', async () => {
    const render = vi.fn();
    const hook = renderHook(
      ([now, later]: [number, number]) => useDebouncedRendering({render, timeout: 20}, [now], [later]),
      [1, 1],
      {strict},
    );
    await vi.waitFor(() => expect(render).toHaveBeenCalledTimes(strict ? 3 : 2));
    render.mockClear();
    hook.rerender([1, 2]);
    hook.rerender([1, 3]);
    expect(render).not.toHaveBeenCalled();
    await vi.waitFor(() => expect(render).toHaveBeenCalledTimes(1));
    hook.rerender([1, 4]);
    // The change of `now` renders at once and also drops the delayed render that 4 had scheduled,
    // so the count stays at 2.
    hook.rerender([2, 4]);
    expect(render).toHaveBeenCalledTimes(2);
    await wait(100);
    expect(render).toHaveBeenCalledTimes(2);
    hook.rerender([2, 5]);
    hook.unmount();
    await wait(100);
    expect(render).toHaveBeenCalledTimes(2);
  });
});
