/**
 * Whether the viewer or something else ended a session.
 */
export enum SessionTerminationReason {
  UserAction = 'UserAction',
  Other = 'Other',
}
