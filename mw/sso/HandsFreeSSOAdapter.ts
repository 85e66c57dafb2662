import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {deviceInfo} from '@/foundation/device';
import {HttpStatus} from '@/foundation/http';
import {defaults} from '@/mw/configuration/defaults';
import {zvff} from '@/mw/configuration/zvff';
import {GrantType, type OpenIdConfiguration, type TokenEndpoint, type TokenInfo} from './openId';
import {httpResponseToErrorCode as openIdResponseToErrorCode} from './OpenIdClient';
import {OstrevaSSOAdapter} from './OstrevaSSOAdapter';
import type {LoginInfo} from './SecureStorage';

const httpResponseToErrorCode = (status: number, code: string | undefined, isPage: boolean): Error => {
  // A page says nothing of the device.
  switch (isPage ? undefined : status) {
    case HttpStatus.BadRequest:
      // Its own word, though it may not say more.
      return new Error(ErrorType.SSOUnauthorized, undefined, code ?? '');
    case HttpStatus.Forbidden:
      return new Error(ErrorType.HttpForbidden);
    default:
      return openIdResponseToErrorCode(status, code);
  }
};

/** The device itself signs in, by its serial number. */
export class HandsFreeSSOAdapter extends OstrevaSSOAdapter {
  constructor(signal?: AbortSignal, random: () => number = Math.random) {
    // An operator may set only some of them, and layers replace such a record as a whole.
    const {RetryNumber, RetryBaseDelay, RetryDelayChange, RetryTolerance} = {
      ...defaults.SSO.HandsFreeAuthorization,
      ...zvff.getConfig().SSO.HandsFreeAuthorization,
    };
    super(signal, {
      tag: 'HandsFreeSSOAdapter',
      maxHttpRetries: RetryNumber,
      retryPeriod: retry =>
        (RetryBaseDelay + (retry - 1) * RetryDelayChange + random() * RetryTolerance) * DateUtils.msInSec,
      httpResponseToErrorCode,
    });
  }

  protected override async loginImpl(): Promise<string> {
    const isRenewal = !(await this.isFullLoginNeeded());
    try {
      return await super.loginImpl();
    } catch (error) {
      // Its serial number may still do: nobody is there to type anything else.
      if (isRenewal && isRefusal(error)) return super.loginImpl();
      throw error;
    }
  }

  protected override async isFullLoginNeeded(): Promise<boolean> {
    return !(await this.secureStorage.hasLogin());
  }

  protected override getSSOToken(configuration: OpenIdConfiguration): Promise<TokenInfo> {
    return this.requestUntypedGrant(configuration, {
      serial_number: deviceInfo.getSerialNumber(),
      scope: this.requiredScope,
      grant_type: GrantType.SerialNumber,
    });
  }

  /** An expired refresh token is sent all the same: the server decides. */
  protected override refreshAccessToken(
    configuration: TokenEndpoint,
    {refreshToken = ''}: LoginInfo,
  ): Promise<TokenInfo> {
    return this.requestUntypedGrant(configuration, {
      refresh_token: refreshToken,
      serial_number: deviceInfo.getSerialNumber(),
      scope: this.requiredScope,
      grant_type: GrantType.RefreshToken,
    });
  }

  protected override mapTokenErrors(error: unknown): Error {
    if (error instanceof Error && error.type === ErrorType.HttpForbidden) {
      return new Error(ErrorType.SSODeviceNotRegisteredOrAlreadyActivated, error.message);
    }
    return super.mapTokenErrors(error);
  }
}
