export enum PlayerState {
  /** Nothing plays and nothing is being started. */
  Invalid = 0,
  /** Kept from a stop until the next start. */
  Stopping = 1,
  Starting = 2,
  Initialized = 3,
}
