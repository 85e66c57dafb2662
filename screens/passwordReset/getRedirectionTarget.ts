import {removeTrailingSlash} from '@/foundation/core/urls';

/** The address of a route of the web application, or of its start. */
export function getRedirectionTarget(pageAddress: string, route: string | null): string {
  const [page = ''] = pageAddress.split('#');
  return route === null ? removeTrailingSlash(page) : `${page}#/${route}`;
}
