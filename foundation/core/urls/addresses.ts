type QueryValue = string | number | boolean | null | undefined;

/** Half of a character that was cut in two would throw. */
const encodePart = (text: string): string => encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'));

/** A stray "%" of a hand-made address stays, and is no reason to leave the rest as it is. */
const decodePart = (text: string): string =>
  text.replace(/(?:%[\da-f]{2})+/gi, escaped => {
    try {
      return decodeURIComponent(escaped);
    } catch {
      return escaped;
    }
  });

const splitOnce = (text: string, separator: string): [before: string, after: string | undefined] => {
  const index = text.indexOf(separator);
  return index < 0 ? [text, undefined] : [text.slice(0, index), text.slice(index + separator.length)];
};

const pageAddress = (): string => (typeof location === 'undefined' ? '' : location.href);

/**
 * Appends at the end of the text, also behind a "#": the application's own routes, and the addresses
 * that payment pages return to, have their query there. Absent values are left out, empty texts stay.
 */
export const appendOptionsToUrl = (url: string, options: Readonly<Record<string, QueryValue>>): string => {
  const query = Object.entries(options)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodePart(name)}=${encodePart(String(value))}`)
    .join('&');
  if (!query) return url;
  const hash = url.indexOf('#');
  const target = hash < 0 ? url : url.slice(Math.max(hash, url.lastIndexOf('/')));
  if (!target.includes('?')) return `${url}?${query}`;
  return /[?&]$/.test(url) ? url + query : `${url}&${query}`;
};

/** The parameters of a query text without its "?"; of a name that comes twice the last one. */
export const getURLSearchParams = (query: string): Record<string, string> => {
  const pairs = query.split('&').filter(Boolean);
  return Object.fromEntries(
    pairs.map(pair => {
      const [name, value = ''] = splitOnce(pair, '=');
      return [decodePart(name), decodePart(value)];
    }),
  );
};

/** The parameters of the ordinary query, before any "#". */
export const getQueryParameters = (address: string): Record<string, string> =>
  getURLSearchParams(splitOnce(splitOnce(address, '#')[0], '?')[1] ?? '');

const getHashSegments = (address: string): [path: string, query: string | undefined][] =>
  (splitOnce(address, '#')[1] ?? '').split('/').map(segment => splitOnce(segment, '?'));

/** "a/b" for "https://host/#/a/b?x=1". */
export const getHashPath = (address = pageAddress()): string =>
  removeLeadingTrailingSlashes(
    getHashSegments(address)
      .map(([path]) => path)
      .join('/'),
  );

/** "x=1" for "https://host/#/a/b?x=1"; each segment of the path may have a query. */
export const getHashQueryString = (address = pageAddress()): string =>
  getHashSegments(address)
    .map(([, query]) => query)
    .filter(Boolean)
    .join('&');

/** The parameters behind the "#", decoded; later ones win. */
export const getHashQueryParameters = (address = pageAddress()): Record<string, string> =>
  getURLSearchParams(getHashQueryString(address));

export const getHashQueryParams = (): Record<string, string> => getHashQueryParameters();

export const removeHashQueryParamsFromUrl = (url: string): string => {
  const [base, hash] = splitOnce(url, '#');
  if (hash === undefined) return url;
  const path = getHashSegments(url).map(([segment]) => segment);
  return `${base}#${path.join('/')}`;
};

/** Up to the "#", without query and last slash. */
export const getBaseUrl = (url: string): string =>
  removeTrailingSlash(splitOnce(splitOnce(url, '#')[0], '?')[0]);

/** For parameters that come encoded and go to somebody who encodes them. */
export const decodeParameters = (parameters: Readonly<Record<string, string>> = {}): Record<string, string> =>
  Object.fromEntries(Object.entries(parameters).map(pair => pair.map(decodePart)));

export const removeTrailingSlash = (text: string): string => text.replace(/\/+$/, '');

export const removeLeadingTrailingSlashes = (text: string): string =>
  removeTrailingSlash(text.replace(/^\/+/, ''));

/** "host/path" for "https://host/path". */
export const trimUrlProtocol = (url: string): string => url.replace(/^[a-z][a-z\d+.-]*:\/\//i, '');

export const isRemoteAsset = (address: string): boolean => /^(https?:)?\/\//i.test(address);
