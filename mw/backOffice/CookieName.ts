/**
 * Gives code one shared spelling for two cookie names.
 */
export enum CookieName {
  UserLoggedIn = 'userLoggedIn',
  UserName = 'userName',
}
