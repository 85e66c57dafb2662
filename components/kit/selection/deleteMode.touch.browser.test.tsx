/*
 * Walks a two-item list through its delete mode on a phone-sized page: open the menu, mark both
 * rows, delete, confirm, and end with the closed menu. The test IDs of the menu's buttons, in
 * document order, tell which state the menu is in.
 */
import '@/testing/platforms/phonebrowser';
import {afterEach, expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {DeletableList} from './testing/DeletableList';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

const getButtons = () =>
  [...document.querySelectorAll('[data-testid=selection_menu] [data-testid^=button_]')].map(
    button => button.getAttribute('data-testid') ?? '',
  );
const tap = async (id: string) => userEvent.click(page.getByTestId(id));

it('selects and deletes under the finger', async () => {
  await page.viewport(390, 844);
  const items = ['a', 'b'].map(id => ({id}));
  const onDelete = vi.fn();
  view = await mount(
    <DeletableList
      items={items}
      getSelectedData={async chosen => chosen.getSelectedItems()}
      {...{onDelete}}
    />,
  );
  expect(getButtons()).toEqual(['button_icon_circled_trash']);
  await tap('button_icon_circled_trash');
  expect(getButtons()).toEqual(['button_select_all', 'button_delete', 'button_circled_close']);
  await tap('a');
  await tap('b');
  expect(getButtons()).toContain('button_deselect_all');
  await tap('button_delete');
  // The count comes from data that getSelectedData resolves later, so the text has to be awaited.
  await waitFor(() => expect(document.body.textContent).toContain('2 items'));
  // The menu keeps its own button_delete while the popup is open, so the lookup is limited to the
  // modal.
  await userEvent.click(page.getByTestId('modal').getByTestId('button_delete'));
  // Before the first call lastCall is undefined, which makes the check fail and be tried again.
  await waitFor(() => expect(onDelete.mock.lastCall?.[1]).toEqual(items));
  expect(getButtons()).toEqual(['button_icon_circled_trash']);
});
