/**
 * Tells whether a screen has fully appeared or lost focus.
 */
export enum ScreenVisibilityState {
  Active = 0,
  Inactive = 1,
}
