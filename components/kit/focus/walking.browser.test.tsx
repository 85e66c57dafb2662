/*
 * Walks the focus through the test page with key events, in both reading directions, and compares
 * the focused testID after the moves. The page has a row shifted by a transform, so the tests show
 * that neighbours are found by their place on screen.
 */
import '@/testing/platforms/stbbrowser';
import {createRef} from 'react';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {directionManager} from '@/i18n/direction';
import {FocusTestPage, type FocusTestPageHandle} from './testing/FocusTestPage';
import {getFocusedID, mount, press} from './testing/remoteControl';

// Both settings are global and outlive a test; the last test relies on left to right.
afterEach(() => {
  directionManager.setRtl(false);
  document.documentElement.dir = 'ltr';
});

describe.each([
  {name: 'left to right', rtl: false, forward: 'ArrowRight', back: 'ArrowLeft'},
  {name: 'right to left', rtl: true, forward: 'ArrowLeft', back: 'ArrowRight'},
])('arrows on a page that runs from $name', ({rtl, forward, back}) => {
  it('walk 200 controls, a moved row and two layers', async () => {
    directionManager.setRtl(rtl);
    document.documentElement.dir = rtl ? 'rtl' : 'ltr';
    const page = createRef<FocusTestPageHandle>();
    const view = await mount(<FocusTestPage ref={page} movedRow={3} />);
    expect(getFocusedID()).toBe('0.0');

    const visited = new Set<string | undefined>();
    for (let row = 0; row < 10; row++) {
      const [ahead, end] = row % 2 === 0 ? [forward, 19] : [back, 0];
      // The twentieth press has no control ahead and must leave the focus at the end of the row.
      for (let step = 0; step < 20; step++) {
        visited.add(getFocusedID());
        press(ahead);
      }
      expect(getFocusedID()).toBe(`${row}.${end}`);
      if (row < 9) {
        // Left to right, 2.19 stands above 3.17, so two more presses reach 3.19. Right to left,
        // the shift leaves 3.19 nearest and the loop ends at once.
        press('ArrowDown');
        // The moved row stands two controls to the right.
        for (let step = 0; step < 2 && getFocusedID() !== `${row + 1}.${end}`; step++) press(ahead);
        expect(getFocusedID()).toBe(`${row + 1}.${end}`);
      }
    }
    // Ten rows add 20 names each, so a size of 200 means that none was met twice.
    expect(visited.size).toBe(200);

    page.current?.open();
    await vi.waitFor(() => expect(getFocusedID()).toBe('no'));
    // Nothing stands below in the dialog, and the focus must not drop to the page behind it. The
    // next arrow then crosses the empty gap to "yes".
    press('ArrowDown');
    press(back);
    expect(getFocusedID()).toBe('yes');
    press('Enter');
    await vi.waitFor(() => expect(getFocusedID()).toBe('9.0'));
    await view.unmount();
  });
});

it('finds what stands below on screen, not what stood there before the row moved', async () => {
  const view = await mount(<FocusTestPage movedRow={1} />);
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowRight', 'ArrowDown']) press(key);
  // Three steps lead to 0.3, at 3 x 62 = 186. In the moved row 1.1 stands there, at 62 + 124 =
  // 186; by layout alone it would be 1.3.
  expect(getFocusedID()).toBe('1.1');
  press('ArrowDown');
  expect(getFocusedID()).toBe('2.3');
  await view.unmount();
});
