import {expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from './AccountAlreadyRegisteredPopup';
import {click, readPage, show} from './testing/dialogs';

it('stays open through failed and successful resends, until the account turns out to be active', async () => {
  const send = vi
    .fn(async () => {})
    .mockRejectedValueOnce(new Error(ErrorType.NetworkNoConnection))
    .mockResolvedValueOnce()
    .mockRejectedValueOnce(new Error(ErrorType.AccountAlreadyConfirmed));
  installMw({customer: {sendAccountActivationNotification: send}});
  const onClose = vi.fn();
  const type = AccountAlreadyRegisteredPopupType.Registration;
  await show(<AccountAlreadyRegisteredPopup visible type={type} emailOrUsername="dora" onClose={onClose} />);

  await click('button_resend');
  await expect.poll(readPage).toContain(`Error code: ${ErrorType.NetworkNoConnection}`);
  await click('button_retry');
  await expect.poll(readPage).toContain('Activation mail has been sent.');
  await click('button_ok');
  await click('button_resend');
  await expect.poll(readPage).toMatch(/already (been )?activ/);
  expect(onClose).not.toHaveBeenCalled();
  await click('button_ok');
  expect(onClose).toHaveBeenCalledOnce();
});
