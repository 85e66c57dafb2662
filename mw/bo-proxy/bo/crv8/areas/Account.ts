import {Error, ErrorType, ValidationError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentSlug, ConsentState} from '@/foundation/domain';
import {toDate, toObject, toOptionalText} from '@/foundation/utils/json';
import type {
  AccountData,
  Consent,
  ConsentInfo,
  CustomerData,
  RegistrationConfiguration,
  RegistrationRequest,
  SubscriptionOperations,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Device} from '@/mw/customer/Device';
import {mw} from '@/mw/mw';
import {createPaymentMethod} from '@/mw/payment/PaymentMethod';
import {extra} from '../../extra';
import {unlessGone} from '../../remove';
import {sendOnce} from '../../sendOnce';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {AccountDeletionErrorCode} from '../../AccountDeletionErrorCode';
import {
  ActivationAccountErrors,
  EmailChangeErrors,
  handleAccountDeletionError,
  handleActivateAccountError,
  handleGetConsentError,
  handleRegisterDeviceError,
  handleResetPasswordErrors,
  handleSetPasswordErrors,
  handleUnRegisterDeviceError,
  handleVerifyChangeEmailCodeErrors,
} from '../errorMapping';
import {DeviceMapper} from '../mappers/DeviceMapper';
import {mapUserConsentsToRequestParams} from '../mappers/mapUserConsentsToRequestParams';
import {
  fixOrderOfRegistrationSteps,
  RegistrationConfigurationMapper,
} from '../mappers/RegistrationConfigurationMapper';
import {handled} from '../requests/handled';
import {spendCode} from '../requests/spendCode';
import type {Profiles} from './Profiles';

const consentFromJson = (name: string, json: unknown): ConsentInfo => {
  const {version, status, date} = toObject(json);
  return {
    name,
    version: toOptionalText(version),
    accepted: status === ConsentState.ACCEPT,
    timestamp: toDate(date),
  };
};

/** The refusal of a name or an address that some account has. */
const isTaken = (error: unknown): true | undefined =>
  (error instanceof ValidationError && error.errors.some(({errorCode}) => errorCode.endsWith('Exists'))) ||
  undefined;

const isFilled = (value: unknown): boolean => !!(typeof value === 'string' ? value.trim() : value);

/** The customer with devices and consents, and the account before and after a login. */
export class Account {
  constructor(
    private readonly connection: Connection,
    private readonly profiles: Pick<Profiles, 'getProfiles'>,
    private readonly subscriptions: Pick<SubscriptionOperations, 'getUserSubscriptions'>,
  ) {}

  async getCustomer(): Promise<CustomerData> {
    const profiles = await this.profiles.getProfiles();
    const mainProfile = profiles.find(({isMain}) => isMain);
    if (!mainProfile) {
      Log.error(TAG, 'Could not find main profile!');
      throw new Error(ErrorType.LoginError);
    }
    // Only carries an earlier acceptance over into the consents.
    const eula = await extra('licence', this.getConsent(ConsentSlug.ZelvoEula, mainProfile.id));
    return {
      externalId: boProxy.sso.getIdentity().id,
      profiles,
      mainProfile,
      defaultProfileId: mainProfile.id,
      ...(eula?.accepted && {acceptedEULAVersion: eula.version}),
    };
  }

  // Devices

  async getDevices(): Promise<Device[]> {
    return DeviceMapper.devicesFromJson(await this.connection.requester.sendRequest(CRV8Api.getDevices()));
  }

  async registerDevice(device: Device): Promise<void> {
    await sendOnce(
      () => this.connection.requester.sendRequest(CRV8Api.registerDevice(device)),
      async () => (await this.getDevices()).find(({id}) => id === device.id),
    ).catch(handled(handleRegisterDeviceError));
  }

  /** One after the other; a refusal leaves the rest registered. */
  async unregisterDevices(devices: Device[]): Promise<void> {
    for (const {backOfficeId, id} of devices) {
      await this.connection.requester
        .sendRequest(CRV8Api.unregisterDevices(backOfficeId ?? id))
        .catch(unlessGone)
        .catch(handled(handleUnRegisterDeviceError));
    }
  }

  // Consents

  getConsentList(): Promise<Consent[]> {
    return this.connection.uxManager.getConsentList();
  }

  async getConsentInfoList(): Promise<ConsentInfo[]> {
    const {isAnonymous, mainProfile} = mw.customer;
    if (isAnonymous) {
      Log.error(TAG, 'Failed to get consent info - Anonymous user');
      return [];
    }
    if (!mainProfile) {
      Log.error(TAG, 'Failed to get consent info - main profile is missing');
      throw new Error(ErrorType.ProfileNotFound);
    }
    try {
      const answer = await this.connection.requester.sendRequest(CRV8Api.getConsentInfoList(mainProfile.id));
      return Object.entries(toObject(answer)).map(([slug, json]) => consentFromJson(slug, json));
    } catch (error) {
      Log.error(TAG, 'Failed to get consent info - got error', error);
      throw error;
    }
  }

  async getConsent(slug: string, profileId: string): Promise<ConsentInfo> {
    try {
      const answer = await this.connection.requester.sendRequest(CRV8Api.getConsent(profileId, slug));
      return consentFromJson(slug, answer);
    } catch (error) {
      return {name: slug, ...(await handled(handleGetConsentError)(error))};
    }
  }

  async setConsent(slug: string, _version: string, accepted: boolean): Promise<void> {
    const {mainProfile} = mw.customer;
    if (!mainProfile) {
      Log.error(TAG, 'Could not find main profile!');
      throw new Error(ErrorType.CustomerUpdateFailure);
    }
    return this.connection.requester.sendRequest(CRV8Api.setConsent(mainProfile.id, slug, accepted));
  }

  // Registration

  async getRegistrationConfiguration(): Promise<RegistrationConfiguration> {
    const answer = await this.connection.unauthenticatedRequester.sendRequest(
      CRV8Api.getRegistrationConfiguration(),
    );
    return RegistrationConfigurationMapper.fromJson(fixOrderOfRegistrationSteps(answer));
  }

  async registerAccount({accountData, userConsents}: RegistrationRequest): Promise<unknown> {
    const fields = Object.entries(accountData).map(
      ([field, value]) => `${field}: ${isFilled(value) ? 'filled' : 'not filled'}`,
    );
    Log.info(TAG, 'register customer', fields.join(', '));
    const account = {...accountData, consents: mapUserConsentsToRequestParams(userConsents)};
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
    return spendCode(unauthenticatedRequester, CRV8Api.activateAccount(account, confirmationCode), [
      ActivationAccountErrors.AccountAlreadyConfirmed,
    ]).catch(handled(handleActivateAccountError));
  }

  async sendAccountActivationNotification(emailOrUsername: string): Promise<unknown> {
    return this.connection.unauthenticatedRequester
      .sendRequest(CRV8Api.sendAccountActivationNotification(emailOrUsername))
      .catch(handled(handleActivateAccountError));
  }

  // Account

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
    return spendCode(this.connection.unauthenticatedRequester, CRV8Api.setPassword(password, resetToken), [
      ErrorType.BOInvalidAuthentication,
    ]).catch(handled(handleSetPasswordErrors));
  }

  async requestEmailChange(): Promise<unknown> {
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
    return spendCode(this.connection.unauthenticatedRequester, CRV8Api.confirmChangeEmail(token), [
      EmailChangeErrors.TokenInvalid,
    ]).catch(handled(handleVerifyChangeEmailCodeErrors));
  }

  /** A subscription that an app store manages would go on costing money. */
  async requestAccountDelete(): Promise<unknown> {
    const subscriptions = await this.subscriptions.getUserSubscriptions();
    const external = subscriptions.find(each => !each.isCancelled() && each.isExternal());
    if (external) {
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
    return spendCode(this.connection.requester, CRV8Api.deleteAccount(code), [
      ErrorType.BOInvalidAuthentication,
      ErrorType.HttpNotFound,
      ErrorType.SSORefreshTokenUnauthorized,
    ]).catch(handled(handleAccountDeletionError));
  }
}
