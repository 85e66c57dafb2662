/*
 * Mounts the screen once per row and waits for the text of its outcome. The rows share the stored
 * marks and depend on their order: the third needs the success of the first, and the last needs
 * the mark that the row before it leaves behind.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Customer} from '@/mw/customer/Customer';
import {ActivateNewEmail} from './ActivateNewEmail';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

it.each([
  ['first', undefined, 'successfully changed'],
  ['one', ErrorType.TokenInvalid, 'The link is not valid'],
  // It works once, and its letter is opened again.
  ['first', ErrorType.TokenInvalid, 'successfully changed'],
  ['other', ErrorType.NetworkRequestFailed, 'please try again later'],
  // Whether the try before has used it up nobody knows.
  ['other', ErrorType.TokenInvalid, 'please try again later'],
])('the %s link that ends with type %s reads "%s"', async (token, type, text) => {
  // The third row never gets here, as the stored mark answers first.
  vi.spyOn(Customer, 'confirmChangeEmail').mockImplementation(async () => {
    if (type !== undefined) throw new Error(type);
  });
  view = await mount(<ActivateNewEmail token={token} onClosePopup={() => {}} />);
  await vi.waitFor(() => expect(view.host.textContent).toContain(text), {timeout: 15_000});
});
