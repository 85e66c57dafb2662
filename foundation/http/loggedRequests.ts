import {RequestHeadersKeys} from './vocabulary';

export const headersToObject = (headers: Headers): Record<string, string> =>
  Object.fromEntries(headers.entries());

const credentials = new Set(
  [RequestHeadersKeys.Authorization, RequestHeadersKeys.XSSession, RequestHeadersKeys.Cookie].map(name =>
    name.toLowerCase(),
  ),
);

/** The headers as a log may show them: of a credential only its name. */
export const loggedHeaders = (headers: Headers): Record<string, string> =>
  Object.fromEntries(
    [...headers.entries()].map(([name, value]) => [name, credentials.has(name) ? '…' : value]),
  );

/** Of a secret request the origin and the first segment: PINs and tokens stand further on. */
export const loggedUrl = (url: string, secret = false): string =>
  secret ? (/^(?:[a-z][a-z\d+.-]*:)?(?:\/\/)?[^/?#]*\/?[^/?#]*/i.exec(url)?.[0] ?? '') : url;
