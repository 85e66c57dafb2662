/*
 * Checks that the page index of the timer hook stays inside its list.
 */
import {act} from 'react';
import {expect, it} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {usePromotionalBannerTimer} from './usePromotionalBannerTimer';

it('keeps the page within a list that a refresh has shortened', () => {
  const hook = renderHook(usePromotionalBannerTimer, {media: [1, 2, 3], rotationTimeout: 0});
  act(() => hook.current.updatePageIndex(2));
  // Index 5 is outside 0 to 2, so the page stays at 2.
  act(() => hook.current.updatePageIndex(5));
  expect(hook.current.pageIndex).toBe(2);
  // With two items left, Math.min(2, 1) gives 1.
  hook.rerender({media: [1, 2], rotationTimeout: 0});
  expect(hook.current.pageIndex).toBe(1);
  hook.unmount();
});
