/*
 * Carries out the account forms: registration, activation, a new password or address, and
 * deletion. Steps that must work before a login use the unauthenticated requester, the others the
 * signed-in one. Codes that can be used only once go through spendCode, with the refusals that may
 * mean an earlier sending has already spent them. The handlers from accountErrors then give the
 * remaining failures their types. Deletion also sets a flag on the connection, which other users
 * of that connection can see.
 */
import {Error, ErrorType, ValidationError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {
  AccountData,
  RegistrationConfiguration,
  RegistrationRequest,
  SubscriptionOperations,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {createPaymentMethod} from '@/mw/payment/PaymentMethod';
import {sendOnce} from '../../sendOnce';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {AccountDeletionErrorCode} from '../../AccountDeletionErrorCode';
import {
  ActivationAccountErrors,
  EmailChangeErrors,
  handleAccountDeletionError,
  handleActivateAccountError,
  handleResetPasswordErrors,
  handleSetPasswordErrors,
  handleVerifyChangeEmailCodeErrors,
} from '../accountErrors';
import {mapUserConsentsToRequestParams} from '../mappers/mapUserConsentsToRequestParams';
import {
  fixOrderOfRegistrationSteps,
  RegistrationConfigurationMapper,
} from '../mappers/RegistrationConfigurationMapper';
import {handled} from '../requests/handled';
import {spendCode} from '../requests/spendCode';

/** The refusal of a name or an address that some account has. */
const isTaken = (error: unknown): true | undefined =>
  (error instanceof ValidationError && error.errors.some(({errorCode}) => errorCode.endsWith('Exists'))) ||
  undefined;

/**
 * Blanks count as nothing: '   ' gives false, and so do 0, false and null.
 */
const isFilled = (value: unknown): boolean => !!(typeof value === 'string' ? value.trim() : value);

/** What forms do with an account: register, activate, change and delete it. */
export class AccountForms {
  constructor(
    private readonly connection: Connection,
    private readonly subscriptions: Pick<SubscriptionOperations, 'getUserSubscriptions'>,
  ) {}

  async getRegistrationConfiguration(): Promise<RegistrationConfiguration> {
    const answer = await this.connection.unauthenticatedRequester.sendRequest(
      CRV8Api.getRegistrationConfiguration(),
    );
    // The steps are put in order on the raw answer, before the mapper reads them.
    return RegistrationConfigurationMapper.fromJson(fixOrderOfRegistrationSteps(answer));
  }

  async registerAccount({accountData, userConsents}: RegistrationRequest): Promise<unknown> {
    // Only the name of each field and whether it is filled go to the log, as in 'password: filled,
    // surname: not filled'. The values must stay out of it.
    const fields = Object.entries(accountData).map(
      ([field, value]) => `${field}: ${isFilled(value) ? 'filled' : 'not filled'}`,
    );
    Log.info(TAG, 'register customer', fields.join(', '));
    const account = {...accountData, consents: mapUserConsentsToRequestParams(userConsents)};
    // The second function decides after a lost answer. If validation passes, the address is still
    // free and the account was not made, so it gives undefined; a refusal whose code ends in
    // 'Exists' gives true.
    return sendOnce(
      () => this.connection.unauthenticatedRequester.sendRequest(CRV8Api.registerAccount(account)),
      // The form has found the address free: who has it now is this very account.
      () => this.validateAccount(accountData).then(() => undefined, isTaken),
    );
  }

  async finishAccountRegistration(): Promise<unknown> {
    return this.connection.requester.sendRequest(CRV8Api.registrationComplete());
  }

  async activateAccount(account: string, confirmationCode: string): Promise<unknown> {
    const {unauthenticatedRequester} = this.connection;
    // An account that is already confirmed is listed because a first sending may have confirmed it
    // before its answer was lost.
    return spendCode(unauthenticatedRequester, CRV8Api.activateAccount(account, confirmationCode), [
      ActivationAccountErrors.AccountAlreadyConfirmed,
    ]).catch(handled(handleActivateAccountError));
  }

  async sendAccountActivationNotification(emailOrUsername: string): Promise<unknown> {
    return this.connection.unauthenticatedRequester
      .sendRequest(CRV8Api.sendAccountActivationNotification(emailOrUsername))
      .catch(handled(handleActivateAccountError));
  }

  async getAccount(): Promise<AccountData> {
    return this.connection.requester.sendRequest<AccountData>(CRV8Api.getAccount());
  }

  async validateAccount(account: AccountData): Promise<unknown> {
    return this.connection.unauthenticatedRequester.sendRequest(CRV8Api.validateAccount(account));
  }

  async updateAccount(changes: AccountData): Promise<unknown> {
    return this.connection.requester.sendRequest(CRV8Api.updateAccount(changes));
  }

  async resetPassword(emailOrUsername: string): Promise<unknown> {
    return this.connection.unauthenticatedRequester
      .sendRequest(CRV8Api.resetPassword(emailOrUsername))
      .catch(handled(handleResetPasswordErrors));
  }

  async setPassword(password: string, resetToken: string): Promise<unknown> {
    // A token spent by a lost first sending comes back as an invalid authentication. Without a
    // lost answer, the handler turns that same refusal into HttpUnauthorized.
    return spendCode(this.connection.unauthenticatedRequester, CRV8Api.setPassword(password, resetToken), [
      ErrorType.BOInvalidAuthentication,
    ]).catch(handled(handleSetPasswordErrors));
  }

  async requestEmailChange(): Promise<unknown> {
    // Sent plainly, without a repeat, since each request brings a letter. The cause of a failure
    // is kept only in the log; the caller learns no more than UnknownError.
    try {
      return await this.connection.requester.sendRequest(CRV8Api.requestEmailChange());
    } catch (error) {
      Log.error(TAG, 'Change email error', error);
      throw new Error(ErrorType.UnknownError);
    }
  }

  async verifyChangeEmailCode(code: string): Promise<unknown> {
    return this.connection.requester
      .sendRequest(CRV8Api.verifyChangeEmailCode(code))
      .catch(handled(handleVerifyChangeEmailCodeErrors));
  }

  async verifyNewEmail(email: string, code: string): Promise<unknown> {
    return spendCode(this.connection.requester, CRV8Api.verifyNewEmail(email, code), [
      EmailChangeErrors.VerificationCodeInvalid,
    ]).catch(handled(handleVerifyChangeEmailCodeErrors));
  }

  async confirmChangeEmail(token: string): Promise<unknown> {
    // No login is needed here: the token alone identifies the change.
    return spendCode(this.connection.unauthenticatedRequester, CRV8Api.confirmChangeEmail(token), [
      EmailChangeErrors.TokenInvalid,
    ]).catch(handled(handleVerifyChangeEmailCodeErrors));
  }

  /** A subscription that an app store manages would go on costing money. */
  async requestAccountDelete(): Promise<unknown> {
    const subscriptions = await this.subscriptions.getUserSubscriptions();
    // Both conditions count: a cancelled external subscription does not stand in the way, and
    // neither does an active one that is not external.
    const external = subscriptions.find(each => !each.isCancelled() && each.isExternal());
    if (external) {
      // Thrown before anything is sent, so no letter with a code goes out. The payment method goes
      // along so the caller can tell who manages the subscription.
      throw new Error(
        ErrorType.AccountDeletionNotAllowed,
        'External subscription is still active',
        AccountDeletionErrorCode.ThirdPartySubscriptionLinked,
        createPaymentMethod(external.order.paymentMethodId),
      );
    }
    return this.connection.requester
      .sendRequest(CRV8Api.requestAccountDelete())
      .catch(handled(handleAccountDeletionError));
  }

  async deleteAccount(code: string): Promise<unknown> {
    const {connection} = this;
    // Before its answer, which may be lost.
    connection.isAccountDeleted = true;
    // Once the account is gone, a repeated request can fail in any of these three ways: the login
    // is no longer valid, the account is not found, or the token cannot be refreshed. Each can
    // therefore mean that the first sending succeeded.
    return spendCode(connection.requester, CRV8Api.deleteAccount(code), [
      ErrorType.BOInvalidAuthentication,
      ErrorType.HttpNotFound,
      ErrorType.SSORefreshTokenUnauthorized,
    ]).catch(
      handled(error => {
        // The account still exists after a refusal, so the flag has to be taken back before the
        // error is mapped. Left set, it would mark a living account as deleted.
        connection.isAccountDeleted = false;
        return handleAccountDeletionError(error);
      }),
    );
  }
}
