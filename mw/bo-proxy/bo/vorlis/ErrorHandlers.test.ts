/*
 * Runs the validators from ErrorHandlers against small answers that hold an error block. A row
 * names a validator, the code and message of the block, and the expected error type and text.
 * Where the type is undefined the validator has to hand back the answer it was given. The second
 * table covers the session refusals whose server text must not reach the error.
 */
import {beforeEach, expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import * as ErrorHandlers from './ErrorHandlers';
import {installAdapter} from './testing/standIns';

// Vitest takes a function returned from beforeEach for a clean-up, so void drops whatever
// installAdapter returns.
beforeEach(() => void installAdapter());

const swaps = 'Customer has no available mutations left';
const unmanaged = 'Maximum number of not back-office managed devices reached';
/**
 * This text satisfies two device rules at once, the registration limit and the swaps. The row that
 * uses it expects TooManyDevices, which pins the order of the rules.
 */
const both = `Not allowed to register cpe. Maximum registrations reached. ${swaps}`;

// An empty expected message has two causes: the rule withholds the server's text, as for
// EInvalidAlias, or the block had no Message at all.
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
  ['validateScheduleRecording', 'ERecording.OutsideRollingBuffer', 'x', ErrorType.PvrOutsidePastLimit, 'x'],
  [
    'validateScheduleRecording',
    'ERecording.ManagementNotEntitledOutsideRollingBuffer',
    'x',
    ErrorType.PvrOutsidePastLimit,
    'x',
  ],
  ['validatePurchase', 'EExpenditureExceeded', 'x', ErrorType.PurchaseExpenditureLimitReached, 'x'],
  ['validatePurchase', undefined, 'x', ErrorType.BOBadResponse, 'x'],
  ['validateCustomer', 'EOther', 'x', ErrorType.BOBadResponse, 'x'],
  ['validateDeviceRegistration', 'E', swaps, ErrorType.TooManyDeviceSwaps, swaps],
  ['validateDeviceRegistration', 'E', unmanaged, ErrorType.TooManyDevices, unmanaged],
  ['validateScheduleRecording', 'EOther', 'x', undefined, ''],
  ['validateUnsubscribe', 'EUnsubscriptionNotAllowed', 'x', ErrorType.BOBadResponse, 'x'],
  ['validateCustomer', 'EInvalidAlias', 'x', ErrorType.BOInvalidCustomerID, ''],
  ['validateDeviceRegistration', undefined, both, ErrorType.TooManyDevices, both],
  ['validateDeviceRegistration', 'E', undefined, ErrorType.FailedToRegisterNewDevice, ''],
  ['validateDeviceUnregistration', 'E', 'x', ErrorType.FailedToUnregisterDevice, 'x'],
  ['validateBaseInternalError', 'ERestServiceError', 'No Builder for resource', undefined, ''],
  ['validateBaseInternalError', 'ELocation.General', 'x', ErrorType.BOLocationGeneralError, 'x'],
] as const)('%s judges %s "%s"', async (name, InternalError, Message, type, message) => {
  // An undefined code or message still leaves an object under Error, so these rows test an
  // incomplete block and not a missing one.
  const answer = {Error: {InternalError, Message}};
  const judged = {...ErrorHandlers}[name](answer);
  // toBe compares identity, so a validator that returned an equal copy would fail here. A
  // rejection fails the row too, because the await throws.
  if (type === undefined) expect(await judged).toBe(answer);
  else await expect(judged).rejects.toMatchObject({type, message});
});

it.each([
  ['EAccess.EntitlementIssue', ErrorType.PlaybackEntitlementIssue],
  ['EAuthorization.NotEntitledToPayPerViewEvent', ErrorType.PlaybackEntitlementIssue],
  ['EGeoLocation.AccessFromLocationForbidden', ErrorType.PlaybackLocationForbidden],
  ['ESession5J.IncompatibleChannelDetected', ErrorType.PlaybackSessionContentNotPlayable],
  ['ESession5J.IncompatibleContentDetected', ErrorType.PlaybackSessionContentNotPlayable],
  ['EAuthorization.TooManyConcurrentPpvSessions', ErrorType.PlaybackTooManyConcurrentSessions],
  ['EAuthorization.ProductNotViewableOnDeviceType', ErrorType.PlaybackNotViewableOnDevice],
])('refuses a session for %s without the words of the server', async (InternalError, type) => {
  // The server sends 'x' in each row, so the empty message proves that the text was dropped and
  // was not merely absent.
  await expect(
    ErrorHandlers.validateCreateSession({Error: {InternalError, Message: 'x'}}),
  ).rejects.toMatchObject({type, message: ''});
});
