import {Error, ErrorType} from '@/foundation/core/errors';
import {xmlUtils, type XmlElement} from '@/foundation/core/xml';
import {deviceInfo} from '@/foundation/device';

export enum SSOLoginRequestType {
  LoginPersistUserDeviceRequest = 'LoginPersistUserDeviceRequest',
  AuthenticateUserDeviceRequest = 'AuthenticateUserDeviceRequest',
}

export enum SSOStatusCode {
  StatusOk = '0000',
  UserNotExist = '0011',
  BadRequest = '0012',
  SessionExpired = '0016',
  InvalidCredentials = '0027',
  InvalidXMLFormat = '0032',
  ServerBusy = '0033',
  AuthenticationAttemptForValidSession = '0048',
  NoDeviceSlots = '0501',
  NoDeviceSwaps = '0601',
}

const errorTypes: Partial<Record<string, ErrorType>> = {
  [SSOStatusCode.UserNotExist]: ErrorType.LoginError,
  [SSOStatusCode.InvalidCredentials]: ErrorType.LoginError,
  [SSOStatusCode.BadRequest]: ErrorType.SSOServerError,
  [SSOStatusCode.InvalidXMLFormat]: ErrorType.SSOServerError,
  [SSOStatusCode.ServerBusy]: ErrorType.SSOTimeout,
  [SSOStatusCode.NoDeviceSlots]: ErrorType.SSONoDeviceSlotsRemaining,
  [SSOStatusCode.NoDeviceSwaps]: ErrorType.SSONoDeviceSlotsRemaining,
};

export const handleErrorCode = (code = ''): Error =>
  new Error(errorTypes[code] ?? ErrorType.SSOUnknownError, code);

/** Who logs in, and with what: either the cookie of an earlier login or the password. */
export type LoginSubject = {
  username: string;
  appId?: string | undefined;
  deviceId?: string | undefined;
} & ({persistCookie: string} | {password: string});

const generateDeviceInfo = (): string =>
  [
    `manufacturer:${deviceInfo.getManufacturer()}`,
    `model:${deviceInfo.getModel()}`,
    `os:${deviceInfo.getSystemName()}`,
    `os_version:${deviceInfo.getSystemVersion()}`,
    `tabletscreen:${deviceInfo.isTablet()}`,
  ].join('|');

export const generateLoginRequestXml = (type: SSOLoginRequestType, subject: LoginSubject): string => {
  const doc = xmlUtils.getXmlDoc(`<${type} version="4.7"/>`);
  const text = (name: string, value: string) =>
    xmlUtils.createElement(doc, name, [xmlUtils.createText(doc, value)]);
  const optionalText = (name: string, value: string | undefined) => (value ? text(name, value) : undefined);
  const credentials =
    'persistCookie' in subject
      ? [text('persist_cookie', subject.persistCookie)]
      : [text('u', subject.username), text('p', subject.password)];

  const request = xmlUtils.createElement(doc, 'request', [
    type === SSOLoginRequestType.AuthenticateUserDeviceRequest ? text('cred_type', '1') : undefined,
    xmlUtils.createElement(doc, 'user', credentials),
    xmlUtils.createElement(doc, 'device', [
      text('info', generateDeviceInfo()),
      optionalText('public_id', subject.deviceId),
      optionalText('app_id', subject.appId),
      optionalText('dev_pubid', deviceInfo.getSerialNumber()),
    ]),
  ]);
  if (doc.documentElement) xmlUtils.appendChild(doc.documentElement, request);
  return xmlUtils.serializeXmlDoc(doc);
};

export interface VantorAnswer {
  code?: string;
  customerId?: string;
  sessionId?: string;
  persistCookie?: string;
  customerPin?: string;
  payPin?: string;
  appId?: string;
  devicePublicId?: string;
}

type ElementSource = Pick<XmlElement, 'getElementsByTagName'>;

const textOf = (source: ElementSource | undefined, name: string): string | undefined =>
  source?.getElementsByTagName(name)[0]?.textContent || undefined;

/** Empty when the answer has no status code. Throws on text that is not XML. */
export const extractDataFromResponse = (text: string): VantorAnswer => {
  const doc = xmlUtils.parseXmlString(text);
  const code = textOf(doc, 'error_code');
  if (!code) return {};
  const members: {[Name in keyof VantorAnswer]: string | undefined} = {
    code,
    customerId: textOf(doc.getElementsByTagName('account')[0], 'public_id'),
    sessionId: textOf(doc, 'session_id'),
    persistCookie: textOf(doc, 'persist_cookie'),
    customerPin: textOf(doc, 'pin_code'),
    payPin: textOf(doc, 'pay_code'),
    appId: textOf(doc, 'app_id'),
    devicePublicId: textOf(doc.getElementsByTagName('device')[0], 'public_id'),
  };
  return Object.fromEntries(Object.entries(members).filter(([, value]) => value !== undefined));
};
