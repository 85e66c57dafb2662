/*
 * Finds the account and profile that a request is about, or refuses. Session header and bearer
 * header both end in `accountByToken`, which also runs `catchUp` on the account, so that handlers
 * work on billing brought up to the run's clock.
 */
import type {Account} from '../accounts/Account.ts';
import {catchUp} from '../accounts/billing.ts';
import {readToken} from '../accounts/tokens.ts';
import {badRequest, notFound, unauthorized} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import {mainProfile} from '../run/TestRun.ts';

export const tenant = 'kavrin';

export const accountByToken = ({run}: OperatorRequest, token: string | undefined) => {
  const claims = readToken(token, 'access', run.now());
  // An unreadable token, an ended session and an unknown account all end in the same refusal.
  const account =
    claims && !run.endedSessions.has(claims.session) ? run.accountById(claims.accountId) : undefined;
  if (!account) {
    throw unauthorized();
  }
  catchUp(run, account);
  return account;
};

/** The customer whose session token the request carries. */
export const accountOf = (request: OperatorRequest): Account =>
  accountByToken(request, request.header('XSSESSION'));

export const bearerAccount = (request: OperatorRequest): Account =>
  accountByToken(request, /^Bearer (.+)$/.exec(request.header('Authorization') ?? '')?.[1]);

/** Guests send no token; a stale one is refused all the same. */
export const accountOrGuest = (request: OperatorRequest): Account | undefined =>
  request.header('XSSESSION') === undefined ? undefined : accountOf(request);

/** The profile that the query names, else the main one. */
export const profileOf = (account: Account, {query}: OperatorRequest) => {
  // Only a missing parameter means the main profile; an empty one fails the digit check below.
  const id = query.get('profileId');
  if (id === null) {
    return mainProfile(account);
  }
  if (!/^\d+$/.test(id)) {
    throw badRequest(`"${id}" is no profile id`);
  }
  // Compared as numbers, so `007` finds profile 7.
  const profile = account.profiles.find(candidate => candidate.id === Number(id));
  if (!profile) {
    throw notFound(`No profile ${id}`);
  }
  return profile;
};
