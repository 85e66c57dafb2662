/** The states that a back office reports for a session; only `Created` is usable. */
export enum SessionState {
  Created = 'Created',
  Unauthorized = 'Unauthorized',
  EntitlementTimedOut = 'EntitlementTimedOut',
  Deleted = 'Deleted',
}
