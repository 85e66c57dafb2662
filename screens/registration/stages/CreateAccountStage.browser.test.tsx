import {expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {click, show} from '@/components/login/testing/dialogs';
import {ValidationError} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  createRegistrationFormConfiguration,
  isRegistrationConfigurableStage,
} from '../model/formConfiguration';
import {CreateAccountStage} from './CreateAccountStage';

it.each([
  ['ActiveAccountWithEmailExists', 'onAccountAlreadyActive'],
  ['InactiveAccountWithEmailExists', 'onAccountAlreadyExist'],
  ['Pattern', 'onUnexpectedError'],
] as const)('says why the account is refused that was found free before: %s', async (errorCode, told) => {
  const handlers = {
    onAccountAlreadyActive: vi.fn(),
    onAccountAlreadyExist: vi.fn(),
    onUnexpectedError: vi.fn(),
  };
  const members = {
    system: {setInputFocused: vi.fn(), isKeyboardFocused: () => false},
    customer: {
      getConsents: async () => [],
      validate: async () => undefined,
      register: () => Promise.reject(new ValidationError([{field: 'email', errorCode}])),
    },
  };
  installMw(Object.assign(new EventEmitter(), members));
  const fields = [{code: 'email', group: 'main', type: 'string', required: true, tmId: 'email'}];
  const formConfiguration = createRegistrationFormConfiguration(
    {
      steps: [{action: RegistrationStepAction.CreateAccount, subSteps: [{id: 'account', fields}]}],
      emailAsUsername: true,
      autoActivationEnabled: true,
    },
    undefined,
  );
  const [stage] = formConfiguration.stages;
  if (!stage || !isRegistrationConfigurableStage(stage)) return expect.fail('There is no form');
  const props = fake<Parameters<typeof CreateAccountStage>[0]>({
    ...handlers,
    readOrLeave: (_, read) => read(),
    formConfiguration,
    configuration: stage.configuration,
    stepIndex: 0,
    isLastStage: true,
    displayResult: true,
    setBackBlocked: vi.fn(),
    onCancel: vi.fn(),
  });
  await show(<CreateAccountStage {...props} />);
  await click('input_email');
  await userEvent.keyboard('hanna@kavrin.example');
  await click('button_submit');
  await vi.waitFor(() => expect(handlers[told]).toHaveBeenCalledOnce());
  expect(Object.values(handlers).flatMap(handler => handler.mock.calls)).toHaveLength(1);
});
