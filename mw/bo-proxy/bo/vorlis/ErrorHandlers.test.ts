import {beforeEach, expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import * as ErrorHandlers from './ErrorHandlers';
import {installAdapter} from './testing/standIns';

beforeEach(() => void installAdapter());

const both =
  'Not allowed to register cpe. Maximum registrations reached. Customer has no available mutations left';

it.each([
  [
    'validateCreateSession',
    'ESession5J.IncompatibleEncodingProfiles',
    'x',
    ErrorType.PlaybackSessionContentNotPlayable,
    '',
  ],
  ['validateCreateSession', 'ENew', 'x', ErrorType.PlaybackSessionGeneralError, 'x'],
  ['validateCreateSession', undefined, 'x', undefined, ''],
  ['validateKeepAliveSession', 'ESystem.TooManyConcurrentSessions', 'x', undefined, ''],
  ['validateScheduleRecording', 'EQuotaExceeded', 'x', ErrorType.BOPvrQuotaExceeded, 'x'],
  ['validateScheduleRecording', 'EOther', 'x', undefined, ''],
  ['validateUnsubscribe', 'EUnsubscriptionNotAllowed', 'x', ErrorType.BOBadResponse, 'x'],
  ['validateCustomer', 'EInvalidAlias', 'x', ErrorType.BOInvalidCustomerID, ''],
  ['validateDeviceRegistration', undefined, both, ErrorType.TooManyDevices, both],
  ['validateDeviceRegistration', 'E', undefined, ErrorType.FailedToRegisterNewDevice, ''],
  ['validateDeviceUnregistration', 'E', 'x', ErrorType.FailedToUnregisterDevice, 'x'],
  ['validateBaseInternalError', 'ERestServiceError', 'No Builder for resource', undefined, ''],
  ['validateBaseInternalError', 'ELocation.General', 'x', ErrorType.BOLocationGeneralError, 'x'],
] as const)('%s judges %s "%s"', async (name, InternalError, Message, type, message) => {
  const answer = {Error: {InternalError, Message}};
  const judged = {...ErrorHandlers}[name](answer);
  if (type === undefined) expect(await judged).toBe(answer);
  else await expect(judged).rejects.toMatchObject({type, message});
});
