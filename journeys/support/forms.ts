import {expect} from 'vitest';
import type {Visit} from './Visit';

/** The text field of the input with that data key. */
export const field = (visit: Visit, key: string) => visit.shown(`input_${key}`).locator('input');

export async function fill(visit: Visit, values: Record<string, string>): Promise<void> {
  for (const [key, value] of Object.entries(values)) await field(visit, key).fill(value);
}

export const expectFocus = (visit: Visit, testID: string) =>
  expect.poll(visit.focused, {timeout: 20_000}).toBe(testID);

/** Presses the key until the focus has arrived. */
export const walkTo = (visit: Visit, key: string, testID: string) =>
  expect
    .poll(
      async () => {
        if ((await visit.focused()) !== testID) await visit.press(key);
        return visit.focused();
      },
      {timeout: 10_000},
    )
    .toBe(testID);

/** Of the latest letter. */
export async function readLink(visit: Visit): Promise<string> {
  const letters = await visit.control<{link?: string}[]>('GET', 'messages');
  return letters.at(-1)?.link ?? '';
}
