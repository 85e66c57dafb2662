import {afterEach, expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Customer} from '@/mw/customer/Customer';
import {ActivateNewEmail} from './ActivateNewEmail';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

it.each([
  [ErrorType.TokenInvalid, 'The link is not valid'],
  [ErrorType.NetworkRequestFailed, 'please try again later'],
])('tells a link that is used up from an answer that is lost (%i)', async (type, text) => {
  vi.spyOn(Customer, 'confirmChangeEmail').mockRejectedValue(new Error(type));
  view = await mount(<ActivateNewEmail token={`token-${type}`} onClosePopup={() => {}} />);
  await vi.waitFor(() => expect(view.host.textContent).toContain(text), {timeout: 15_000});
});
