/*
 * Draws a touch across the page in ten equal moves, over a DevTools session, which only Chromium
 * offers.
 */
import type {Visit} from './Visit';

/** By one finger. */
export async function drag(
  {page}: Visit,
  from: {x: number; y: number},
  by: {x: number; y: number},
): Promise<void> {
  const session = await page.context().newCDPSession(page);
  // Step 0 is the start, step 10 the whole way: from x 100 by -50, step 4 gives 80.
  const at = (step: number) => [{x: from.x + (by.x * step) / 10, y: from.y + (by.y * step) / 10}];
  await session.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: at(0)});
  for (let step = 1; step <= 10; step++)
    await session.send('Input.dispatchTouchEvent', {type: 'touchMove', touchPoints: at(step)});
  await session.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
}
