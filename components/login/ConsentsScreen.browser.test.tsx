import {expect, it, vi} from 'vitest';
import {press} from '@/components/kit/focus/testing/remoteControl';
import {createVoidPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ConsentType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {ConsentsScreen} from './ConsentsScreen';
import {click, readPage, show} from './testing/dialogs';

const consent = (name: string, type: ConsentType) => ({
  name,
  type,
  version: '2',
  title: name,
  consent: `<p>About ${name}</p>`,
  isDefaultChecked: false,
});
const consents = [consent('terms', ConsentType.Mandatory), consent('offers', ConsentType.Optional)];

it('saves one answer at a time, and skips nothing after a failure or Back', async () => {
  const saving = createVoidPromise();
  const setConsent = vi
    .fn(async (..._answer: unknown[]) => {})
    .mockReturnValueOnce(saving.promise)
    .mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  installMw({customer: {setConsent}});
  const onHandled = vi.fn();
  await show(<ConsentsScreen consents={consents} onHandled={onHandled} />);

  await click('button_ok');
  await click('button_ok');
  saving.resolve();
  await expect.poll(readPage).toContain('About offers');
  press('Escape');
  await click('button_cancel');
  await expect.poll(readPage).toContain('currently unavailable');
  expect(onHandled).not.toHaveBeenCalled();
  await click('button_ok');
  await click('button_cancel');

  await expect.poll(() => onHandled.mock.calls).toHaveLength(1);
  expect(setConsent.mock.calls).toEqual([
    ['terms', '2', true],
    ['offers', '2', false],
    ['offers', '2', false],
  ]);
});
