/*
 * Drives the paging hook through one continuous sequence of steps, so each expectation depends on
 * the window left by the step before it. With 7 items and 3 visible, the first visible index can
 * only run from 0 to 4.
 */
import {act} from 'react';
import {expect, it} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {usePagedListReanimatedScrolling} from './usePagedListReanimatedScrolling';

it('brings the selected tile into view, and stops at both ends', () => {
  const hook = renderHook(
    (selectedIndex: number) =>
      usePagedListReanimatedScrolling({count: 7, visibleItems: 3, step: 100, selectedIndex}),
    6,
  );
  const firstAfter = (change: () => void) => {
    act(change);
    return hook.current.firstVisibleItemIndex;
  };
  // The window already starts at 4, because selecting 6 asks for 5 and is held to 7 - 3. A move to
  // 5 is refused.
  expect(firstAfter(() => hook.current.moveBy(1))).toBe(4);
  expect(firstAfter(() => hook.current.moveBy(-1))).toBe(3);
  // Item 5 is inside the window 3 to 5, so nothing moves.
  expect(firstAfter(() => hook.rerender(5))).toBe(3);
  expect(firstAfter(() => hook.rerender(2))).toBe(1);
  expect(firstAfter(() => hook.rerender(-1))).toBe(0);
  expect(firstAfter(() => hook.current.moveBy(-1))).toBe(0);
  hook.unmount();
});
