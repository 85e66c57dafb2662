/** The address of a route of the web application, or of its start. */
export function getRedirectionTarget(pageAddress: string, route: string | null): string {
  const [page = ''] = pageAddress.split('#');
  return route === null ? page : `${page}#/${route}`;
}
