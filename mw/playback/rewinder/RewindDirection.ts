/**
 * Its values are the signs that turn skips into steps.
 */
export enum RewindDirection {
  FastForward = 1,
  FastBackwards = -1,
}
