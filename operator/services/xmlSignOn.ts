import {randomUUID} from 'node:crypto';
import type {Account} from '../accounts/Account.ts';
import {createToken, readToken} from '../accounts/tokens.ts';
import {Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';

const codes = {
  ok: '0000',
  unknownUser: '0011',
  badRequest: '0012',
  sessionExpired: '0016',
  wrongPassword: '0027',
  badDocument: '0032',
  noDeviceSlots: '0501',
};

type Code = keyof typeof codes;

const escapeXml = (value: string) => value.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);
const named: Record<string, string> = {amp: '&', lt: '<', gt: '>', quot: '"', apos: "'"};
const unescapeXml = (value: string) =>
  value.replace(
    /&(?:#x([\da-f]+)|#(\d+)|(\w+));/gi,
    (whole, hex?: string, decimal?: string, name?: string) =>
      name === undefined
        ? String.fromCodePoint(hex ? parseInt(hex, 16) : Number(decimal))
        : (named[name] ?? whole),
  );

const answer = (code: Code, content = '', headers: Record<string, string> = {}) =>
  new Reply(
    200,
    `<?xml version="1.0" encoding="UTF-8"?><response version="4.7"><error_code>${codes[code]}</error_code>${content}</response>`,
    {'Content-Type': 'text/xml; charset=utf-8', ...headers},
  );

const element = (name: string, value: string) => `<${name}>${escapeXml(value)}</${name}>`;

const textOf = (document: string, name: string) => {
  const found = new RegExp(`<${name}(?:\\s[^>]*)?>([^<]*)</${name}>`).exec(document)?.[1];
  return found === undefined ? undefined : unescapeXml(found);
};

const sessionAnswer = (
  {run}: OperatorRequest,
  account: Account,
  document: string,
  session: string = randomUUID(),
) => {
  const {tokenLifetime, refreshTokenLifetime} = run.settings;
  const now = Math.floor(run.now() / 1000);
  const claims = {accountId: account.id, session};
  const sessionId = createToken({...claims, use: 'access', exp: now + tokenLifetime});
  return answer(
    'ok',
    element('session_id', sessionId) +
      element('persist_cookie', createToken({...claims, use: 'refresh', exp: now + refreshTokenLifetime})) +
      `<account>${element('public_id', account.id)}${element('pin_code', account.pin)}${element('pay_code', account.purchasePin)}</account>` +
      `<device>${element('public_id', textOf(document, 'public_id') ?? `D${run.nextId()}`)}${element('app_id', textOf(document, 'app_id') ?? `P${run.nextId()}`)}</device>`,
    // Browsers send the session back by themselves; no script may set this header.
    {'Set-Cookie': `JSESSIONID=${sessionId}; Path=/; HttpOnly`},
  );
};

const byPassword = (request: OperatorRequest, document: string) => {
  const account = request.run.accountByLogin(textOf(document, 'u') ?? '');
  if (!account) {
    return answer('unknownUser');
  }
  if (account.password !== textOf(document, 'p')) {
    return answer('wrongPassword');
  }
  const isNewDevice = textOf(document, 'app_id') === undefined;
  return isNewDevice && account.devices.length >= request.run.settings.deviceLimit
    ? answer('noDeviceSlots')
    : sessionAnswer(request, account, document);
};

const byPersistCookie = (request: OperatorRequest, document: string) => {
  const claims = readToken(textOf(document, 'persist_cookie'), 'refresh', request.run.now());
  const account = claims && request.run.accountById(claims.accountId);
  return account ? sessionAnswer(request, account, document, claims.session) : answer('wrongPassword');
};

const login = (request: OperatorRequest, operation: string) => {
  const document = request.body.toString('utf8');
  if (
    !new RegExp(`<${operation}\\s[^>]*version="4\\.7"`).test(document) ||
    textOf(document, 'info') === undefined
  ) {
    return answer('badDocument');
  }
  return operation === 'AuthenticateUserDeviceRequest'
    ? byPassword(request, document)
    : byPersistCookie(request, document);
};

const changePin = (
  request: OperatorRequest,
  parameter: string,
  change: (account: Account, pin: string) => void,
) => {
  const session = /(?:^|;\s*)JSESSIONID=([^;]+)/.exec(request.header('Cookie') ?? '')?.[1];
  const claims = readToken(session, 'access', request.run.now());
  const account = claims && request.run.accountById(claims.accountId);
  if (!account) {
    return answer('sessionExpired');
  }
  const pin = request.query.get(parameter) ?? '';
  if (request.query.get('acc_pubid') !== account.id || !/^\d{4}$/.test(pin)) {
    return answer('badRequest');
  }
  change(account, pin);
  return answer('ok');
};

/** The other sign-on protocol: XML documents, one address, the operation in the query. */
export const xmlSignOnRoutes: Routes = {
  'POST xml-sso': request => {
    const operation = request.query.get('op');
    switch (operation) {
      case 'AuthenticateUserDeviceRequest':
      case 'LoginPersistUserDeviceRequest':
        return login(request, operation);
      case 'UserManagement/SetAdminParentalCode':
        return changePin(request, 'usr_pin_code', (account, pin) => {
          account.pin = pin;
        });
      case 'UserManagement/SetAdminPaymentCode':
        return changePin(request, 'usr_pay_code', (account, pin) => {
          account.purchasePin = pin;
        });
      default:
        return answer('badRequest');
    }
  },
};
