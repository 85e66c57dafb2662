import type {Account, Profile} from '../accounts/Account.ts';
import {Refusal, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Handler} from '../http/routes.ts';
import type {TestRun} from '../run/TestRun.ts';
import {accountByToken} from '../services/session.ts';
import {badQuery, refusal} from './refusals.ts';

/** For whom a request is answered, and when. */
export interface Viewer {
  run: TestRun;
  now: number;
  account: Account;
  /** Only where the request names one: without it there are no personal values. */
  profile: Profile | undefined;
}

/** `CustomerId`, `ProfileId` and `CpeId`, as far as a request gives them. */
export type Identity = Partial<Record<string, string>>;

export const viewerOf = (
  run: TestRun,
  account: Account,
  {CustomerId, ProfileId, CpeId}: Identity = {},
): Viewer => {
  const profile = account.profiles.find(({id}) => String(id) === ProfileId);
  if ((CustomerId !== undefined && CustomerId !== account.id) || (ProfileId !== undefined && !profile)) {
    throw refusal('ECommon.InvalidAlias', 'The identity is not of this customer');
  }
  if (CpeId !== undefined && !account.devices.some(({uid}) => uid === CpeId)) {
    throw refusal('ECustomer.InvalidStbId', `The device ${CpeId} is not registered`);
  }
  return {run, now: run.now(), account, profile};
};

export const profileOf = ({profile}: Viewer) => {
  if (!profile) {
    throw badQuery('This needs a ProfileId');
  }
  return profile;
};

const signedIn = (request: OperatorRequest) => {
  try {
    return accountByToken(
      request,
      /^OstvToken token="([^"]+)"/.exec(request.header('Authorization') ?? '')?.[1],
    );
  } catch (error) {
    if (error instanceof Refusal) {
      return undefined;
    }
    throw error;
  }
};

/** Lets only customers in, and tells them how long their answer took. */
export const door =
  (answer: (request: OperatorRequest, account: Account) => object): Handler =>
  request => {
    const began = performance.now();
    const account = signedIn(request);
    if (!account) {
      const {body} = refusal('ESsoError', 'The token is missing or has expired');
      return new Reply(401, body, {'WWW-Authenticate': 'OstvToken realm="kavrin"'});
    }
    return new Reply(200, answer(request, account), {
      duration: String(Math.round(performance.now() - began)),
    });
  };
