import {removeTrailingSlash} from '@/foundation/core/urls';

/** The address of a route of the web application, or of its start. */
export function getRedirectionTarget(pageAddress: string, route: string | null): string {
  const [page = ''] = pageAddress.split('#');
  const base = removeTrailingSlash(page);
  if (route === null) return base;
  // Behind a query a slash would become part of its last value.
  return page.includes('?') ? `${page}#/${route}` : `${base}/#/${route}`;
}
