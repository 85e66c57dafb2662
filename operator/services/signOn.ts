/*
 * Signs customers on and off with tokens. The grants for password, refresh token, serial number
 * and answered step all end in `tokenAnswer`, which puts the account and a session id into both
 * tokens. Refreshing keeps the session id, the other grants draw a new one. Ending a session puts
 * its id into `run.endedSessions`, which is consulted for access and refresh tokens alike. Further
 * sign-on steps are named one at a time, and the client answers each with the bearer token it got
 * before.
 */
import {randomUUID} from 'node:crypto';
import type {Account, SignOnStep} from '../accounts/Account.ts';
import {createToken, partnerToken, readToken} from '../accounts/tokens.ts';
import {here, Refusal} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {bearerAccount} from './session.ts';

export const clientId = 'television-client';

const grantPrefix = 'com:ostreva:sso-login:grant-type:step:';
const serialNumberGrant = `${grantPrefix}serial_number`;

const refuse = (status: number, error: string) => new Refusal(status, error, {error});

/** The application may name itself; then it must be the one that this operator knows. */
const checkClient = (request: OperatorRequest) => {
  const given = /^Basic (.+)$/.exec(request.header('Authorization') ?? '')?.[1];
  if (given !== undefined) {
    // Basic credentials read `id:secret`; the limit of 1 keeps the part before the first colon,
    // and that is what gets compared.
    const [id] = Buffer.from(given, 'base64').toString('utf8').split(':', 1);
    if (id !== clientId) {
      throw refuse(401, 'invalid_client');
    }
  }
};

/**
 * Without a step this is undefined, and spreading undefined adds nothing. An answer that lacks
 * `next_step` thus tells the client that the sign-on is complete.
 */
const stepAnswer = (step: SignOnStep | undefined) =>
  step && {
    next_step: {
      step_id: step.step_id,
      grant_type: grantPrefix + step.kind,
      message_id: step.message_id,
      ...(step.choices ? {choices: step.choices} : {}),
    },
  };

const tokenAnswer = ({run}: OperatorRequest, account: Account, session: string, step?: SignOnStep) => {
  const {tokenLifetime, refreshTokenLifetime, country} = run.settings;
  // The run's clock counts milliseconds, `exp` and the lifetimes count seconds. At 90,500 ms with
  // a lifetime of 60, `exp` is 90 + 60 = 150.
  const now = Math.floor(run.now() / 1000);
  const claims = {accountId: account.id, session};
  return {
    access_token: createToken({
      ...claims,
      use: 'access',
      exp: now + tokenLifetime,
      toolboxToken: partnerToken(account.id),
    }),
    token_type: 'Bearer',
    expires_in: tokenLifetime,
    refresh_token: createToken({...claims, use: 'refresh', exp: now + refreshTokenLifetime}),
    refresh_expires_in: refreshTokenLifetime,
    country_code: country,
    ...stepAnswer(step),
  };
};

const byPassword = (request: OperatorRequest, form: URLSearchParams) => {
  const account = request.run.accountByLogin(form.get('username') ?? '');
  // An unknown name and a wrong password give the same error. Activation is looked at afterwards,
  // so `AccountNotActivated` is told only to those who know the password.
  if (!account || account.password !== form.get('password')) {
    throw refuse(401, 'invalid_credentials');
  }
  if (!account.activated) {
    throw refuse(400, 'AccountNotActivated');
  }
  return tokenAnswer(request, account, randomUUID(), account.signOnSteps[0]);
};

const byRefreshToken = (request: OperatorRequest, form: URLSearchParams) => {
  const {run} = request;
  const token = form.get('refresh_token') ?? '';
  const claims = readToken(token, 'refresh', run.now());
  const account =
    claims && !run.endedSessions.has(claims.session) ? run.accountById(claims.accountId) : undefined;
  // The count includes the present use. With a limit of 1 the first use gives 1 > 1 and passes,
  // the second gives 2 > 1 and is refused; a limit of 0 switches the counting rule off.
  const uses = (run.usedRefreshTokens.get(token) ?? 0) + 1;
  const {refreshTokenUses} = run.settings;
  if (!claims || !account || (refreshTokenUses > 0 && uses > refreshTokenUses)) {
    throw refuse(400, 'invalid_grant');
  }
  // Refused attempts never get here, so they do not add to the count.
  run.usedRefreshTokens.set(token, uses);
  return tokenAnswer(request, account, claims.session);
};

/** Boxes from the operator's stock are known, but belong to nobody yet. */
const bySerialNumber = (request: OperatorRequest, form: URLSearchParams) => {
  const serialNumber = form.get('serial_number') ?? '';
  const account = request.run.accounts.find(({serialNumbers}) => serialNumbers.includes(serialNumber));
  if (!account) {
    // The prefix alone tells a box from stock (403) from a number that means nothing (400).
    throw serialNumber.startsWith('KV-BOX-')
      ? refuse(403, 'device_not_registered')
      : refuse(400, 'invalid_serial_number');
  }
  return tokenAnswer(request, account, randomUUID(), account.signOnSteps[0]);
};

const givenAnswers = (step: SignOnStep, form: URLSearchParams) => {
  const field = {
    'select-single-choice': 'selected_choice',
    'select-multi-choice': 'selected_choices',
    'input-value': 'value',
  };
  // The kind of step decides which form field is read. A field sent several times gives several
  // answers, a missing one gives an empty list.
  return form.getAll(field[step.kind]);
};

const byStep = (request: OperatorRequest, form: URLSearchParams) => {
  const account = bearerAccount(request);
  // The id and the kind must both match. Otherwise the index is -1, `step` is undefined and the
  // empty list of answers leads to the refusal below.
  const index = account.signOnSteps.findIndex(
    ({step_id, kind}) => step_id === form.get('step_id') && grantPrefix + kind === form.get('grant_type'),
  );
  const step = account.signOnSteps[index];
  const answers = step ? givenAnswers(step, form) : [];
  // Choices are named by their alias; a step without choices takes any value.
  const isChoice = (answer: string) => !step?.choices || step.choices.some(({alias}) => alias === answer);
  if (answers.length === 0 || !answers.every(isChoice)) {
    throw refuse(400, 'invalid_request');
  }
  // After the last step `index + 1` points past the end and gives undefined: of three steps, the
  // one at index 2 has no successor.
  return tokenAnswer(request, account, randomUUID(), account.signOnSteps[index + 1]);
};

const grant = (request: OperatorRequest) => {
  const form = request.form();
  const type = form.get('grant_type');
  // The serial number grant shares the prefix but begins a sign-on, so it goes on to the client
  // and scope checks. The real steps skip these, as they show a bearer token instead.
  if (type?.startsWith(grantPrefix) && type !== serialNumberGrant) {
    return byStep(request, form);
  }
  checkClient(request);
  // Scopes are separated by spaces and compared whole: `profile openid` passes, `openid2` does
  // not.
  if (!form.get('scope')?.split(' ').includes('openid')) {
    throw refuse(400, 'invalid_scope');
  }
  switch (type) {
    case 'password':
      return byPassword(request, form);
    case 'refresh_token':
      return byRefreshToken(request, form);
    case serialNumberGrant:
      return bySerialNumber(request, form);
    default:
      throw refuse(400, 'unsupported_grant_type');
  }
};

const userInfo = (request: OperatorRequest) => {
  const {id, username, email, groups, registrationComplete, isSubscriber} = bearerAccount(request);
  return {
    accountId: id,
    username,
    email,
    accountGroups: groups,
    registrationStatus: registrationComplete ? 'COMPLETE' : 'INCOMPLETE',
    sub_is_subscriber_id: isSubscriber,
  };
};

export const signOnRoutes: Routes = {
  'GET sso/.well-known/openid-configuration': () => ({
    issuer: `${here}/sso`,
    token_endpoint: `${here}/sso/token`,
    userinfo_endpoint: `${here}/sso/userinfo`,
    end_session_endpoint: `${here}/sso/end-session`,
    scopes_supported: ['openid', 'profile'],
  }),
  'POST sso/token': grant,
  'POST sso/userinfo': userInfo,
  'GET sso/userinfo': userInfo,
  'POST sso/end-session': request => {
    checkClient(request);
    // The refresh token identifies the session here. Whether it has ended already is not asked, so
    // ending it again gives the same answer.
    const claims = readToken(request.form().get('refresh_token') ?? '', 'refresh', request.run.now());
    if (!claims) {
      throw refuse(400, 'invalid_grant');
    }
    request.run.endedSessions.add(claims.session);
    return {};
  },
};
