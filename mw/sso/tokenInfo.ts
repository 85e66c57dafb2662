import {DateUtils} from '@/foundation/core/dates';
import {md5} from '@/foundation/core/md5';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {TokenAnswer, TokenInfo} from './openId';

export const parseToken = (answer: Partial<TokenAnswer> | null, now = Date.now()): TokenInfo => {
  if (!answer?.expires_in) throw new Error(ErrorType.SSOTokenInfoInvalid);
  if (!answer.access_token) throw new Error(ErrorType.SSOTokenInfoNoAccessToken);
  if (!answer.token_type) throw new Error(ErrorType.SSOTokenInfoNoTokenType);

  const {refresh_token: refreshToken, refresh_expires_in: refreshLifetime, next_step: nextStep} = answer;
  const tokenInfo: TokenInfo = {
    token: answer.access_token,
    tokenExpiration: now + answer.expires_in * DateUtils.msInSec,
  };
  if (refreshToken) {
    tokenInfo.loginInfo = {refreshToken};
    if (typeof refreshLifetime === 'number') {
      tokenInfo.loginInfo.refreshTokenExpiration =
        refreshLifetime && now + refreshLifetime * DateUtils.msInSec;
    }
  }
  if (nextStep) tokenInfo.nextStep = nextStep;
  return tokenInfo;
};

const describe = (secret: string | undefined, expiration: number | undefined): string => {
  if (!secret) return 'none';
  return `${md5(secret)}, ${expiration ? `expires ${new Date(expiration).toISOString()}` : 'without known expiry'}`;
};

/** For the log: digests in place of the tokens. */
export const describeTokens = ({token, tokenExpiration, loginInfo}: TokenInfo): string =>
  [
    `access token ${describe(token, tokenExpiration)}`,
    `refresh token ${describe(loginInfo?.refreshToken, loginInfo?.refreshTokenExpiration)}`,
  ].join('; ');
