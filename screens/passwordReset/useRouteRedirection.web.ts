import {getRedirectionTarget} from './getRedirectionTarget';

const redirect = (route: string | null): void => location.assign(getRedirectionTarget(location.href, route));

/** Sends the browser from the page of a link to a route of the web application, or to its start (null). */
export const useRouteRedirection = () => redirect;
