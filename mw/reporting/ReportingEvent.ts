/** What reporters and their managers announce. */
export enum ReportingEvent {
  /** The server refused the user's authorisation. */
  Unauthorized = 0,
}
