/*
 * Plays through delete mode on a mounted list by remote control: opening the menu, choosing items,
 * confirming or cancelling. It checks the menu's labels, the dialog and the focused element after
 * the steps, and what reaches `onDelete`. That mock is shared by the tests, so its calls are
 * cleared before each one.
 */
import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createPromise} from '@/foundation/core/async';
import {DeletableList, type Item} from './testing/DeletableList';

const items = ['a', 'b', 'c'].map(id => ({id}));
const onDelete = vi.fn();
let view: Awaited<ReturnType<typeof mount>>;
beforeEach(() => onDelete.mockClear());
afterEach(() => view.unmount());

const find = (id: string) => document.querySelector(`[data-testid="${id}"]`);
/**
 * The labels of all buttons run together, so `SELECT ALLDELETECANCEL` is three buttons.
 */
const getMenu = () => find('selection_menu')?.textContent;
/**
 * Starts from the upper left, then tries up to four steps right and four down, stopping at the
 * target. The last check fails if it was not met.
 */
const goTo = (id: string) => {
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowUp', 'ArrowLeft', 'ArrowLeft']) press(key);
  for (let step = 0; step < 4 && getFocusedID() !== id; step++) press('ArrowRight');
  for (let step = 0; step < 4 && getFocusedID() !== id; step++) press('ArrowDown');
  expect(getFocusedID()).toBe(id);
};
const choose = async (id: string) => {
  goTo(id);
  press('Enter');
  await settle();
};

it('selects, asks and deletes by the remote control, and never loses the focus', async () => {
  // Left unanswered for now, so that the indicator stays while it is being checked.
  const answer = createPromise<readonly Item[]>();
  const getSelectedData = vi.fn(() => answer.promise);
  view = await mount(<DeletableList {...{items, getSelectedData, onDelete}} />);
  expect(getMenu()).toBe('DELETE');
  await choose('button_delete');
  expect(getMenu()).toBe('SELECT ALLDELETECANCEL');
  expect(find('selection_menu')?.contains(document.activeElement)).toBe(true);

  // Nothing is selected yet, so delete must not open a dialog.
  await choose('button_delete');
  expect(find('modal')).toBeNull();
  await choose('button_select_all');
  expect(getMenu()).toBe('DESELECT ALLDELETECANCEL');
  // With all selected, choosing `b` makes it the one exception, and the label offers to select all
  // again.
  await choose('b');
  expect(getMenu()).toBe('SELECT ALLDELETECANCEL');

  await choose('button_delete');
  await waitFor(() => expect(find('modal')?.querySelector('[role=progressbar]')).not.toBeNull());
  // Escape must not close the indicator while the answer is awaited.
  press('Escape');
  await settle();
  expect(find('modal')).not.toBeNull();
  answer.resolve([{id: 'a'}, {id: 'c'}]);
  await waitFor(() => expect(find('modal')?.textContent).toBe('Delete?2 itemsDELETECANCEL'));
  expect(find('modal')?.contains(document.activeElement)).toBe(true);
  press('Enter');
  await waitFor(() => expect(onDelete).toHaveBeenCalledTimes(1));
  const [selection, chosen] = onDelete.mock.lastCall ?? [];
  // The selection knows only its exception `b`, so filtering the list gives `a` and `c`; the
  // second argument is the looked-up answer itself.
  expect([selection.filterDeselectedItems(items), chosen]).toEqual([
    [{id: 'a'}, {id: 'c'}],
    [{id: 'a'}, {id: 'c'}],
  ]);
  await waitFor(() => expect([getMenu(), getFocusedID()]).toEqual(['DELETE', 'button_delete']));
});

it('asks at once when there is nothing to look up, and deletes nothing that it cannot name', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  view = await mount(<DeletableList {...{items, onDelete}} />);
  await choose('button_delete');
  await choose('a');
  await choose('button_delete');
  // Without a look-up there are no items to describe, so only the two buttons have text.
  await waitFor(() => expect(find('modal')?.textContent).toBe('DELETECANCEL'));
  press('Escape');
  await waitFor(() => expect([find('modal'), getFocusedID()]).toEqual([null, 'button_delete']));

  const getSelectedData = vi.fn(async () => Promise.reject(new TypeError('no answer')));
  // The same list is drawn again, with `a` still selected and the focus on delete, so Enter alone
  // starts the look-up. Its failure must close the dialog without deleting.
  await view.render(<DeletableList {...{items, getSelectedData, onDelete}} />);
  press('Enter');
  await waitFor(() => expect(getSelectedData).toHaveBeenCalledTimes(1));
  await waitFor(() => expect([find('modal'), getFocusedID()]).toEqual([null, 'button_delete']));
  expect(onDelete).not.toHaveBeenCalled();
});
