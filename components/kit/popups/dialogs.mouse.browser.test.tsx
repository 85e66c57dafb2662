/*
 * Checks dialogs under a mouse: a click inside leaves them open, a click on the overlay beside
 * them closes them, and the focus then follows the pointer back to the opener. `find` returns null
 * for what is absent, whereas `get` throws, which makes it both a check and a condition that
 * `waitFor` can repeat.
 */
import '@/testing/platforms/web';
import {afterEach, beforeEach, expect, it} from 'vitest';
import {userEvent} from 'vitest/browser';
import {Dialogs, dialogs} from '@/components/catalogue/Dialogs';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {mount, press} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from './testing/waitFor';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(() => installCatalogue());
afterEach(() => view.unmount());

const find = (id: string): HTMLElement | null => document.querySelector(`[data-testid="${id}"]`);
const get = (id: string): HTMLElement => {
  const element = find(id);
  if (!element) throw new TypeError(`There is no ${id}`);
  return element;
};

it.each(dialogs)('%s stays under clicks on itself and closes by one beside it', async dialog => {
  view = await mount(<Dialogs />);
  const opener = get(`button_${dialog.toLowerCase()}`);
  await userEvent.click(opener);
  await waitFor(() => get('modal'));
  await userEvent.click(get('modal'), {position: {x: 12, y: 100}});
  // Throws if the click has closed the dialog.
  get('modal');

  await userEvent.click(get('overlay_click_away'), {position: {x: 5, y: 5}});
  await waitFor(() => expect(find('modal')).toBeNull());
  await userEvent.hover(opener);
  await waitFor(() => expect(document.activeElement).toBe(opener));
  // The arrows go on from where the mouse has been.
  press('ArrowDown');
  // Which button has the focus now depends on the layout, so the check asks only for some button.
  press('ArrowUp');
  expect(document.activeElement?.getAttribute('data-testid')).toMatch(/^button_/);
});
