import {expect} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';

export const findAll = (testID: string) => [
  ...document.querySelectorAll<HTMLElement>(`[data-testid="${testID}"]`),
];

export const isDisabled = (testID: string): boolean => findAll(testID).at(-1)?.ariaDisabled === 'true';

export const readPage = (): string => document.body.textContent;

export const see = (text: string) => waitFor(() => expect(readPage()).toContain(text));

export const miss = (text: string) => waitFor(() => expect(readPage()).not.toContain(text));

/** Each when it has come and can be pressed; of several, the one in front. */
export async function press(...testIDs: string[]): Promise<void> {
  for (const testID of testIDs) {
    await waitFor(() =>
      expect([testID, findAll(testID).length > 0 && !isDisabled(testID)]).toEqual([testID, true]),
    );
    findAll(testID).at(-1)?.click();
  }
}

export async function enterPin(title: string, pin: string): Promise<void> {
  await waitFor(() => expect(findAll('pinpad_title').at(-1)?.textContent).toBe(title));
  await press(...pin.split('').map(digit => `button_${digit}`), 'button_icon_arrow_right');
}

export async function type(testID: string, text: string): Promise<void> {
  const getField = () => findAll(testID).at(-1)?.querySelector('input');
  // What is typed before the stored text has come would be lost.
  await waitFor(() => expect(getField() && !isDisabled(testID)).toBe(true));
  // React watches the field's own property.
  Reflect.set(HTMLInputElement.prototype, 'value', text, getField());
  getField()?.dispatchEvent(new Event('input', {bubbles: true}));
}
