import {decode, isValid} from 'js-base64';
import {Log} from '@/foundation/core/log';

const TAG = 'JwsUtils';

/** The JSON text of a token's claims, or an empty text when it cannot be decoded. */
export const decodeJWTPayload = (token: string): string => {
  try {
    const payload = token.split('.')[1];
    if (!payload || !isValid(payload)) throw new TypeError('The token has no Base64url payload');
    return decode(payload);
  } catch (error) {
    Log.error(TAG, 'decodeJWTPayload: failed', error);
    return '';
  }
};
