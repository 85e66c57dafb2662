/*
 * Checks that a login step stops listening to the start's abort signal once it is answered, and
 * that aborting rejects a step still waiting for its user.
 */
import {getEventListeners} from 'node:events';
import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {answerCustomStep} from './customLoginStep';

/**
 * Needs two choices, as a single one would be answered without asking.
 */
const step = {
  grant_type: 'com:ostreva:sso-login:grant-type:step:select-single-choice',
  step_id: 's1',
  message_id: 'm1',
  choices: [
    {alias: 'A', label: 'a'},
    {alias: 'B', label: 'b'},
  ],
};

it('a question that is answered leaves nothing behind at the start, which ends an open one', async () => {
  const start = new AbortController();
  const answered = answerCustomStep(step, start.signal, ({onUserResponse}) =>
    onUserResponse({selectedChoices: ['B']}),
  );
  await expect(answered).resolves.toContain('selected_choice=B');
  expect(getEventListeners(start.signal, 'abort')).toEqual([]);
  // The listener is attached before the call returns, so aborting right afterwards already reaches
  // it.
  const open = answerCustomStep(step, start.signal, () => {});
  start.abort();
  await expect(open).rejects.toMatchObject({type: ErrorType.OperationCanceled});
});
