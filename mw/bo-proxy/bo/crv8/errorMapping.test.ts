import {expect, it} from 'vitest';
import {Error, ErrorType, MWOrderError, ValidationError} from '@/foundation/core/errors';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {AdyenPaymentResultCode, AdyenResponseError, AdyenValidationError} from '@/mw/payment/adyenTypes';
import * as accountErrors from './accountErrors';
import * as billingErrors from './billingErrors';
import * as errorMapping from './errorMapping';

const handlers = {...accountErrors, ...billingErrors, ...errorMapping};

const {BOBadResponse, HttpBadRequest, HttpConflict, HttpForbidden, HttpNotFound, HttpTimeout, UnknownError} =
  ErrorType;

const rejectionOf = (handle: (error: Error) => Promise<unknown>, error: Error): Promise<unknown> =>
  handle(error).then(
    () => undefined,
    (rejection: unknown) => rejection,
  );

type Failure = [type: ErrorType, code?: string | undefined, extra?: unknown];
type Case = [handler: keyof typeof handlers, failure: Failure, type: ErrorType, message?: string];

const cases: Case[] = [
  ['handleSessionError', [HttpForbidden, 'NotEntitled'], ErrorType.PlaybackEntitlementIssue, 'm'],
  ['handleSessionError', [HttpForbidden], ErrorType.PlaybackEntitlementIssue, 'm'],
  ['handleSessionError', [HttpForbidden, 'constructor'], ErrorType.PlaybackEntitlementIssue, 'm'],
  ['handleSessionError', [HttpForbidden, 'LocationNotAllowed'], ErrorType.PlaybackLocationForbidden, 'm'],
  ['handleSessionError', [HttpForbidden, 'AnonymousProxyNotAllowed'], ErrorType.PlaybackVPNForbidden, 'm'],
  [
    'handleSessionError',
    [HttpForbidden, 'TstvOperationUnavailable'],
    ErrorType.PlaybackSessionContentNotAvailable,
    'm',
  ],
  ['handleSessionError', [HttpNotFound, 'LocationNotAllowed'], ErrorType.PlaybackSessionError, 'm'],
  ['handleConcurrencyControlError', [HttpForbidden], ErrorType.PlaybackTooManyConcurrentSessions, 'm'],
  ['handleSessionError', [BOBadResponse], ErrorType.PlaybackSessionGeneralError, 'm'],
  ['handleConcurrencyControlError', [HttpNotFound], ErrorType.PlaybackSessionError, 'm'],
  ['handleConcurrencyControlError', [HttpTimeout], HttpTimeout, 'm'],
  ['handleTicketError', [ErrorType.NetworkRequestFailed], ErrorType.NetworkRequestFailed, 'm'],
  ['handleTicketError', [HttpNotFound], ErrorType.PlaybackSessionNoContent, 'm'],
  ['handleTicketError', [HttpForbidden, 'LocationNotAllowed'], ErrorType.PlaybackLocationForbidden, 'm'],
  // The sign-on is out of reach, breaks down, or says no.
  [
    'handleTicketError',
    [ErrorType.SSOTokenEndpointNotAccessible],
    ErrorType.SSOTokenEndpointNotAccessible,
    'm',
  ],
  [
    'handleTicketError',
    [ErrorType.SSOTokenEndpointUnexpectedError],
    ErrorType.PlaybackSessionGeneralError,
    'm',
  ],
  ['handleTicketError', [ErrorType.SSORefreshTokenExpired], ErrorType.PlaybackSessionError, 'm'],
  ['handleRegisterDeviceError', [HttpForbidden, 'DeviceLimitExceeded'], ErrorType.TooManyDevices, 'm'],
  ['handleRegisterDeviceError', [HttpForbidden], ErrorType.FailedToRegisterNewDevice, 'm'],
  ['handleRegisterDeviceError', [HttpNotFound], ErrorType.FailedToRegisterNewDevice, 'm'],
  [
    'handleUnRegisterDeviceError',
    [BOBadResponse, 'DeviceRemovalLimitExceededException'],
    ErrorType.DeviceRemovalLimitExceededException,
    'm',
  ],
  ['handleUnRegisterDeviceError', [BOBadResponse], ErrorType.FailedToUnregisterDevice, 'm'],
  ['handleStartDownloadError', [HttpForbidden, 'x', 103403], ErrorType.DownloadDeviceLimit, 'm'],
  ['handleStartDownloadError', [HttpForbidden, 'x', 42], HttpForbidden, 'm'],
  ['handleStartDownloadError', [HttpForbidden], HttpForbidden, 'm'],
  ['handleStartDownloadError', [HttpTimeout, undefined, 103403], HttpTimeout, 'm'],
  [
    'handleActivateAccountError',
    [HttpNotFound, 'ConfirmationCodeExpired'],
    ErrorType.AccountDoesntExist,
    'm',
  ],
  [
    'handleActivateAccountError',
    [BOBadResponse, 'ConfirmationCodeInvalid'],
    ErrorType.AccountActivationTokenInvalid,
    'm',
  ],
  ['handleActivateAccountError', [BOBadResponse, 'Other'], BOBadResponse, 'm'],
  ['handleResetPasswordErrors', [HttpNotFound], HttpNotFound, 'm'],
  ['handleResetPasswordErrors', [HttpTimeout], HttpTimeout, 'm'],
  ['handleResetPasswordErrors', [HttpConflict], UnknownError, ''],
  ['handleSetPasswordErrors', [ErrorType.BOInvalidAuthentication], ErrorType.HttpUnauthorized, 'm'],
  ['handleSetPasswordErrors', [HttpBadRequest], HttpBadRequest, 'm'],
  ['handleSetPasswordErrors', [HttpConflict], UnknownError, ''],
  ['handleSetPasswordErrors', [BOBadResponse], BOBadResponse, 'm'],
  ['handleVerifyChangeEmailCodeErrors', [BOBadResponse, 'TokenInvalid'], ErrorType.TokenInvalid, 'm'],
  ['handleVerifyChangeEmailCodeErrors', [BOBadResponse, 'Other'], UnknownError, ''],
  ['handleVerifyChangeEmailCodeErrors', [HttpTimeout], HttpTimeout, 'm'],
  [
    'handleAccountDeletionError',
    [HttpConflict, 'SubscriptionNotCancelled'],
    ErrorType.AccountDeletionNotAllowed,
    'm',
  ],
  ['handleAccountDeletionError', [HttpForbidden, 'SubscriptionNotCancelled'], UnknownError, ''],
  ['handleGetConsentError', [HttpTimeout], HttpTimeout, 'm'],
  [
    'handleTransactionError',
    [HttpForbidden, 'LocationNotAllowed'],
    ErrorType.TransactionLocationForbidden,
    'm',
  ],
  ['handleTransactionError', [HttpForbidden], ErrorType.TransactionFailed, 'm'],
  ['handleTransactionError', [HttpNotFound], HttpNotFound, 'm'],
  ['handleProcessOrderError', [HttpBadRequest], ErrorType.OrderInvalidState, 'm'],
  ['handleOrderCancelResponse', [HttpNotFound], ErrorType.OrderNotFound, 'm'],
  ['handleProcessOrderError', [HttpTimeout], HttpTimeout, 'm'],
  ['handleUpdateSubscriptionErrors', [HttpForbidden, 'UpgradeError'], HttpForbidden, 'm'],
  [
    'handleUpdateSubscriptionErrors',
    [HttpBadRequest, 'TimeoutBetweenProrationAndUpgrade'],
    ErrorType.SubscriptionTimeout,
    '',
  ],
  ['handleUpdateSubscriptionErrors', [HttpBadRequest, 'Other'], UnknownError, 'm'],
  ['handleUpdateSubscriptionErrors', [BOBadResponse, 'UpgradeError'], UnknownError, 'm'],
  ['handleVoucherErrors', [HttpNotFound, 'VoucherNotFound'], ErrorType.VoucherNotFound, 'm'],
  ['handleVoucherErrors', [HttpNotFound, 'HttpNotFound'], UnknownError, 'm'],
  [
    'handleAddCustomerPaymentMethodError',
    [BOBadResponse, 'AdyenException', {}],
    UnknownError,
    "Error doesn't contain Adyen response",
  ],
  ['handleStartSubscriptionError', [HttpTimeout], HttpTimeout, 'm'],
];

it.each(cases)('%s of %j gives %i', async (name, [type, code, extra], expected, message = '') => {
  const handle = handlers[name] as (error: Error) => Promise<unknown>;
  expect(await rejectionOf(handle, new Error(type, 'm', code, extra))).toMatchObject({
    type: expected,
    message,
  });
});

it('an unknown consent counts as not accepted', async () => {
  expect(await handlers.handleGetConsentError(new Error(HttpNotFound))).toEqual({accepted: false});
});

it('a refused order is told by its kind, and keeps its reason', async () => {
  const refused = await rejectionOf(
    handlers.handleCreateOrderError,
    new Error(HttpForbidden, 'm', 'AnonymousProxyNotAllowed'),
  );
  expect(refused).toBeInstanceOf(MWOrderError);
  expect(refused).toMatchObject({
    type: ErrorType.TransactionVPNForbidden,
    code: 'AnonymousProxyNotAllowed',
  });
});

it('a deletion code reaches the screen', async () => {
  const failure = new Error(BOBadResponse, 'm', 'VerificationCodeInvalid');
  expect(await rejectionOf(handlers.handleAccountDeletionError, failure)).toMatchObject({
    code: 'VerificationCodeInvalid',
  });
});

it.each([handlers.handleUpdateSubscriptionErrors, handlers.handleAddCustomerPaymentMethodError])(
  'a declined card gives its reason',
  async handle => {
    const declined = await rejectionOf(
      handle,
      new Error(BOBadResponse, 'm', 'StripeSubscription_incorrect_cvc'),
    );
    expect(declined).toBeInstanceOf(StripeError);
    expect(declined).toMatchObject({
      message: 'm',
      code: 'card_declined',
      type: 'validation_error',
      declineCode: 'incorrect_cvc',
    });
  },
);

it("Adyen's answer comes back from a refused payment method", async () => {
  const adyenResponse = {resultCode: AdyenPaymentResultCode.Refused};
  const failure = new Error(BOBadResponse, 'm', 'AdyenException', {adyenResponse});
  const refused = await rejectionOf(handlers.handleAddCustomerPaymentMethodError, failure);
  expect(refused).toBeInstanceOf(AdyenResponseError);
  expect(refused).toMatchObject({adyenResponse});
  expect(await rejectionOf(handlers.handleAddCustomerPaymentMethodError, refused as Error)).toBe(refused);
});

it("the first field that Adyen refuses is told, in Adyen's words", async () => {
  const failure = new ValidationError([
    {errorCode: 'a', adyenError: {errorCode: 'Other'}},
    {errorCode: 'b', adyenError: {errorCode: 'InvalidBillingAddress'}},
    {errorCode: 'c', adyenError: {errorCode: 'InvalidSocialSecurityNumber', message: 'later'}},
  ]);
  const refused = await rejectionOf(handlers.handleStartSubscriptionError, failure);
  expect(refused).toBeInstanceOf(AdyenValidationError);
  expect(refused).toMatchObject({errorCode: 'InvalidBillingAddress', message: 'Adyen validation error'});
});

it.each([
  ['ActiveSubscriptionModificationException', ErrorType.PaymentMethodAssociatedWithSubscription],
  ['Other', UnknownError],
])('the failed deletion of a payment method (%s) is given, not thrown', (code, type) => {
  expect(handlers.handleRemovePaymentMethodsError(new Error(BOBadResponse, 'm', code))).toMatchObject({
    type,
    message: 'm',
  });
});
