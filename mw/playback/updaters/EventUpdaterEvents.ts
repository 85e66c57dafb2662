export enum EventUpdaterEvents {
  /** The programme has changed, or none is known. */
  NewEvent = 'NewEvent',
}
