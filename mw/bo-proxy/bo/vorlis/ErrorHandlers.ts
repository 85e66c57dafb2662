/*
 * Turns ordered lists of rules into asynchronous checks of back office answers. An answer is first
 * reduced to the code and message of its error block, then the rules are tried in turn, and a
 * match becomes a thrown error. A block that no rule matches passes through unchanged, so a list
 * that has to refuse whatever is left ends with a rule without conditions. Two further checks look
 * at the HTTP side, the status and the authentication challenge, and one compares a profile PIN.
 * Nothing is remembered between calls.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {HttpStatus, RequestHeadersKeys} from '@/foundation/http';
import {toObject, toText} from '@/foundation/utils/json';
import {ProfileMapper} from './mappers/ProfileMapper';

// The back office reports most failures in an error block inside the answer. Each validator resolves
// with the answer that it was given, or rejects with the error that the block means to its operation.

const TAG = 'ErrorHandlers';

/**
 * The values are compared whole and case-sensitively with the code in the answer, so they have to
 * stay exactly as the server spells them. The member names are free to differ.
 */
export enum InternalErrorCode {
  ESsoError = 'ESsoError',
  ECommonInvalidAlias = 'ECommon.InvalidAlias',
  EInvalidSTBId = 'EInvalidSTBId',
  ECustomerInvalidStbId = 'ECustomer.InvalidStbId',
  ERestServiceError = 'ERestServiceError',
  ELocationGeneral = 'ELocation.General',
  EInvalidSessionId = 'EInvalidSessionId',
  EAccessEntitlementIssue = 'EAccess.EntitlementIssue',
  EAuthorizationNotEntitledToPayPerViewEvent = 'EAuthorization.NotEntitledToPayPerViewEvent',
  EGeoLocationAccessFromLocationForbidden = 'EGeoLocation.AccessFromLocationForbidden',
  ESession5JIncompatibleChannelDetected = 'ESession5J.IncompatibleChannelDetected',
  ESession5JIncompatibleContentDetected = 'ESession5J.IncompatibleContentDetected',
  ESession5JIncompatibleEncodingProfiles = 'ESession5J.IncompatibleEncodingProfiles',
  EAuthorizationTooManyConcurrentPpvSessions = 'EAuthorization.TooManyConcurrentPpvSessions',
  ESystemTooManyConcurrentSessions = 'ESystem.TooManyConcurrentSessions',
  EAuthorizationProductNotViewableOnDeviceType = 'EAuthorization.ProductNotViewableOnDeviceType',
  EInvalidContentId = 'EInvalidContentId',
  EGeneralError = 'EGeneralError',
  /**
   * LegacyInternalErrorCode has a member of the same name but another text:
   * 'ERecording.QuotaExceeded' here, plain 'EQuotaExceeded' there. validateScheduleRecording
   * accepts both.
   */
  EQuotaExceeded = 'ERecording.QuotaExceeded',
  ERecordingManagementNotEntitledOutsideRollingBuffer = 'ERecording.ManagementNotEntitledOutsideRollingBuffer',
  ERecordingOutsideRollingBuffer = 'ERecording.OutsideRollingBuffer',
  ERecordingOutsideRecordingInThePastLimit = 'ERecording.OutsideRecordingInThePastLimit',
  EInvalidEntitlementState = 'EEntitlement.InvalidEntitlementState',
  EExpenditureExceeded = 'EExpenditureExceeded',
  ECustomerExpenditureExceeded = 'ECustomer.ExpenditureExceeded',
  EEntitlementUnsubscriptionNotAllowed = 'EEntitlement.UnsubscriptionNotAllowed',
  EUnsubscriptionNotAllowed = 'EUnsubscriptionNotAllowed',
}

/**
 * Spellings without a prefix, which rules list beside the prefixed ones so that either form leads
 * to the same error.
 */
export enum LegacyInternalErrorCode {
  EInvalidAlias = 'EInvalidAlias',
  EQuotaExceeded = 'EQuotaExceeded',
}

export type Validator = (answer: unknown) => Promise<unknown>;

/**
 * The body is left out because a Response can be read only once. The functions below take the
 * parsed answer as a separate argument.
 */
type HttpAnswer = Pick<Response, 'ok' | 'status' | 'statusText' | 'headers'>;

/** It applies to one of its codes (to any, without a list) with a message that matches. */
interface Rule {
  type: ErrorType;
  codes?: readonly string[];
  /**
   * The rules are shared between calls, so the expression must not carry the g or y flag: test
   * would then keep its lastIndex from one answer to the next and miss matches.
   */
  message?: RegExp;
  /** The error does not carry the server's message. */
  bare?: true;
}

const Code = InternalErrorCode;

/**
 * Gives undefined if there is no block, which the validators take for success. A block without a
 * code or message still counts as a block, so a rule without conditions applies to it.
 */
export function errorBlockOf(answer: unknown): {code: string; message: string} | undefined {
  const block = toObject(answer)['Error'];
  if (!block) return undefined;
  const {InternalError, Message} = toObject(block);
  return {code: toText(InternalError), message: toText(Message)};
}

/** The first rule that applies decides. */
const validator =
  (...rules: Rule[]): Validator =>
  async answer => {
    const block = errorBlockOf(answer);
    // A rule that has both codes and a message needs both to match. Without a block the search is
    // skipped and rule stays undefined.
    const rule =
      block &&
      rules.find(
        ({codes, message}) =>
          (!codes || codes.includes(block.code)) && (!message || message.test(block.message)),
      );
    // The code goes along even when the message is withheld, so a caller can still tell the causes
    // apart.
    if (rule) throw new Error(rule.type, rule.bare ? undefined : block.message, block.code);
    return answer;
  };

/**
 * It has no conditions and matches whatever block there is, so it belongs at the end of a list:
 * rules behind it would not be reached.
 */
const anyError: Rule = {type: ErrorType.BOBadResponse};

const invalidCustomer: Rule = {
  type: ErrorType.BOInvalidCustomerID,
  codes: [Code.ECommonInvalidAlias, LegacyInternalErrorCode.EInvalidAlias],
  bare: true,
};

export const validateResponse = validator(anyError);

/**
 * There is deliberately no closing catch-all in this list: a block about something else passes,
 * and a later check can judge it.
 */
const validateIdentity = validator(
  {type: ErrorType.BOInvalidAuthentication, codes: [Code.ESsoError], bare: true},
  invalidCustomer,
  {
    type: ErrorType.DeviceUnregistered,
    codes: [Code.EInvalidSTBId, Code.ECustomerInvalidStbId],
  },
);

/**
 * Only a failed response is examined, so an ESsoError block that comes with status 200 is not
 * treated as a refused login here. The block is judged before the header because it can name the
 * cause, such as an unknown device, where the header can only say that the token was refused.
 */
export async function validateAuthorizationError(
  {ok, headers}: HttpAnswer,
  answer: unknown,
): Promise<unknown> {
  if (ok) return answer;
  await validateIdentity(answer);
  const challenge = headers.get(RequestHeadersKeys.WWWAuthenticate);
  // Splitting at white space finds the scheme behind another one too: 'Basic realm="x", OstvToken
  // realm="y"' contains the word 'OstvToken'. Without the header, challenge is null and nothing is
  // thrown.
  if (challenge?.split(/\s/).includes('OstvToken')) throw new Error(ErrorType.BOInvalidAuthentication);
  return answer;
}

/**
 * Rejects status 404 and those from 500 upwards. Other failures, such as 400, return the answer,
 * because its error block may explain more than the status does.
 */
export async function validateHttpStatus(
  {ok, status, statusText}: HttpAnswer,
  answer: unknown,
  isSecret = false,
): Promise<unknown> {
  // Logging comes before the throws, so a 404 or 503 leaves its answer in the log as well. A
  // caller whose answer may hold a PIN has to pass isSecret, since the default logs the whole
  // answer.
  if (!ok) Log.error(TAG, 'validateHttpStatus', isSecret ? 'Secret content' : answer);
  if (status === HttpStatus.NotFound) throw new Error(ErrorType.HttpNotFound);
  if (status >= HttpStatus.InternalServerError)
    throw new Error(ErrorType.BOServerError, `${TAG} : ${status} : ${statusText}`);
  return answer;
}

/**
 * The code ERestServiceError alone is not enough for the second rule, and its text is anchored:
 * 'Builder for resource Title' matches, 'No Builder for resource' passes.
 */
export const validateBaseInternalError = validator(
  {type: ErrorType.BOLocationGeneralError, codes: [Code.ELocationGeneral]},
  {type: ErrorType.BONotSupportedProperty, codes: [Code.ERestServiceError], message: /^Builder for resource/},
);

const sessionRefusals: Rule[] = [
  {
    type: ErrorType.PlaybackEntitlementIssue,
    codes: [Code.EAccessEntitlementIssue, Code.EAuthorizationNotEntitledToPayPerViewEvent],
  },
  {type: ErrorType.PlaybackLocationForbidden, codes: [Code.EGeoLocationAccessFromLocationForbidden]},
  {
    type: ErrorType.PlaybackSessionContentNotPlayable,
    codes: [
      Code.ESession5JIncompatibleChannelDetected,
      Code.ESession5JIncompatibleContentDetected,
      Code.ESession5JIncompatibleEncodingProfiles,
    ],
  },
  {
    type: ErrorType.PlaybackTooManyConcurrentSessions,
    codes: [Code.EAuthorizationTooManyConcurrentPpvSessions, Code.ESystemTooManyConcurrentSessions],
  },
  {type: ErrorType.PlaybackNotViewableOnDevice, codes: [Code.EAuthorizationProductNotViewableOnDeviceType]},
  {type: ErrorType.PlaybackSessionInvalidContent, codes: [Code.EInvalidContentId]},
];

/**
 * Copies each refusal with the server's text withheld, leaving sessionRefusals itself unchanged.
 * The closing rule is not bare: an unlisted code such as 'ENew' with message 'x' gives a general
 * error that says 'x'.
 */
const validateSessionCode = validator(...sessionRefusals.map((rule): Rule => ({...rule, bare: true})), {
  type: ErrorType.PlaybackSessionGeneralError,
});

/**
 * The closing rule of validateSessionCode would refuse any block, so a block without a code is let
 * through before it gets there.
 */
export const validateCreateSession: Validator = async answer =>
  errorBlockOf(answer)?.code ? validateSessionCode(answer) : answer;

/**
 * Only an invalid session id ends the session. Another code, such as
 * ESystem.TooManyConcurrentSessions, resolves, and playback is not interrupted by this check.
 */
export const validateKeepAliveSession = validator({
  type: ErrorType.PlaybackSessionExpired,
  codes: [Code.EInvalidSessionId],
});

/**
 * Codes outside the list resolve with the error block still in the answer, so success here does
 * not prove that the recording was scheduled.
 */
export const validateScheduleRecording = validator(
  {type: ErrorType.BOPvrQuotaExceeded, codes: [Code.EQuotaExceeded, LegacyInternalErrorCode.EQuotaExceeded]},
  {
    type: ErrorType.PvrOutsidePastLimit,
    codes: [
      Code.ERecordingManagementNotEntitledOutsideRollingBuffer,
      Code.ERecordingOutsideRollingBuffer,
      Code.ERecordingOutsideRecordingInThePastLimit,
    ],
  },
);

export const validatePurchase = validator(
  {type: ErrorType.PurchaseAlreadyAcquired, codes: [Code.EInvalidEntitlementState]},
  {
    type: ErrorType.PurchaseExpenditureLimitReached,
    codes: [Code.EExpenditureExceeded, Code.ECustomerExpenditureExceeded],
  },
  anyError,
);

/**
 * The first rule needs the text as well as the code: EUnsubscriptionNotAllowed with message 'x'
 * falls through to BOBadResponse.
 */
export const validateUnsubscribe = validator(
  {
    type: ErrorType.UnsubscribeAlreadyRequested,
    codes: [Code.EEntitlementUnsubscriptionNotAllowed, Code.EUnsubscriptionNotAllowed],
    message: /There is already pending unsubscription/,
  },
  anyError,
);

export const validateCustomer = validator(invalidCustomer, anyError);

/**
 * Logs the message of a block before the rules are tried, so it is on record whichever error
 * follows. The operation name serves the log alone.
 */
const deviceValidator =
  (operation: string, ...rules: Rule[]): Validator =>
  answer => {
    const block = errorBlockOf(answer);
    if (block) Log.error(TAG, `${operation}: ${block.message}`);
    return validator(...rules)(answer);
  };

/**
 * It has no codes, so the text alone decides. Registration and unregistration share it and differ
 * in what they report otherwise.
 */
const tooManySwaps: Rule = {
  type: ErrorType.TooManyDeviceSwaps,
  message: /Customer has no available mutations left/,
};

/**
 * The device limits stand before the swaps: a message that mentions both is reported as
 * TooManyDevices. The last rule turns the remaining blocks into a failed registration.
 */
export const validateDeviceRegistration = deviceValidator(
  'registerDevice',
  {type: ErrorType.TooManyDevices, message: /Maximum number of not back-office managed devices/},
  {type: ErrorType.TooManyDevices, message: /Not allowed to register cpe\. Maximum registrations reached\./},
  tooManySwaps,
  {type: ErrorType.FailedToRegisterNewDevice},
);

export const validateDeviceUnregistration = deviceValidator('unregisterDevice', tooManySwaps, {
  type: ErrorType.FailedToUnregisterDevice,
});

/**
 * Unlike the validators it resolves with nothing and does not look at the error block. A PIN that
 * cannot be read throws the mapper's error before the comparison, so it is not mistaken for a
 * wrong PIN. The comparison is between texts: '0123' and '123' differ.
 */
export async function validateProfilePin(answer: unknown, pin: string): Promise<void> {
  const stored = ProfileMapper.profilePinFromJson(toObject(answer)['Profile']);
  if (!stored.ok) throw stored.error;
  if (stored.value !== pin) throw new Error(ErrorType.IncorrectPin);
}
