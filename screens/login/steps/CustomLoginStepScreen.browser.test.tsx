/*
 * Puts two questions to one mounted screen, to check the order of the answers and the reset
 * between them.
 */
import {expect, it, vi} from 'vitest';
import {click, show} from '@/components/login/testing/dialogs';
import {CustomSSOActionType} from '@/mw/sso/CustomSSOActionRequest';
import {installMw} from '@/testing/installMw';
import {CustomLoginStepScreen} from './CustomLoginStepScreen';

it('sends the choices in the order of choosing, and starts the next question empty', async () => {
  installMw({});
  const onNextStep = vi.fn();
  // A new choices array is mapped at each call, and that alone tells the screen that another
  // question has come.
  const ask = () => (
    <CustomLoginStepScreen
      type={CustomSSOActionType.MultiChoice}
      choices={['a', 'b', 'c'].map(alias => ({alias, label: alias}))}
      message=""
      onNextStep={onNextStep}
      onCancelStep={vi.fn()}
    />
  );
  const redraw = await show(ask());
  // The selection goes from a to a, b, then to b, and ends as b, a.
  for (const id of ['choice_a', 'choice_b', 'choice_a', 'choice_a', 'button_next']) await click(id);
  await redraw(ask());
  // The first button_next is disabled for want of a choice and sends nothing.
  for (const id of ['button_next', 'choice_c', 'button_next']) await click(id);
  expect(onNextStep.mock.calls).toEqual([[{selectedChoices: ['b', 'a']}], [{selectedChoices: ['c']}]]);
});
