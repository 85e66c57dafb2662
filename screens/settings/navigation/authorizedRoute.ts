import {mw} from '@/mw/mw';

let authorized: {route: string; profileId: string | undefined} | undefined;

/** The route for which the PIN has been entered. Kept in memory, since a link can set any parameter. */
export const authorizedRoute = {
  grant(route: string): void {
    authorized = {route, profileId: mw.customer.currentProfile?.id};
  },
  covers: (route: string): boolean =>
    authorized?.route === route && authorized.profileId === mw.customer.currentProfile?.id,
  revoke(route: string): void {
    if (authorized?.route === route) authorized = undefined;
  },
};
