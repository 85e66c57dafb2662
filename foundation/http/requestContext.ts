import {Error, ErrorType} from '@/foundation/core/errors';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device/deviceInfo';
import {nativeLocationModule} from '@/foundation/device/nativeLocationModule';
import {environment, KnownVarsValues} from '@/foundation/environment';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {brandBuildConfig} from '@/packages/brand/current';

/** The sign-on's current token. `onUnauthorized` hears when the sign-on refuses the customer. */
export const getToken = async (onUnauthorized?: (error: Error) => void): Promise<string> => {
  try {
    return await boProxy.sso.getToken();
  } catch (failure) {
    const type = failure instanceof Error ? failure.type : ErrorType.UnknownError;
    Log.error('mw/bo-proxy/bo/Utils', 'getToken failed with error:', `${ErrorType[type]}(${type})`);
    if (isRefusal(failure)) onUnauthorized?.(failure);
    throw failure;
  }
};

/** The customer's country code, or null. */
export const getUserDomain = (): string | null => {
  const override =
    brandBuildConfig.countryCodeOverrideAllowed && environment.get(KnownVarsValues.countryCode);
  return override || boProxy.sso.getCountryCode?.() || deviceInfo.getUserDomain() || null;
};

export const getUserAccountGroups = (): string | null =>
  mw.bo.isLoggedIn && !mw.bo.isLoggedIntoAnIncompleteAccount() ? boProxy.sso.getUserAccountGroups() : null;

// The shortest digits that read back to the same number, written without an exponent.
const toDecimal = (value: number): string => {
  const [digits = '', exponent] = String(value).split('e-');
  if (!exponent) return digits;
  return value.toFixed(Number(exponent) + (digits.split('.')[1]?.length ?? 0));
};

/** The text of the GPS header, or null. */
export const getGPSInfo = (): string | null => {
  const location = nativeLocationModule.isReportingAllowed() ? nativeLocationModule.getLastLocation() : null;
  return location && `lat_${toDecimal(location.latitude)}#lon_${toDecimal(location.longitude)}`;
};
