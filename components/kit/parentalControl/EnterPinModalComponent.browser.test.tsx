import {afterEach, expect, it} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {areKeysSecret} from '@/mw/reporting/secretKeys';
import {EnterPinModalComponent} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`);
const press = async (id: string) => {
  await waitFor(() => expect(find(id)).not.toBeNull());
  find(id)?.click();
};
const enterPin = async (title: string, pin: string) => {
  await waitFor(() => expect(find('pinpad_title')?.textContent).toBe(title));
  for (const digit of pin) await press(`button_${digit}`);
  await press('button_icon_arrow_right');
};

it.each([
  {name: 'once', options: {}, pins: ['1234'], calls: ['submit 1234']},
  {
    name: 'twice, and says so first',
    options: {withConfirmation: true, showMessageAfterChange: true, confirmTitle: 'Again'},
    pins: ['1234', '1234'],
    message: 'PIN changed successfully',
    calls: ['submit 1234'],
  },
  {
    name: 'in vain when the second one differs',
    options: {withConfirmation: true, showMessageAfterChange: true, confirmTitle: 'Again'},
    pins: ['1234', '1243'],
    message: 'You have entered two different values. Please try again.',
    calls: ['close'],
  },
])('a new PIN is entered $name', async ({options, pins, message, calls}) => {
  const told: string[] = [];
  const element = (visible: boolean) => (
    <DialogPage>
      <EnterPinModalComponent
        {...options}
        visible={visible}
        title="New PIN"
        onSubmit={pin => told.push(`submit ${pin}`)}
        onClose={() => told.push('close')}
      />
    </DialogPage>
  );
  view = await mount(element(true));
  await enterPin('New PIN', pins[0] ?? '');
  if (pins[1]) await enterPin('Again', pins[1]);
  if (message) {
    await waitFor(() => expect(find('popup_title')?.textContent).toBe(message));
    expect(told).toEqual([]);
    await press('button_ok');
  }
  expect(told).toEqual(calls);
  // The next time all begins anew.
  await view.render(element(false));
  expect(areKeysSecret()).toBe(false);
  await view.render(element(true));
  await waitFor(() => expect(find('pinpad_title')?.textContent).toBe('New PIN'));
  expect(areKeysSecret()).toBe(true);
});
