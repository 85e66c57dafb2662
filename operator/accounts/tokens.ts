import {createHmac, randomBytes, timingSafeEqual} from 'node:crypto';
import {isRecord} from '../http/shape.ts';

export interface TokenClaims {
  /** What the token is for. */
  use: 'access' | 'refresh' | 'change preview' | 'end preview';
  accountId: string;
  /** The login that it belongs to; ending the session voids all of its tokens. */
  session: string;
  /** Seconds since the epoch. */
  exp: number;
  [claim: string]: unknown;
}

/** Of this process only: a restart signs everybody out. */
const key = randomBytes(32);

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
const sign = (content: string) => createHmac('sha256', key).update(content).digest();

export const createToken = (claims: TokenClaims) => {
  const content = `${encode({alg: 'HS256', typ: 'JWT'})}.${encode({...claims, jti: randomBytes(6).toString('hex')})}`;
  return `${content}.${sign(content).toString('base64url')}`;
};

/** Rides along in the access token, for the event service of a partner. */
export const partnerToken = (accountId: string) => Buffer.from(`partner ${accountId}`).toString('base64url');

const isClaims = (value: unknown): value is TokenClaims =>
  isRecord(value) && typeof value.accountId === 'string' && typeof value.exp === 'number';

/** The claims of a genuine token of that use which has not expired, else nothing. */
export const readToken = (token: string | undefined, use: TokenClaims['use'], now: number) => {
  const [head = '', body = '', signature = ''] = token?.split('.') ?? [];
  const given = Buffer.from(signature, 'base64url');
  const expected = sign(`${head}.${body}`);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
    return undefined;
  }
  const claims: unknown = JSON.parse(Buffer.from(body, 'base64url').toString('utf8'));
  return isClaims(claims) && claims.use === use && claims.exp * 1000 > now ? claims : undefined;
};
