/*
 * Cuts a link at its first "#" and then into a route part and a query.
 */
import {removeLeadingTrailingSlashes} from '@/foundation/core/urls';

/** What follows the first "#". */
export const getNavigationPath = (link: string): string => /#(.*)/s.exec(link)?.[1] ?? '';

/**
 * A second "?" and what follows it are dropped: "/reel/?id=1/" gives "reel" and "id=1".
 */
export function splitPath(navigationPath: string): [routePart: string, query: string] {
  const [routePart = '', query = ''] = navigationPath.split('?');
  return [removeLeadingTrailingSlashes(routePart), query.replace(/\/+$/, '')];
}
