import {expect} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {findAll, tap} from './showScreen';

const getTitle = (row: HTMLElement) => findAll('title', row)[0]?.textContent;

export const findRow = (title: string) => findAll('wide_tile').find(row => getTitle(row) === title);

export const expectRows = (titles: readonly string[]) =>
  waitFor(() => expect(findAll('wide_tile').map(getTitle)).toEqual(titles));

export async function tapInRow(title: string, testID: string): Promise<void> {
  const find = () => findAll(testID, findRow(title) ?? new DocumentFragment())[0];
  await waitFor(() => expect(find(), `${testID} of ${title}`).toBeDefined());
  find()?.click();
}

export const openDeleteMode = () => tap('button_icon_circled_trash');
