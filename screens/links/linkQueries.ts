import queryString from 'query-string';
import {decode} from '@/foundation/core/encoding';
import {Log} from '@/foundation/core/log';
import {removeLeadingTrailingSlashes} from '@/foundation/core/urls';
import {SubscriptionUpgradeResultRedirectParam} from '@/mw/payment/return/resumeTypes';

export type Params = Record<string, unknown>;

/** What follows the first "#". */
export const getNavigationPath = (link: string): string => /#(.*)/s.exec(link)?.[1] ?? '';

export function splitPath(navigationPath: string): [routePart: string, query: string] {
  const [routePart = '', query = ''] = navigationPath.split('?');
  return [removeLeadingTrailingSlashes(routePart), query.replace(/\/+$/, '')];
}

function readObject(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  try {
    const parsed: unknown = JSON.parse(value);
    return typeof parsed === 'object' ? parsed : value;
  } catch {
    return value;
  }
}

/** Values that are the JSON text of an object become that object; all others stay texts. */
export const parseQueryString = (query: string, excluded: readonly string[] = []): Params =>
  Object.fromEntries(
    Object.entries(queryString.parse(query, {sort: false}))
      .filter(([name]) => !excluded.includes(name))
      .map(([name, value]) => [name, readObject(value)]),
  );

export const prepareQueryString = (params: object, excluded: readonly string[] = []): string =>
  queryString.stringify(
    Object.fromEntries(
      Object.entries(params)
        .filter(([name, value]) => !excluded.includes(name) && value != null && typeof value !== 'function')
        .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : value]),
    ),
    {sort: false, skipEmptyString: true},
  );

/** What is no number stays as it is: some back offices' ids are texts. */
export function withNumbers(params: Params, ...names: string[]): Params {
  const numeric = names.filter(
    name => typeof params[name] === 'string' && params[name] && Number.isFinite(Number(params[name])),
  );
  return {...params, ...Object.fromEntries(numeric.map(name => [name, Number(params[name])]))};
}

export const registrationRouteQueryStringParser = (params: Params): Params => withNumbers(params, 'amount');

export function settingsRouteQueryStringParser(params: Params): Params {
  const parsed = withNumbers(params, 'userSubscriptionId', 'amount');
  const name = SubscriptionUpgradeResultRedirectParam.UpgradeResult;
  const encoded = params[name];
  try {
    if (typeof encoded === 'string') parsed[name] = JSON.parse(decode(encoded));
  } catch {
    Log.warn('settingsRouteQueryStringParser', 'Could not parse upgradeResult');
  }
  return parsed;
}
