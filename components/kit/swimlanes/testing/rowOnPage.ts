import {vi} from 'vitest';
import {directionManager} from '@/i18n/direction';

/** Where the tile's slot stands on the page, from the side where a line of text starts. */
export const startOf = (id: string): number => {
  const slot = document.querySelector(`[data-testid="${id}"]`)?.parentElement;
  const page = slot?.closest('[dir]');
  if (!slot || !page) return NaN;
  const [inner, outer] = [slot.getBoundingClientRect(), page.getBoundingClientRect()];
  return Math.round(directionManager.isRtl ? outer.right - inner.right : inner.left - outer.left);
};

/** Waits for what must be seen once everything has come to where it moves. */
export const see = (check: () => void) =>
  vi.waitFor(
    () => {
      for (const animation of document.getAnimations()) animation.finish();
      check();
    },
    {interval: 5, timeout: 15_000},
  );
