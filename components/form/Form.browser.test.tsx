/*
 * Tests Form in a browser with stages that draw nothing and call back from layout effects. What
 * Form makes of these calls is read from the test id of the tracker, the events sent and the calls
 * of the Back handler.
 */
import {useLayoutEffect} from 'react';
import {expect, it, vi} from 'vitest';
import {press} from '@/components/kit/focus/testing/remoteControl';
import {show} from '@/components/login/testing/dialogs';
import {sendGTMEvent} from '@/mw/reporting/tagManager';
import {installMw} from '@/testing/installMw';
import {Form} from './Form';
import type {FormStageProps} from './FormConfig';

// Vitest lifts this above the imports, so Form gets the mock too.
vi.mock('@/mw/reporting/tagManager', () => ({sendGTMEvent: vi.fn()}));

it('counts across stages, reports only the steps shown, and walks back within a stage', async () => {
  // For such an account Form withholds the event of the very first step, so '1' is missing from
  // the events below.
  installMw({bo: {isLoggedIntoAnIncompleteAccount: () => true}});
  const Stage = ({changeStep, startAt}: FormStageProps & {startAt: number}) => {
    useLayoutEffect(() => changeStep(startAt), [changeStep, startAt]);
    return null;
  };
  const seen = new Set<string>();
  const stage = (name: string, startAt: number) => ({
    steps: 3,
    customInitialization: true,
    // Notes each step index the stage is drawn with, also those of passing renders.
    component: (props: FormStageProps) => {
      seen.add(`${name}${props.stepIndex}`);
      return <Stage {...props} startAt={startAt} />;
    },
  });
  const onBack = vi.fn(() => true);
  const draw = (stageIndex: number) => (
    <Form
      formConfig={{stages: [stage('a', 9), stage('b', 1)], gtmEventNames: ['1', '2', '3', '4', '5']}}
      stageIndex={stageIndex}
      onBackButtonPressed={onBack}
    />
  );
  const current = () => document.querySelector<HTMLElement>('[data-testid^=step_]')?.dataset.testid;

  // Stage a asks for step 9 of its 3 and is held at its last, index 2: the third of 6.
  const redraw = await show(draw(0));
  await expect.poll(current).toBe('step_3_of_6');
  // Stage b starts at index 1, after the 3 steps of a: 3 + 1 = 4, the fifth of 6.
  await redraw(draw(1));
  await expect.poll(current).toBe('step_5_of_6');
  press('Escape');
  await expect.poll(current).toBe('step_4_of_6');
  expect(onBack).not.toHaveBeenCalled();
  // The stage is at its first step now, so the key goes to the owner.
  press('Escape');
  expect(onBack).toHaveBeenCalledOnce();
  // Stage a was left at index 2, which must not leak into b.
  expect(seen).not.toContain('b2');
  // Indexes 2, 4 and 3 in the order shown. The fourth step was skipped on the way in, so '4' comes
  // with the walk back.
  await expect.poll(() => vi.mocked(sendGTMEvent).mock.calls.flat()).toEqual(['3', '5', '4']);
});

it('swallows Back while the stage forbids it', async () => {
  installMw({bo: {isLoggedIntoAnIncompleteAccount: () => true}});
  const Stage = ({setBackBlocked, isSending}: FormStageProps & {isSending: boolean}) => {
    useLayoutEffect(() => setBackBlocked(isSending), [setBackBlocked, isSending]);
    return null;
  };
  const onBack = vi.fn(() => true);
  const draw = (isSending: boolean) => (
    <Form
      formConfig={{
        stages: [{steps: 1, component: props => <Stage {...props} isSending={isSending} />}],
        gtmEventNames: [],
      }}
      stageIndex={0}
      onBackButtonPressed={onBack}
    />
  );
  const redraw = await show(draw(false));
  await redraw(draw(true));
  press('Escape');
  expect(onBack).not.toHaveBeenCalled();
  // Once the block is lifted the same key reaches the owner, as the only step is the first.
  await redraw(draw(false));
  press('Escape');
  expect(onBack).toHaveBeenCalledOnce();
});
