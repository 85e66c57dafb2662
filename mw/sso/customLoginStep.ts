/*
 * Turns a login step from the server into a question for the user and the answer into a
 * form-encoded request body. The grant type selects the kind of question, and the same kind later
 * selects the parameter names. The wait ends with an answer, a cancellation by the user or the
 * abort of the signal, whichever comes first.
 */
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {objectToRequestParams} from '@/foundation/http';
import {CustomSSOActionType, type CustomSSOActionRequest} from './CustomSSOActionRequest';
import {customStepActionTypes, type CustomStep} from './openId';

/** Aliases of the chosen choices, or the typed text; a choice of one needs no user. */
const getUserChoices = async (
  {step_id, message_id, choices}: CustomStep,
  type: CustomSSOActionType,
  signal: AbortSignal,
  askUser: (request: CustomSSOActionRequest) => void,
): Promise<string[]> => {
  const offered = choices ?? [];
  // Typed input needs no choices; the other kinds cannot be answered without one.
  if (type !== CustomSSOActionType.InputValue) {
    const [first] = offered;
    if (!first) throw new Error(ErrorType.SSOInvalidResponse, 'A login step offers no choices');
    if (offered.length === 1) return [first.alias];
  }
  const {promise, resolve, reject} = createPromise<string[]>();
  const onAbort = () => reject(new Error(ErrorType.OperationCanceled));
  // Attached before asking, since askUser may answer or abort right away.
  signal.addEventListener('abort', onAbort);
  askUser({
    id: step_id,
    type,
    message: message_id,
    choices: offered,
    onUserResponse: ({selectedChoices}) => resolve(selectedChoices),
    onUserCancel: () => reject(new Error(ErrorType.SSOCanceledByUser)),
  });
  // A start may last for weeks.
  return promise.finally(() => signal.removeEventListener('abort', onAbort));
};

const userChoicesToString = (type: CustomSSOActionType, choices: string[]): string => {
  // An empty answer is sent as an empty value for a single choice or an input.
  const [first = ''] = choices;
  switch (type) {
    case CustomSSOActionType.SingleChoice:
      return objectToRequestParams({selected_choice: first});
    case CustomSSOActionType.InputValue:
      return objectToRequestParams({value: first});
    case CustomSSOActionType.MultiChoice:
      // Repeats the parameter for each choice: A and B give selected_choices=A&selected_choices=B.
      return choices.map(choice => objectToRequestParams({selected_choices: choice})).join('&');
  }
};

/** Has an interactive login step answered; resolves with the request body that tells the server. */
export const answerCustomStep = async (
  step: CustomStep,
  signal: AbortSignal,
  askUser: (request: CustomSSOActionRequest) => void,
): Promise<string> => {
  const {grant_type, step_id} = step;
  const type = customStepActionTypes[grant_type];
  // Refused before the user is bothered with a question that could not be answered.
  if (type === undefined) throw new Error(ErrorType.SSOInvalidResponse, `Unknown login step ${grant_type}`);
  const choices = await getUserChoices(step, type, signal, askUser);
  return `${objectToRequestParams({grant_type, step_id})}&${userChoicesToString(type, choices)}`;
};
